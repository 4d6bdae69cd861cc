// @vitest-environment jsdom
import { fireEvent, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { overlays } from '../state/sequels';
import { useKeys } from './useKeys';

test('a key that decides about somebody does so on the page in front alone, and for nobody who writes', () => {
  const decide = vi.fn();
  const { rerender } = renderHook(isInFront => useKeys({ ArrowRight: decide }, isInFront), {
    initialProps: true,
  });
  const decides = (on: Element = document.body, more: KeyboardEventInit = {}) => {
    // Each call counts its own key press alone.
    decide.mockClear();
    fireEvent.keyDown(on, { key: 'ArrowRight', ...more });
    return decide.mock.calls.length > 0;
  };
  expect(decides()).toBe(true);
  // A key held down repeats, and must not decide about the next person too.
  expect(decides(document.body, { repeat: true })).toBe(false);
  expect(decides(document.body.appendChild(document.createElement('input')))).toBe(false);
  // This count is shared by the whole module, so it goes back to 0 before the last check;
  // otherwise that one would pass whatever isInFront said.
  overlays.open = 1;
  expect(decides()).toBe(false);
  overlays.open = 0;
  rerender(false);
  expect(decides()).toBe(false);
});
