import { useEffect, useRef } from 'react';
import { Platform, type ViewProps } from 'react-native';

import { now } from '../../foundation/clock';

export const DOUBLE_TAP_MS = 400;
const SAME_PLACE_PX = 24;

/** How often something has come to lie under fingers, or has left. */
let changes = 0;

/** The time is the event's own: a busy phone hears of a tap late. */
const tapAt = (pageX: number, pageY: number, timeMs: number) => ({ pageX, pageY, timeMs, changes });
const NOWHERE = tapAt(NaN, NaN, 0);
let first = NOWHERE;
let last = NOWHERE;

/** Whether the last tap was the second half of a double tap whose first half has changed what lies there. */
const isAstray = () =>
  changes > first.changes &&
  last.timeMs - first.timeMs < DOUBLE_TAP_MS &&
  Math.hypot(last.pageX - first.pageX, last.pageY - first.pageY) < SAME_PLACE_PX;

function follow(pageX: number, pageY: number, timeMs: number) {
  // Some tap three times.
  if (!isAstray()) first = last;
  last = tapAt(pageX, pageY, timeMs);
}

/** For a button that is meant for what it uncovers, too: several taps on "Back" leave several pages. */
export const forgetTap = () => {
  last = NOWHERE;
};

const noteChange = () => {
  changes += 1;
};

/**
 * For whatever opens over something else, or makes room for something else in its place. A double tap that opens,
 * closes or changes it presses nothing that lies there now.
 */
export function useComesAndGoes(what: boolean | string = true) {
  useEffect(() => {
    if (!what) return undefined;
    noteChange();
    return noteChange;
  }, [what]);
}

let lastPress: { what?: object; timeMs: number; changes: number } = { timeMs: 0, changes };

/** For a press that the second half of a double tap would take back, or do once more to what comes next. */
export function useCountsOnce<Given extends unknown[]>(press: (...given: Given) => void) {
  const what = useRef(null);
  return (...given: Given) => {
    const isSecondHalf = lastPress.what === what && now() - lastPress.timeMs < DOUBLE_TAP_MS;
    // Where something has come or gone in between, the guard over all taps has let this one through.
    if (isSecondHalf && lastPress.changes === changes) return;
    lastPress = { what, timeMs: now(), changes };
    press(...given);
  };
}

const onPhones: ViewProps = {
  // The root view keeps the touches that it takes from all views inside, also from those in windows of their own.
  onStartShouldSetResponderCapture({ nativeEvent: { pageX, pageY, timestamp } }) {
    follow(pageX, pageY, timestamp);
    return isAstray();
  },
};

function followInBrowser() {
  let isMouse = false;
  const onDown = ({ pageX, pageY, timeStamp, pointerType }: PointerEvent) => {
    isMouse = pointerType === 'mouse';
    follow(pageX, pageY, timeStamp);
  };
  // Keys and screen readers click without a finger. A mouse counts its clicks, by the user's own settings.
  const isSecondHalf = ({ detail }: MouseEvent) => detail > (isMouse ? 1 : 0) && isAstray();
  const onClick = (event: MouseEvent) => {
    if (!isSecondHalf(event)) return;
    event.stopPropagation();
    event.preventDefault();
  };
  // A text field would bring up the keyboard.
  const onFocus = (event: MouseEvent) => {
    if (isSecondHalf(event)) event.preventDefault();
  };
  document.addEventListener('pointerdown', onDown, true);
  document.addEventListener('mousedown', onFocus, true);
  document.addEventListener('click', onClick, true);
  // The map would zoom.
  document.addEventListener('dblclick', onClick, true);
  return () => {
    document.removeEventListener('pointerdown', onDown, true);
    document.removeEventListener('mousedown', onFocus, true);
    document.removeEventListener('click', onClick, true);
    document.removeEventListener('dblclick', onClick, true);
  };
}

/** Watches over all taps; the app's root view takes what this gives. */
export function useTapGuard(): ViewProps {
  useEffect(() => (Platform.OS === 'web' ? followInBrowser() : undefined), []);
  return Platform.OS === 'web' ? {} : onPhones;
}
