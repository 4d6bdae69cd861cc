import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

import { palette } from '../../foundation/theme';
import { triggerHaptic } from '../../foundation/haptics';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { CrossFadeIcon } from '../media/CrossFadeIcon';
import type { IconName } from '../media/Icon';

const HIT_SLOP = { top: 16, bottom: 16, left: 24, right: 24 };
const BOUNCE = { velocity: 8, damping: 9, stiffness: 260 };

interface Props {
  icon: IconName;
  iconHighlighted?: IconName;
  highlighted?: boolean;
  highlightColor?: string;
  /** Without it a screen reader still needs the label. */
  text?: string;
  label?: string;
  size?: number;
  /** Whether a press turns the button on and off. */
  isToggle?: boolean;
  onPress: (highlighted: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

/** One of the things to do with a post. */
export const ThreadCellButton = memo(function ThreadCellButton({
  icon,
  iconHighlighted = icon,
  highlighted = false,
  highlightColor = palette.primaryLight,
  text,
  label = text,
  size = 22,
  isToggle = false,
  onPress,
  style,
}: Props) {
  const scale = useSharedValue(1);
  const bouncing = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const press = () => {
    triggerHaptic();
    scale.set(withSpring(1, BOUNCE));
    onPress(!highlighted);
  };
  const color = highlighted ? highlightColor : palette.text;
  return (
    <PressableOpacity
      onPress={press}
      hitSlop={HIT_SLOP}
      aria-label={label}
      aria-pressed={isToggle ? highlighted : undefined}
      style={[styles.button, style]}
    >
      <Animated.View style={bouncing}>
        <CrossFadeIcon source={highlighted ? iconHighlighted : icon} size={size} color={color} />
      </Animated.View>
      {!!text && <Text style={[styles.text, { color }]}>{text}</Text>}
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  text: { marginLeft: 6, fontSize: 13, fontWeight: '500' },
});
