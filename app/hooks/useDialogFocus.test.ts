// @vitest-environment jsdom
import { fireEvent, renderHook, waitFor } from '@testing-library/react';
import type { View } from 'react-native';
import { expect, test, vi } from 'vitest';

import { useDialogFocus } from './useDialogFocus';

test('a browser’s keys belong to the upper dialog, then to the one below, and go back to where they were', async () => {
  const add = (tag: string) => document.body.appendChild(document.createElement(tag));
  const button = add('button');
  button.focus();
  const open = () => {
    const view = { current: add('div') as unknown as View };
    const onEscape = vi.fn();
    // Mounting puts the view at the end of the shared list of open dialogs, so the one opened
    // second owns the keys.
    return { view, onEscape, ...renderHook(() => useDialogFocus(view, onEscape)) };
  };
  const [lower, upper] = [open(), open()];
  const escape = () => {
    fireEvent.keyDown(document.body, { key: 'Escape' });
    // The counts add up over the whole test, lower dialog first.
    return [lower, upper].map(({ onEscape }) => onEscape.mock.calls.length);
  };
  expect(escape()).toEqual([0, 1]);
  upper.unmount();
  expect(escape()).toEqual([1, 1]);
  // Another page has opened over it.
  (lower.view.current as unknown as Element).toggleAttribute('inert');
  expect(escape()).toEqual([1, 1]);
  // `fireEvent` returns true when nobody prevented the default, so Tab is left to the browser.
  expect(fireEvent.keyDown(document.body, { key: 'Tab' })).toBe(true);
  lower.unmount();
  expect(escape()).toEqual([1, 1]);
  // The plain `div`s took no focus, so the button still has it. The cleanup's timer gives focus
  // back only when the body holds it, hence the blur and the wait.
  button.blur();
  await waitFor(() => expect(document.activeElement).toBe(button));
});
