// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { setClock } from '../foundation/clock';
import { useEachMinute } from './present';
import { useIsAhead } from './timing';

afterEach(() => {
  setClock();
  vi.useRealTimers();
});

test('a screen asks each minute for as long as somebody looks at it', () => {
  vi.useFakeTimers();
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible');
  const ask = vi.fn();
  const { unmount } = renderHook(() => useEachMinute(() => ask()));
  const pass = (minutes: number) => {
    for (let minute = 0; minute < minutes; minute++) act(() => void vi.advanceTimersByTime(60_000));
    return ask.mock.calls.length;
  };
  expect(pass(3)).toBe(3);
  visibility.mockReturnValue('hidden');
  expect(pass(3)).toBe(3);
  visibility.mockReturnValue('visible');
  expect(pass(1)).toBe(4);
  unmount();
  expect(pass(2)).toBe(4);
});

test('what ended while the device and its timers slept is over on the return', () => {
  vi.useFakeTimers();
  setClock(() => Date.parse('2026-07-01T22:00:00Z'));
  const { result } = renderHook(() => useIsAhead('pulse', '2026-07-02T01:00:00Z'));
  expect(result.current).toBe(true);
  setClock(() => Date.parse('2026-07-02T07:00:00Z'));
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  expect(result.current).toBe(false);
});
