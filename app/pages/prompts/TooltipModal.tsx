/*
 * Puts a dark layer over the screen with a hole around one element, and a card with an arrow
 * beside it. The element's coordinates come with the route; `placeTooltip` works out from them and
 * the window where card and arrow go. The button and a double tap run the caller's `onDismiss`
 * before going back, while the card's own `onClose` just goes back.
 */
import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { inParts } from '../../Components/Buttons/inParts';
import { DialogCard } from '../../Components/overlays/DialogCard';
import { now } from '../../foundation/clock';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import type { ScreenProps } from '../../navigation/screenProps';
import { ARROW_WIDTH, CARD_WIDTH, placeTooltip } from './tooltipPlace';

/**
 * Added on every side: an element 100 wide gets a hole of 108.
 */
const MARGIN = 4;
const DOUBLE_TAP_MS = 500;
/**
 * Without coordinates the hole is 8 by 8 around the top left corner, and nearly all the screen is
 * dark.
 */
const NOWHERE = { x: 0, y: 0, width: 0, height: 0 };

/** The shadow of the thing covers all the rest. An iPhone may leave out a layer that is much larger than its screen. */
const darkness = (size: number) => `0px 0px 0px ${size}px rgba(0, 0, 0, 0.7)`;

/** Darkens the screen but for one thing, and says what that is for. */
export default function TooltipModal({ route }: ScreenProps<'tooltipModal'>) {
  const { title, text, onDismiss, highlightedCoords: frame = NOWHERE } = route.params;
  const navigation = useNavigation();
  const window = useWindowDimensions();
  const { isBelow, card, arrow } = placeTooltip(frame, window);
  const dismiss = () => {
    onDismiss?.();
    navigation.goBack();
  };

  // A ref, because noting a tap needn't render anything.
  const lastTapMs = useRef(0);
  // Taps at 1000 and 1400 ms are 400 apart and dismiss; at 1000 and 1600 the second is merely
  // remembered, and may be the first half of the next pair.
  const tap = () => {
    if (now() - lastTapMs.current < DOUBLE_TAP_MS) dismiss();
    lastTapMs.current = now();
  };

  // The shadow spreads from the hole by the window's longer side, 844 on a window of 390 by 844.
  // That reaches each edge from wherever in the window the hole is.
  return (
    <Pressable {...inParts} style={styles.screen} onPress={tap} tabIndex={-1}>
      <View
        style={[
          styles.hole,
          {
            left: frame.x - MARGIN,
            top: frame.y - MARGIN,
            width: frame.width + 2 * MARGIN,
            height: frame.height + 2 * MARGIN,
            boxShadow: darkness(Math.max(window.width, window.height)),
          },
        ]}
      />
      <DialogCard aria-label={title} onClose={() => navigation.goBack()} style={[styles.card, card]}>
        <View style={[styles.arrow, isBelow ? styles.up : styles.down, arrow]} />
        {!!title && <Text style={styles.title}>{title}</Text>}
        {!!text && <Text style={styles.text}>{text}</Text>}
        <Button
          text="got it"
          mode="text"
          color={palette.plan}
          compact
          onPress={dismiss}
          style={styles.button}
        />
      </DialogCard>
    </Pressable>
  );
}

/**
 * The two transparent side borders are this wide and together make the arrow's full width; the
 * colored one is as high, which leaves a triangle. Has to stand above the styles, which read it
 * while the module loads.
 */
const ARROW_HEIGHT = ARROW_WIDTH / 2;

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', cursor: 'auto' },
  hole: { position: 'absolute', borderRadius: 8 },
  card: {
    position: 'absolute',
    width: CARD_WIDTH,
    padding: 16,
    paddingBottom: 8,
    gap: 6,
    borderRadius: 3 * theme.roundness,
    backgroundColor: palette.surfaceAlt,
  },
  arrow: {
    position: 'absolute',
    borderLeftWidth: ARROW_HEIGHT,
    borderRightWidth: ARROW_HEIGHT,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  up: { top: -ARROW_HEIGHT, borderBottomWidth: ARROW_HEIGHT, borderBottomColor: palette.surfaceAlt },
  down: { bottom: -ARROW_HEIGHT, borderTopWidth: ARROW_HEIGHT, borderTopColor: palette.surfaceAlt },
  title: { color: palette.text, fontSize: 18, fontWeight: '700' },
  text: type.detail,
  button: { alignSelf: 'center' },
});
