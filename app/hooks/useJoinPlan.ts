import { useDispatch } from 'react-redux';

import type { Pk, Plan } from '../state/records';
import { joinPlanConf } from '../state/requestConfs';
import { useSelectHuddle } from './lookups';
import { useTSelector } from './useTSelector';

/** Whoever was removed from an event's chat can't come back by themselves. */
export const useWasRemoved = (plan: Plan | null | undefined) =>
  useSelectHuddle(plan?.huddle_primary)?.access_level === 'REMOVED';

/** Gives a call that joins an event, and whether it is on its way. */
export function useJoinPlan(planId: Pk, options?: { navigateOnSuccess: boolean }) {
  const dispatch = useDispatch();
  const isJoining = useTSelector(({ plans }) => plans.requestingJoinPlanIds[planId] === 'REQUESTING');
  const join = () => dispatch(joinPlanConf.requestAction({ planId, active: true, ...options }));
  return [join, isJoining] as const;
}
