import { useMemo, type ReactElement } from 'react';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { notWhileGliding } from './notWhileGliding';

/** Fingers tremble while they hold. */
const ANY_DISTANCE = 10_000;

/** How long a single tap waits for a second one. */
const DOUBLE_TAP_MS = 250;

interface Props {
  /** Waits for a second tap when that has a meaning too. */
  onSingleTap?: () => void;
  onDoubleTap?: () => void;
  onLongPress?: () => void;
  /** A view. */
  children: ReactElement;
}

const tap = (taps: number, onTap: () => void) =>
  notWhileGliding(Gesture.Tap())
    .numberOfTaps(taps)
    .maxDelay(DOUBLE_TAP_MS)
    .runOnJS(true)
    .onEnd((_, isSuccess) => {
      if (isSuccess) onTap();
    });

/** Tells single taps, double taps and long presses on its content apart. */
export function MultiTapHandler({ onSingleTap, onDoubleTap, onLongPress, children }: Props) {
  const single = useMemo(() => onSingleTap && tap(1, onSingleTap), [onSingleTap]);
  const double = useMemo(() => onDoubleTap && tap(2, onDoubleTap), [onDoubleTap]);
  const long = useMemo(
    () => onLongPress && Gesture.LongPress().maxDistance(ANY_DISTANCE).runOnJS(true).onStart(onLongPress),
    [onLongPress],
  );
  const gesture = useMemo(() => {
    const taps = single && double ? Gesture.Exclusive(double, single) : (double ?? single);
    return taps && long ? Gesture.Simultaneous(long, taps) : (taps ?? long);
  }, [single, double, long]);
  if (!gesture) return children;
  return (
    // In a browser the list below must still scroll.
    <GestureDetector gesture={gesture} touchAction="manipulation">
      {children}
    </GestureDetector>
  );
}
