import { useEffect, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { now } from '../foundation/clock';
import { planIsFuture } from '../foundation/dates';
import { palette } from '../foundation/theme';
import { MINUTE_MS } from '../foundation/timing';
import type { Plan } from '../state/records';
import { useIsInSight } from './renders';
import { useEffectEvent } from './useEffectEvent';

const listeners = new Set<() => void>();
const tellAll = () => listeners.forEach(listener => listener());
let stopWatching = () => {};

function watchTheTime() {
  let timer: ReturnType<typeof setTimeout>;
  // With the clock's minutes, so that what is drawn in between says the same as what stood there before.
  const waitForNextMinute = () => {
    timer = setTimeout(
      () => {
        waitForNextMinute();
        tellAll();
      },
      MINUTE_MS - (now() % MINUTE_MS),
    );
  };
  waitForNextMinute();
  const subscription = AppState.addEventListener('change', state => {
    if (state === 'active') tellAll();
  });
  return () => {
    clearTimeout(timer);
    subscription.remove();
  };
}

function subscribe(listener: () => void) {
  if (listeners.size === 0) stopWatching = watchTheTime();
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) stopWatching();
  };
}

/**
 * What a screen says or shows of the present. It is read again each minute and on each return to the app, and draws
 * the component anew only when it differs. In rows and other large components take `AtPresent` for a text.
 */
export const usePresent = <T extends string | boolean | number>(read: (nowMs: number) => T): T =>
  useSyncExternalStore(subscribe, () => read(now()));

/** Whether an event has ended, or nobody is there any more. */
export const useIsOver = (plan: Pick<Plan, 'times' | 'date_only'> | null | undefined) =>
  usePresent(nowMs => !!plan && !planIsFuture(plan, nowMs));

/** The colour of an event's time, which fades once it is over. */
export const useTimeColor = (plan: Parameters<typeof useIsOver>[0]) =>
  useIsOver(plan) ? palette.textMedium : palette.plan;

/** For what nobody tells the app: calls back each minute while the user looks at the screen around. */
export function useEachMinute(callback: () => void) {
  const isInSight = useIsInSight();
  const look = useEffectEvent(() => {
    if (AppState.currentState === 'active') callback();
  });
  useEffect(() => {
    if (!isInSight) return undefined;
    const timer = setInterval(() => look(), MINUTE_MS);
    return () => clearInterval(timer);
  }, [isInSight]);
}
