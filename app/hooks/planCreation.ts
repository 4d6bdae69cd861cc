import { useEffect, useReducer } from 'react';

import { now } from '../foundation/clock';
import { log } from '../foundation/log';
import { isFuture } from '../foundation/dates';
import { isShallowEqual } from '../state/equality';
import { selectCanCreatePlan } from '../state/selectors/prompts';
import { useTSelector } from './useTSelector';

const AFTER_BOUND_MS = 1000;

/** Redraws a moment after a time has passed. */
function useRedrawAfter(name: string, time?: string | null) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!time || !isFuture(time)) return undefined;
    const timer = setTimeout(
      () => {
        log(`timer ended for ${name}=${time}`);
        redraw();
      },
      Date.parse(time) - now() + AFTER_BOUND_MS,
    );
    return () => clearTimeout(timer);
  }, [name, time]);
}

/** Whether the weekly window for making plans is open. */
export function useCanCreatePlan() {
  // A selector that is new in every draw, since the answer changes with the time alone.
  const window = useTSelector(state => selectCanCreatePlan(state), isShallowEqual);
  useRedrawAfter('planCreationStart', window.planCreationStart);
  useRedrawAfter('planCreationEnd', window.planCreationEnd);
  return window;
}

/** When the next window opens; nothing while one is open or none is known. */
export function useNextPlanCreation(): string | undefined {
  const start = useTSelector(state => state.appConfig.planCreationStart);
  return start && isFuture(start) ? start : undefined;
}
