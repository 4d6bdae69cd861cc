// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { AppState, Platform, type AppStateStatus } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import {
  useAppStateStatus,
  useEffectWithForeground,
  useOnAppBackground,
  useOnAppForeground,
  useOnAppForegroundDelayedFetch,
  useOnLongAbsence,
} from './appState';

/**
 * Stands for the page's visibility: the getter mocked in `beforeEach` reads it, and `after` sets
 * it just before the event.
 */
let isHidden = false;

/** Hides the page or brings it back, after a while. */
function after(ms: number, change: 'hide' | 'show') {
  // The clock moves before the change, so `ms` is how long the state that now ends has lasted:
  // `after(5000, 'hide')` means five seconds in view, then hidden. `act` lets React apply the
  // state updates that the event causes.
  act(() => {
    vi.advanceTimersByTime(ms);
    isHidden = change === 'hide';
    document.dispatchEvent(new Event('visibilitychange'));
  });
}

beforeEach(() => {
  vi.useFakeTimers();
  isHidden = false;
  // On the web `AppState` takes its state from `document.visibilityState`, so this getter and the
  // event are enough to play a departure or a return.
  vi.spyOn(document, 'visibilityState', 'get').mockImplementation(() => (isHidden ? 'hidden' : 'visible'));
});
afterEach(() => {
  vi.useRealTimers();
  // A plain assignment is not undone with the mocks, so the platform is put back by hand for the
  // tests that follow.
  Platform.OS = 'web';
});

test('only a return after more than two seconds counts', () => {
  const fn = vi.fn();
  const { rerender, unmount } = renderHook(() => useOnAppForeground(() => fn()));
  after(5000, 'hide');
  // Exactly 2000 ms is not more than the threshold, so this return is still a short one.
  after(2000, 'show');
  expect(fn).not.toHaveBeenCalled();
  after(0, 'hide');
  // A redraw in between starts no new count.
  vi.advanceTimersByTime(2000);
  rerender();
  // 2000 + 1 ms make 2001 ms away, which counts only if the redraw has kept the time of the
  // departure.
  after(1, 'show');
  expect(fn).toHaveBeenCalledOnce();
  unmount();
  after(0, 'hide');
  // Three seconds away would suffice, so the count stays at one only because unmounting has
  // removed the listener.
  after(3000, 'show');
  expect(fn).toHaveBeenCalledOnce();
});

test('whoever opens an iPhone’s app that a silent push message has just started comes from far', () => {
  Platform.OS = 'ios';
  isHidden = true;
  const fn = vi.fn();
  const { result } = renderHook(() => {
    useOnAppForeground(fn);
    return useAppStateStatus();
  });
  // Without a user the count starts at 0 rather than at the present time. The repeated
  // `background` must not reset it, or the 100 ms before the return would be too short to call
  // `fn`.
  expect(result.current).toBe('background');
  // The system says it once more before it shows the app.
  after(500, 'hide');
  after(100, 'show');
  expect(fn).toHaveBeenCalledOnce();
  expect(result.current).toBe('active');
});

test('only a departure after more than two seconds counts', () => {
  const fn = vi.fn();
  renderHook(() => useOnAppBackground(fn));
  after(2000, 'hide');
  after(5000, 'show');
  // The five seconds in the background do not help: time in the foreground starts anew at the
  // return, and 1000 ms of it is too little.
  after(1000, 'hide');
  expect(fn).not.toHaveBeenCalled();
  after(0, 'show');
  after(2001, 'hide');
  expect(fn).toHaveBeenCalledOnce();
});

test('a delayed fetch skips the returns that follow too soon', () => {
  const fn = vi.fn();
  renderHook(() => useOnAppForegroundDelayedFetch(fn, 20_000));
  // The first return calls at once. The second comes 5000 ms after that call and is skipped
  // without moving its time, so the third is measured from the first: 5000 + 30,000 ms, more than
  // the 20,000 required.
  const calls = [3000, 5000, 30_000].map(ms => {
    after(0, 'hide');
    after(ms, 'show');
    return fn.mock.calls.length;
  });
  expect(calls).toEqual([1, 1, 2]);
});

test('who looks at an iPhone’s notifications after a long read has not been away', () => {
  const listen = vi.spyOn(AppState, 'addEventListener');
  const fn = vi.fn();
  renderHook(() => useOnLongAbsence(fn));
  // The page's visibility cannot produce `inactive`, so the test takes the hook's own listener and
  // tells it the states directly.
  const tell = listen.mock.calls[0][1] as (state: AppStateStatus) => void;
  const minutes = 60_000;
  const turn = (states: AppStateStatus[], ms: number) => {
    states.forEach(tell);
    vi.advanceTimersByTime(ms);
    tell('active');
    return fn.mock.calls.length;
  };
  vi.advanceTimersByTime(20 * minutes);
  // Only `background` notes a departure. With `inactive` alone the absence is 0, however long the
  // app was open before.
  expect(turn(['inactive'], 1000)).toBe(0);
  expect(turn(['inactive', 'background'], 9 * minutes)).toBe(0);
  expect(turn(['inactive', 'background'], 11 * minutes)).toBe(1);
  vi.advanceTimersByTime(20 * minutes);
  // The earlier departure was forgotten on the return; otherwise the 20 minutes since then would
  // bring a second call.
  expect(turn(['inactive'], 1000)).toBe(1);
});

test('an effect runs for its inputs and for each return', () => {
  const effect = vi.fn();
  const { rerender } = renderHook(({ id }) => useEffectWithForeground(() => effect(id), [id]), {
    initialProps: { id: 1 },
  });
  rerender({ id: 1 });
  rerender({ id: 2 });
  after(0, 'hide');
  after(3000, 'show');
  // The redraw with the same `id` adds nothing, and the return runs the effect of the latest
  // render, hence 2 and not 1.
  expect(effect.mock.calls).toEqual([[1], [2], [2]]);
});

test('the state follows the device', () => {
  const { result } = renderHook(() => useAppStateStatus());
  expect(result.current).toBe('active');
  after(0, 'hide');
  // No threshold applies here: even a change after 0 ms shows.
  expect(result.current).toBe('background');
});
