import { useDispatch } from 'react-redux';

import type { Pk } from '../state/records';
import { joinPlanConf } from '../state/requestConfs';
import { useTSelector } from './useTSelector';

/** Gives a call that joins an event, and whether it is on its way. */
export function useJoinPlan(planId: Pk, options?: { navigateOnSuccess: boolean }) {
  const dispatch = useDispatch();
  const isJoining = useTSelector(({ plans }) => plans.requestingJoinPlanIds[planId] === 'REQUESTING');
  const join = () => dispatch(joinPlanConf.requestAction({ planId, active: true, ...options }));
  return [join, isJoining] as const;
}
