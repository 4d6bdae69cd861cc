import type { GestureResponderEvent } from 'react-native';

import { now } from '../../foundation/clock';

const DOUBLE_TAP_MS = 400;
const SAME_PLACE_PX = 24;

const NOWHERE = { pageX: NaN, pageY: NaN };
/** A press by a key has no place, and may come without its native event. */
const placeOf = ({ nativeEvent }: Partial<GestureResponderEvent>) => nativeEvent ?? NOWHERE;

const last = { ...NOWHERE, timeMs: 0 };

/** Remembers a tap that takes away what was tapped. */
export function noteTap(press: GestureResponderEvent) {
  const { pageX, pageY } = placeOf(press);
  Object.assign(last, { pageX, pageY, timeMs: now() });
}

/** Whether a tap is the second half of a double tap, which was not meant for what lay below. */
export function isSecondHalf(press: GestureResponderEvent) {
  const { pageX, pageY } = placeOf(press);
  return (
    now() - last.timeMs < DOUBLE_TAP_MS && Math.hypot(pageX - last.pageX, pageY - last.pageY) < SAME_PLACE_PX
  );
}
