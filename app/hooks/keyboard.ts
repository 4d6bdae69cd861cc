import { useCallback, useEffect, useRef, useState } from 'react';
import {
  Keyboard,
  Platform,
  type KeyboardEvent,
  type KeyboardTypeOptions,
  type TextInput,
} from 'react-native';
import { scheduleOnRN } from 'react-native-worklets';

import { deviceInfo } from '../platform/deviceInfo';
import { writeIn } from '../platform/keyboard';
import { useThrottle } from './timing';

const HIDDEN = { keyboardHeight: 0, keyboardScreenY: 0, keyboardShowing: false };

/**
 * An iPhone's keyboard is fast at first. React Native draws its curve as a straight line, with which it would cover the
 * field that it pushes up.
 */
const moveWith = (event: KeyboardEvent) => Keyboard.scheduleLayoutAnimation({ ...event, easing: 'easeOut' });

/** Where the keyboard is. Only iOS says so before it moves; other platforms resize the window. */
export function useTrackKeyboardIOS() {
  const [keyboard, setKeyboard] = useState(HIDDEN);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardWillShow', event => {
        if (!event.endCoordinates) return;
        const { height, screenY } = event.endCoordinates;
        moveWith(event);
        setKeyboard({ keyboardHeight: height, keyboardScreenY: screenY, keyboardShowing: true });
      }),
      Keyboard.addListener('keyboardWillHide', event => {
        moveWith(event);
        setKeyboard(last => ({ ...last, keyboardHeight: 0, keyboardShowing: false }));
      }),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, []);
  return keyboard;
}

const WINDOW_MOVES_MS = 400;

/** Phones have no keyboard for a field while a card, or their own page for photos, still goes away from it. */
export function onceUncovered(write: () => void) {
  if (Platform.OS === 'web') write();
  else setTimeout(write, WINDOW_MOVES_MS);
}

/** Puts the keyboard away first: what stands on it sinks, and would leave behind what opens beside it. */
export function useOnceKeyboardIsGone(isWanted: boolean): boolean {
  const [wasWanted, setWasWanted] = useState(false);
  const [isLeaving, setIsLeaving] = useState(false);
  if (wasWanted !== isWanted) {
    setWasWanted(isWanted);
    setIsLeaving(isWanted && Keyboard.isVisible());
  }
  useEffect(() => {
    if (!isLeaving) return undefined;
    Keyboard.dismiss();
    const timer = setTimeout(() => setIsLeaving(false), WINDOW_MOVES_MS);
    return () => clearTimeout(timer);
  }, [isLeaving]);
  return isWanted && !isLeaving;
}

/** For the field that a dialog begins with: Android has no keyboard for it while the dialog's window still opens. */
export function useDialogField(isWanted = true) {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    if (!isWanted || Platform.OS !== 'android') return undefined;
    const timer = setTimeout(() => writeIn(field.current), WINDOW_MOVES_MS);
    return () => clearTimeout(timer);
  }, [isWanted]);
  return field;
}

const DISMISS_PAUSE_MS = 2000;
const FLING_VELOCITY = 0.5;
// The platforms count the speed of a scroll in opposite directions.
const DIRECTION = Platform.OS === 'android' ? -1 : 1;

/** For a list's scroll events on the interface thread: a fling towards older content puts the keyboard away. */
export function useScrollingDismissKeyboardWorklet(inverted = false) {
  const dismiss = useThrottle(Keyboard.dismiss, DISMISS_PAUSE_MS);
  const direction = inverted ? -DIRECTION : DIRECTION;
  return useCallback(
    (event: { velocity?: { y: number } }) => {
      'worklet';
      if (-direction * (event.velocity?.y ?? 0) > FLING_VELOCITY) scheduleOnRN(dismiss);
    },
    [direction, dismiss],
  );
}

/** Inputs can freeze under Samsung's keyboard on Android 13, unless it takes them for passwords. */
export function useDefaultKeyboardType(): KeyboardTypeOptions {
  const [type, setType] = useState<KeyboardTypeOptions>('default');
  useEffect(() => {
    if (Platform.OS !== 'android' || !deviceInfo.systemVersion().startsWith('13')) return;
    void deviceInfo.manufacturer().then(manufacturer => {
      if (manufacturer.toLowerCase() === 'samsung') setType('visible-password');
    });
  }, []);
  return type;
}
