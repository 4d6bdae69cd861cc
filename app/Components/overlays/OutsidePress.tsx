import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { now } from '../../foundation/clock';

/** Who taps twice wants the card open: the second tap is not meant for what lies beside it. */
const DOUBLE_TAP_MS = 400;

interface Props {
  onPress: () => void;
  color?: string;
}

/**
 * Lies behind a card and takes the presses beside it. Keyboards and screen readers pass it by: a card has its own
 * way out.
 */
export function OutsidePress({ onPress, color }: Props) {
  const [openedMs] = useState(now);
  return (
    <Pressable
      onPress={() => {
        if (now() - openedMs >= DOUBLE_TAP_MS) onPress();
      }}
      accessible={false}
      tabIndex={-1}
      // A browser's overlay gives the keyboard to the first part that takes it: that is to be the card.
      onFocus={event => event.currentTarget.blur()}
      aria-hidden
      style={[StyleSheet.absoluteFill, !!color && { backgroundColor: color }]}
    />
  );
}
