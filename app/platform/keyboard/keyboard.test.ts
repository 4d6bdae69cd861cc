// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { Keyboard, Platform, type KeyboardEventListener } from 'react-native';
import { makeMutable, type AnimatedKeyboardInfo } from 'react-native-reanimated';
import { expect, test, vi } from 'vitest';

import { useKeyboardHeight } from './index.native';

const OPENING = 1;
const OPEN = 2;
const SOME_FRAMES_MS = 100;

/**
 * Vitest lifts vi.mock above the imports, so the object its factory uses has to be lifted too. The
 * first two tests fill it with fresh values.
 */
const keyboard = vi.hoisted(() => ({}) as AnimatedKeyboardInfo);
vi.mock('react-native-reanimated', async original => ({
  ...(await original<object>()),
  useAnimatedKeyboard: () => keyboard,
}));

test('a keyboard that closed with the screen before is not taken for open', async () => {
  Platform.OS = 'android';
  Object.assign(keyboard, { state: makeMutable(0), height: makeMutable(0) });
  const height = renderHook(() => useKeyboardHeight()).result.current;
  const tell = (state: number, points: number) => {
    keyboard.state.set(state);
    keyboard.height.set(points);
  };
  // Open without having been seen opening: this is what the earlier screen left behind.
  tell(OPEN, 300);
  // A fixed wait, because waitFor would be content with the initial 0 before an update could
  // arrive.
  await new Promise(done => setTimeout(done, SOME_FRAMES_MS));
  expect(height.get()).toBe(0);

  // Once an opening is seen, the heights count, first 120 and then 300.
  tell(OPENING, 120);
  await waitFor(() => expect(height.get()).toBe(120));
  tell(OPEN, 300);
  await waitFor(() => expect(height.get()).toBe(300));
});

test('a dialog takes the keyboard away though the library goes on telling its height', async () => {
  Platform.OS = 'android';
  const listeners = new Map<string, KeyboardEventListener>();
  // Keeps the listeners by event name, so the test can fire them by hand.
  vi.spyOn(Keyboard, 'addListener').mockImplementation((event, listener) => {
    listeners.set(event, listener);
    return { remove() {} } as ReturnType<typeof Keyboard.addListener>;
  });
  Object.assign(keyboard, { state: makeMutable(OPENING), height: makeMutable(300) });
  const height = renderHook(() => useKeyboardHeight()).result.current;
  await waitFor(() => expect(height.get()).toBe(300));
  // The library's height is still 300 here, so only this event can bring the result to 0.
  listeners.get('keyboardDidHide')?.({} as never);
  await waitFor(() => expect(height.get()).toBe(0));

  // It comes back at once, or rises again.
  listeners.get('keyboardDidShow')?.({} as never);
  await waitFor(() => expect(height.get()).toBe(300));
  listeners.get('keyboardDidHide')?.({} as never);
  await waitFor(() => expect(height.get()).toBe(0));
  // No show event this time: a changed height alone must end the hiding.
  keyboard.height.set(20);
  await waitFor(() => expect(height.get()).toBe(20));
  keyboard.height.set(300);
  await waitFor(() => expect(height.get()).toBe(300));
});

test('a keyboard in a browser counts as open while its height changes, after a button has had the focus, and on a turned phone', async () => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  const viewport = Object.assign(new EventTarget(), { height: 800, scale: 1 });
  vi.stubGlobal('visualViewport', viewport);
  // Window and viewport shrink together, and act lets React finish before the next expectation.
  const resizeTo = (height: number, width = 400) =>
    act(() => {
      window.innerWidth = width;
      window.innerHeight = viewport.height = height;
      window.dispatchEvent(new Event('resize'));
      viewport.dispatchEvent(new Event('resize'));
    });
  Object.assign(window, { innerWidth: 400, innerHeight: 800 });
  // Imported only now, so whatever the module reads while loading comes from the stubs and the 400
  // × 800 window.
  const { useIsKeyboardOpen } = await import('.');
  const isOpen = renderHook(() => useIsKeyboardOpen()).result;
  const [field, button] = ['input', 'button'].map(name =>
    document.body.appendChild(document.createElement(name)),
  );
  field.focus();
  resizeTo(500);
  expect(isOpen.current).toBe(true);
  // The focus leaves and returns without a resize; the keyboard then grows from 300 to 340 and
  // must still count as open.
  button.focus();
  field.focus();
  resizeTo(460);
  expect(isOpen.current).toBe(true);
  resizeTo(800);
  expect(isOpen.current).toBe(false);

  resizeTo(460);
  // The width tells of the turn. At 900 wide, 130 is open and 300 is closed, though 300 is far
  // below the upright 800.
  resizeTo(130, 900);
  expect(isOpen.current).toBe(true);
  resizeTo(300, 900);
  expect(isOpen.current).toBe(false);
});
