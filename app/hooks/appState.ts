import { useEffect, useRef, useState, type DependencyList, type EffectCallback } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

import { now } from '../foundation/clock';
import { isWithoutUser } from '../foundation/presence';
import { ONE_HOUR_MS } from '../foundation/timing';
import { useEffectEvent } from './useEffectEvent';

// A short glance at another app changes nothing, nor does a short glance at this one.
const THRESHOLD_MS = 2000;
/** After an absence as long as this, what a list or a map shows may be over. */
export const STAYS_FRESH_MS = 10 * 60_000;
/** After the night nobody looks for what they read last, but for what is new. */
export const KEEPS_PLACE_MS = 4 * ONE_HOUR_MS;

type Callback = () => unknown;

const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';

/** Calls `listener` with each change, however short. */
export function useAppStateChange(listener: (state: AppStateStatus) => void) {
  const onChange = useEffectEvent(listener);
  useEffect(() => {
    const subscription = AppState.addEventListener('change', state => onChange(state));
    return () => subscription.remove();
  }, []);
}

/** Calls `fn` when one leaves the app: it may end meanwhile, and a browser's page with this very moment. */
export function whenLeaving(fn: () => void) {
  const subscription = AppState.addEventListener('change', state => {
    if (state === 'background') fn();
  });
  return () => subscription.remove();
}

const startWatching = () => ({ previous: AppState.currentState, sinceMs: isWithoutUser() ? 0 : now() });

/** Calls `fn` when the app returns to the foreground after more than two seconds. */
export function useOnAppForeground(fn: Callback) {
  const [watch] = useState(startWatching);
  useAppStateChange(state => {
    const { previous } = watch;
    watch.previous = state;
    if (state === 'background' && previous !== state) watch.sinceMs = now();
    else if (state === 'active' && isAway(previous) && now() - watch.sinceMs > THRESHOLD_MS) fn();
  });
}

/**
 * Calls `fn` after such an absence with how long it was. Whoever pulls down an iPhone's notifications has not been away.
 */
export function useOnLongAbsence(fn: (awayMs: number) => unknown) {
  const leftMs = useRef<number | null>(null);
  useAppStateChange(state => {
    if (state === 'background') leftMs.current = now();
    if (state !== 'active') return;
    const awayMs = leftMs.current === null ? 0 : now() - leftMs.current;
    leftMs.current = null;
    if (awayMs > STAYS_FRESH_MS) fn(awayMs);
  });
}

/** Calls `fn` when the app leaves the foreground after more than two seconds in it. */
export function useOnAppBackground(fn: Callback) {
  const [watch] = useState(startWatching);
  useAppStateChange(state => {
    const { previous } = watch;
    watch.previous = state;
    if (state === 'active') watch.sinceMs = now();
    else if (isAway(state) && previous === 'active' && now() - watch.sinceMs > THRESHOLD_MS) fn();
  });
}

/** Like `useOnAppForeground`, with a pause between two calls. */
export function useOnAppForegroundDelayedFetch(fn: Callback, minIntervalMs: number) {
  const lastCallMs = useRef<number | null>(null);
  useOnAppForeground(() => {
    if (lastCallMs.current !== null && now() - lastCallMs.current <= minIntervalMs) return;
    lastCallMs.current = now();
    fn();
  });
}

/** An effect that also runs on each return to the foreground. */
export function useEffectWithForeground(effect: EffectCallback, dependencies: DependencyList) {
  // eslint-disable-next-line react/exhaustive-deps -- the caller names them
  useEffect(effect, dependencies);
  useOnAppForeground(effect);
}

export function useAppStateStatus(): AppStateStatus {
  const [status, setStatus] = useState<AppStateStatus>(() => (isWithoutUser() ? 'background' : 'active'));
  useAppStateChange(setStatus);
  return status;
}
