import type { RefObject } from 'react';
import { Platform, type TextInput, type View } from 'react-native';

const isWeb = Platform.OS === 'web';

/** Phones keep the keyboard open while other things are pressed; a browser takes it away. */
export const keepsFocus: object | undefined = isWeb
  ? { onMouseDown: (event: Event) => event.preventDefault() }
  : undefined;

/** Where the cursor stands. A browser tells of its moves only while keys are pressed. */
export const cursorIn = (field: RefObject<TextInput | null>): number | undefined =>
  isWeb ? (field.current as unknown as HTMLTextAreaElement | null)?.selectionStart : undefined;

/** Whether the keyboard only went on to another control of the same view. */
export function isInsideOf(view: RefObject<View | null>, blurEvent: unknown): boolean {
  if (!isWeb) return false;
  const { relatedTarget } = (blurEvent as { nativeEvent: FocusEvent }).nativeEvent;
  return (
    !!relatedTarget && !!(view.current as unknown as HTMLElement | null)?.contains(relatedTarget as Node)
  );
}

/** A keyboard that needs no room on the screen. */
export const hasRealKeyboard = () => isWeb && window.matchMedia('(hover: hover) and (pointer: fine)').matches;

/** With a keyboard at hand one writes at once. The field may still slide in with its page, which must not scroll there. */
export function getReadyToWrite(field: RefObject<TextInput | null>) {
  if (hasRealKeyboard()) (field.current as unknown as HTMLElement | null)?.focus({ preventScroll: true });
}

/** Browsers give it to each key that only chooses among Japanese or Chinese letters; Safari says nothing else of it. */
const CHOOSING_KEY_CODE = 229;

/** Where there is a real keyboard, the enter key sends and shift+enter begins a new line. */
export function sendsOnEnter(keyPress: unknown): boolean {
  const event = keyPress as { nativeEvent: KeyboardEvent; preventDefault(): void };
  const { key, keyCode, shiftKey } = event.nativeEvent;
  if (key !== 'Enter' || keyCode === CHOOSING_KEY_CODE || shiftKey || !hasRealKeyboard()) return false;
  event.preventDefault();
  return true;
}
