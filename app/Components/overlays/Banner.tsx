/*
 * Draws a strip with an optional icon that fades in on mount and can be flicked away. The pan
 * gesture and the animations share `offset` and `opacity` on the UI thread; React learns of it
 * just once, when the fade-out has ended and `isGone` takes the banner out of the tree.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { motion, springs, springTo } from '../../foundation/motion';
import { palette, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon, type IconName } from '../media/Icon';

/**
 * In points per second; upwards is negative.
 */
const FLICK_VELOCITY = -500;
/** A flicked banner drops behind what stands below it. */
const DROPPED_Y = 100;

interface Props {
  text: string;
  onPress?: () => void;
  dismissable?: boolean;
  backgroundColor?: string;
  icon?: IconName;
  iconColor?: string;
  iconSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** A hint in a coloured strip. A flick upwards puts it away. */
export function Banner({
  text,
  onPress,
  dismissable = true,
  backgroundColor = palette.primary,
  icon,
  iconColor = palette.text,
  iconSize = 10,
  style,
}: Props) {
  // Never set back: a flicked banner stays away until it is mounted anew, even if its text
  // changes.
  const [isGone, setIsGone] = useState(false);
  const opacity = useSharedValue(0);
  const offset = useSharedValue(0);
  // Where the strip stood when the finger came down. Caught at -20 on its way back and pulled up
  // by 30, it goes to -50 without a jump.
  const startOffset = useSharedValue(0);
  useEffect(() => opacity.set(withTiming(1, { duration: motion.quickMs })), [opacity]);

  const moving = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }],
  }));
  // Has to come after all hooks, whose number must not change between renders.
  if (isGone) return null;

  const drag = Gesture.Pan()
    .enabled(dismissable)
    .activeOffsetY([-8, 8])
    .onStart(() => startOffset.set(offset.get()))
    .onUpdate(({ translationY }) => {
      // A pull downwards doesn't move the strip.
      if (translationY < 0) offset.set(startOffset.get() + translationY);
    })
    .onEnd(({ velocityY }, isReleased) => {
      // Speed decides, not distance: let go at -700 it leaves, at -300 it springs back however far
      // it was pulled. A cancelled gesture springs back, too.
      if (!isReleased || velocityY >= FLICK_VELOCITY) {
        offset.set(springTo(0));
        return;
      }
      // The spring starts with the finger's speed, so the strip first flies on upwards and then
      // falls to 100.
      offset.set(springTo(DROPPED_Y, { ...springs.gentle, velocity: velocityY }));
      opacity.set(
        withTiming(0, { duration: 2 * motion.quickMs }, finished => {
          // An interrupted fade reports `false` and must not remove the strip. The callback runs
          // on the UI thread, and React state has to be set on the other one.
          if (finished) scheduleOnRN(setIsGone, true);
        }),
      );
    });

  return (
    <GestureDetector gesture={drag}>
      <Animated.View
        style={[styles.banner, moving, style, { backgroundColor: withAlpha(backgroundColor, 0.7) }]}
      >
        <PressableButton onPress={onPress} style={styles.content}>
          {icon && <Icon name={icon} size={iconSize} color={iconColor} style={styles.icon} />}
          <Text style={styles.text}>{text}</Text>
        </PressableButton>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  banner: { marginTop: 10, borderRadius: 2, overflow: 'hidden', zIndex: -1 },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  icon: { marginRight: 10 },
  text: { ...type.detail, flexShrink: 1, color: palette.onSurface, textAlign: 'center' },
});
