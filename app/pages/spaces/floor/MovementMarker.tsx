/*
 * Draws a small dot at the room's stored move marker and lets it fade out over two seconds. Every
 * change of that marker raises the count used as the dot's key, so the dot mounts afresh and its
 * animation begins again.
 */
import { StyleSheet } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { palette, withAlpha } from '../../../foundation/theme';
import { useTSelector } from '../../../hooks/useTSelector';
import { useChanges } from './useChanges';

const SIZE = 6;

/** Where the last touch leads, for a moment. */
export function MovementMarker() {
  const place = useTSelector(({ spaces }) => spaces.moveMarker);
  const count = useChanges(place);
  if (!place) return null;
  return (
    <Animated.View
      key={count}
      pointerEvents="none"
      style={[styles.dot, fading, { left: place.x - SIZE / 2, top: place.y - SIZE / 2 }]}
    />
  );
}

/**
 * The end state has to hold: nothing here removes a faded dot, which would otherwise jump back to
 * full opacity and stay.
 */
const fading = {
  animationName: css.keyframes({ to: { opacity: 0 } }),
  animationDuration: 2000,
  animationFillMode: 'forwards',
} as const;

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    backgroundColor: withAlpha(palette.accent, 0.7),
  },
});
