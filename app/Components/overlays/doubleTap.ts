import type { GestureResponderEvent } from 'react-native';

import { now } from '../../foundation/clock';

const DOUBLE_TAP_MS = 400;
const SAME_PLACE_PX = 24;

const last = { x: 0, y: 0, timeMs: 0 };

/** Remembers a tap that takes away what was tapped. */
export function noteTap({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
  Object.assign(last, { x: pageX, y: pageY, timeMs: now() });
}

/** Whether a tap is the second half of a double tap, which was not meant for what lay below. */
export const isSecondHalf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
  now() - last.timeMs < DOUBLE_TAP_MS && Math.hypot(pageX - last.x, pageY - last.y) < SAME_PLACE_PX;
