/*
 * Draws two rocket pictures in a box and sends one of them to a random new place every two
 * seconds. The box reports its size through onLayout, useInterval calls move, and a new place
 * reaches its picture as a changed transform.
 */
import { memo, useCallback, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

import type { Point } from '../../foundation/geometry';
import { rocketSingle } from '../../foundation/images';
import { moving } from '../../foundation/motion';
import { useComponentSize } from '../../hooks/layout';
import { useIsInSight } from '../../hooks/renders';
import { useInterval } from '../../hooks/timing';

const SIZE = 14;
const MOVE_EVERY_MS = 2000;
/**
 * Sets the number of rockets too, since places is mapped from it.
 */
const START: Point[] = [
  { x: 5, y: 5 },
  { x: 30, y: 30 },
];

/** Two small rockets that never stay where they are, for as long as somebody sees them. */
export const MovingPlayground = memo(function MovingPlayground({
  color,
  style,
}: {
  color: string;
  style?: StyleProp<ViewStyle>;
}) {
  const [size, onLayout] = useComponentSize();
  const [places, setPlaces] = useState(START);
  const move = useCallback(() => {
    // Without a size there are no bounds to choose a place within, so both rockets stay at START.
    if (!size) return;
    // A place is a top left corner, so SIZE is taken off: in a box 100 wide, x stays below 86.
    const next = {
      x: Math.random() * Math.max(0, size.width - SIZE),
      y: Math.random() * Math.max(0, size.height - SIZE),
    };
    const moving = Math.floor(Math.random() * START.length);
    setPlaces(last => last.map((place, index) => (index === moving ? next : place)));
  }, [size]);
  useInterval(move, MOVE_EVERY_MS, useIsInSight());
  return (
    <View style={style} onLayout={onLayout} aria-hidden>
      {places.map(({ x, y }, index) => (
        <Animated.Image
          key={index}
          source={rocketSingle}
          tintColor={color}
          style={[styles.rocket, gliding, { transform: [{ translateX: x }, { translateY: y }] }]}
        />
      ))}
    </View>
  );
});

/**
 * A glide of 400 ms is over long before the next move.
 */
const gliding = moving({ transitionProperty: 'transform', transitionDuration: 400 } as const);

const styles = StyleSheet.create({
  rocket: { position: 'absolute', top: 0, left: 0, width: SIZE, height: SIZE },
});
