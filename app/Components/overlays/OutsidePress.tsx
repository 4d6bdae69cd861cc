import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { now } from '../../foundation/clock';
import { DOUBLE_TAP_MS } from '../Buttons/doubleTap';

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
      // On a busy phone a card comes late. Whoever taps again by then wants it open.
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
