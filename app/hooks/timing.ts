import { useCallback, useEffect, useMemo, useReducer, useState } from 'react';

import { now } from '../foundation/clock';
import { isFuture } from '../foundation/dates';
import { log } from '../foundation/log';
import { debounce, throttle } from '../foundation/timing';
import { usePresent } from './present';
import { useLatest } from './useLatest';

const LEADING = { leading: true, trailing: false };
const AFTER_BOUND_MS = 1000;

export function useInterval(fn: () => void, ms: number, enabled = true) {
  useEffect(() => {
    if (!enabled) return undefined;
    const timer = setInterval(fn, ms);
    return () => clearInterval(timer);
  }, [fn, ms, enabled]);
}

/** The time for a countdown, read anew every `ms`; `usePresent` is for what changes by the minute. */
export function useNow(ms: number, enabled = true, clock = now): number {
  const [nowMs, setNowMs] = useState(clock);
  const tick = useCallback(() => setNowMs(clock()), [clock]);
  useInterval(tick, ms, enabled);
  return nowMs;
}

/** Whether a time is still to come; draws anew a moment after it has passed. */
export function useIsAhead(name: string, time?: string | null): boolean {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!time || !isFuture(time, now())) return undefined;
    const timer = setTimeout(
      () => {
        log(`timer ended for ${name}=${time}`);
        redraw();
      },
      Date.parse(time) - now() + AFTER_BOUND_MS,
    );
    return () => clearTimeout(timer);
  }, [name, time]);
  // The timer may have slept with the device.
  usePresent(nowMs => !!time && isFuture(time, nowMs - AFTER_BOUND_MS));
  return !!time && isFuture(time, now());
}

/** Lets one call through in `ms`; always the latest function, so that a redraw opens no second window. */
export function useThrottle<A extends unknown[]>(fn: (...args: A) => void, ms: number, options = LEADING) {
  const latest = useLatest(fn);
  const { leading, trailing } = options;
  return useMemo(
    () => throttle((...args: A) => latest.current(...args), ms, { leading, trailing }),
    [latest, ms, leading, trailing],
  );
}

/** Follows a value once it has come to rest. */
export function useDebouncedVal<T>(value: T, waitMs = 300, { maxWait = 500 } = {}): T {
  const [settled, setSettled] = useState(value);
  const settle = useMemo(
    () => debounce((next: T) => setSettled(() => next), waitMs, maxWait),
    [waitMs, maxWait],
  );
  useEffect(() => settle(value), [value, settle]);
  useEffect(() => settle.cancel, [settle]);
  return settled;
}
