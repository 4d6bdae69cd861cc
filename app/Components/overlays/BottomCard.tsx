/*
 * Shows a card at the lower edge of a dimmed screen and asks its owner to put it away. A press
 * outside, the system's "back" and a swipe down all call the same `onDismiss`. Visibility belongs
 * to the owner, so the card stays until `isVisible` turns false. While a finger pulls, the card
 * follows it through a shared value, without a render.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { springTo } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { OutsidePress } from './OutsidePress';
import { Overlay } from './Overlay';

/**
 * Either of the two limits is enough: 30 px at 900 px/s dismisses the card, 60 px at 200 px/s lets
 * it spring back.
 */
const SWIPED_PX = 80;
const FLUNG_PX_PER_SECOND = 800;

interface CardProps {
  /**
   * Names the dialog for screen readers even where `heading` is drawn instead.
   */
  title: string;
  /** Shown in the title's place, which is then only read out. */
  heading?: ReactNode;
  onDismiss: () => void;
  children: ReactNode;
}

function SwipeableCard({ title, heading, onDismiss, children }: CardProps) {
  // The inset comes on top of the margin: above a home indicator of 34 the card ends 50 from the
  // edge.
  const { bottom } = useSafeAreaInsets();
  const pull = useSharedValue(0);
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: pull.get() }] }));
  // The pan begins after 12 px downwards, which leaves taps to the buttons inside. Clamping at 0
  // keeps the card from being pulled up off its place.
  const swipe = Gesture.Pan()
    .activeOffsetY(12)
    .onUpdate(({ translationY }) => pull.set(Math.max(0, translationY)))
    .onEnd(({ translationY, velocityY }, isReleased) => {
      // A cancelled gesture never dismisses. `onDismiss` is an ordinary function of the React
      // side, so the UI thread has to schedule it rather than call it.
      if (isReleased && (translationY > SWIPED_PX || velocityY > FLUNG_PX_PER_SECOND))
        scheduleOnRN(onDismiss);
      else pull.set(springTo(0));
    });
  return (
    <GestureDetector gesture={swipe}>
      <Animated.View
        role="dialog"
        aria-label={title}
        style={[styles.card, { marginBottom: bottom + 16 }, motion]}
      >
        <Text role="heading" style={styles.title}>
          {heading ?? title}
        </Text>
        {children}
      </Animated.View>
    </GestureDetector>
  );
}

/** A few choices, low enough for a thumb. A press beside them, "back" or a swipe down puts them away. */
export const BottomCard = ({ isVisible, ...card }: CardProps & { isVisible: boolean }) => (
  <Overlay visible={isVisible} transparent animationType="fade" onRequestClose={card.onDismiss}>
    <View style={styles.screen}>
      <OutsidePress onPress={card.onDismiss} />
      <SwipeableCard {...card} />
    </View>
  </Overlay>
);

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  card: {
    width: '92%',
    maxWidth: 400,
    padding: 12,
    borderRadius: 16,
    backgroundColor: palette.surface,
  },
  title: { ...type.heading, padding: 12 },
});
