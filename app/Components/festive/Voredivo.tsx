/*
 * Celebrates with one burst of MagicConfetti, or with one after another while in sight. The
 * burst's number is the key of the confetti, so each new number mounts it afresh and its progress
 * starts again.
 */
import { memo, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import getEnvironment from '../../foundation/environment';
import { rocketSingle, zephoraOko1 } from '../../foundation/images';
import { useIsInSight } from '../../hooks/renders';
import { MagicConfetti } from './MagicConfetti';

/**
 * Kept outside the component: a new array at each render would make the confetti draw its
 * particles anew.
 */
const images = [getEnvironment.justSpaces ? rocketSingle : zephoraOko1];
const BURST_MS = 2000;
/**
 * Longer than BURST_MS, so that a burst can end before the next replaces it.
 */
const MIN_PAUSE_MS = 2500;
const PAUSE_SPREAD_MS = 2000;

/**
 * Degrees, from just above -45 up to 45.
 */
const randomTilt = () => 45 - Math.random() * 90;

interface Props {
  size?: number;
  sizeMax?: number;
  count?: number;
  /** One burst follows another, each at a new tilt. */
  repeat?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The app's celebration; lies over its parent. */
export const Voredivo = memo(function Voredivo({
  size = 20,
  sizeMax,
  count = 30,
  repeat = false,
  style,
}: Props) {
  const [burst, setBurst] = useState(() => ({ number: 0, tilt: randomTilt() }));
  const isInSight = useIsInSight();
  useEffect(() => {
    if (!repeat || !isInSight) return undefined;
    const next = () => setBurst(({ number }) => ({ number: number + 1, tilt: randomTilt() }));
    // The pause, 2500 to 4500 ms, is drawn once each time the effect starts, not for each burst.
    const timer = setInterval(next, MIN_PAUSE_MS + Math.random() * PAUSE_SPREAD_MS);
    return () => clearInterval(timer);
  }, [repeat, isInSight]);
  return (
    <MagicConfetti
      key={burst.number}
      confettiImages={images}
      size={size}
      sizeMax={sizeMax}
      count={count}
      duration={BURST_MS}
      style={[repeat && { transform: [{ rotate: `${burst.tilt}deg` }] }, style]}
    />
  );
});
