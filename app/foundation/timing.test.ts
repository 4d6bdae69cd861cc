/*
 * Drives throttle and debounce through bursts of calls 100 ms apart on a fake clock, so that
 * timers fire at exact moments and no test waits in real time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { debounce, throttle } from './timing';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Calls every 100 ms with the time that has passed. */
function callEvery100Ms(fn: (ms: number) => void, untilMs: number) {
  for (let ms = 0; ms <= untilMs; ms += 100) {
    fn(ms);
    vi.advanceTimersByTime(100);
  }
}

test.each([
  [{}, [0, 1000]],
  [{ trailing: true }, [0, 900, 1900]],
  [{ leading: false, trailing: true }, [900, 1900]],
])('a throttle with %j lets %j through', (options, expected) => {
  const calls: number[] = [];
  callEvery100Ms(
    throttle((ms: number) => void calls.push(ms), 1000, options),
    1900,
  );
  vi.advanceTimersByTime(5000);
  expect(calls).toEqual(expected);
});

test('a debounce waits for quiet, but not forever', () => {
  const calls: number[] = [];
  // The limit set at 0 ms fires at 500 with the latest argument, 400; the one set at 500 fires at
  // 1000 with 900. The 1200 arrives once, because both timers are then due at 1500 and the first
  // to fire cancels the other.
  const follow = debounce((ms: number) => void calls.push(ms), 300, 500);
  callEvery100Ms(follow, 1200);
  vi.advanceTimersByTime(300);
  expect(calls).toEqual([400, 900, 1200]);
  follow(1);
  follow.cancel();
  vi.advanceTimersByTime(1000);
  expect(calls).toHaveLength(3);
});
