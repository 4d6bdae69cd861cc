import { isShallowEqual } from '../state/equality';
import { selectCanCreatePlan } from '../state/selectors/prompts';
import { useIsAhead } from './timing';
import { useTSelector } from './useTSelector';

/** Whether the weekly window for making plans is open. */
export function useCanCreatePlan() {
  // A selector that is new in every draw, since the answer changes with the time alone.
  const window = useTSelector(state => selectCanCreatePlan(state), isShallowEqual);
  useIsAhead('planCreationStart', window.planCreationStart);
  useIsAhead('planCreationEnd', window.planCreationEnd);
  return window;
}

/** When the next window opens; nothing while one is open or none is known. */
export function useNextPlanCreation(): string | undefined {
  const start = useTSelector(state => state.appConfig.planCreationStart);
  return useIsAhead('planCreationStart', start) && start ? start : undefined;
}
