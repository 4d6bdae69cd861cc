import { useDispatch, useStore } from 'react-redux';

import { triggerHaptic } from '../foundation/haptics';
import type { Peep, Pk } from '../state/records';
import { relationTo } from '../state/relations';
import { requestFriendConf, type CrushDecision } from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { crushPeepRequest } from '../state/slices/potentials';
import { useCurrentPeepPk } from './lookups';
import { useTSelector } from './useTSelector';

export const useRelation = (peep: Peep | null | undefined, hasLink?: boolean) =>
  relationTo(peep, useCurrentPeepPk(), hasLink);

/** Whom, and from where; `announces` tells the user once the server has agreed. */
type Hey = Omit<CrushDecision, 'isPositive'>;

/** Gives `sayHey`. The Hey waits until the server can be reached; a second press before that does nothing. */
export function useSayHey() {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  return ({ isSuper = false, superText = '', bubbleId = null, huddleId = null, ...hey }: Hey) => {
    triggerHaptic('impactMedium');
    const isWaiting = store
      .getState()
      .decisions.waiting.some(
        other => other.peepId === hey.peepId && other.isPositive && !!other.isSuper === isSuper,
      );
    if (!isWaiting)
      dispatch(crushPeepRequest({ ...hey, isPositive: true, isSuper, superText, bubbleId, huddleId }));
  };
}

/** Whether a Hey to somebody waits for the server. */
export const useIsHeyWaiting = (peepId: Pk | undefined) =>
  useTSelector(({ decisions }) =>
    decisions.waiting.some(decision => decision.peepId === peepId && decision.isPositive),
  );

/** Gives a call that asks somebody to be friends, or accepts when they have asked; and whether it is on its way. */
export function useFriendRequest(peepId: Pk) {
  const dispatch = useDispatch();
  const isAsking = useTSelector(({ peeps }) => peeps.requestingFriendPeepIds[peepId] === 'REQUESTING');
  const ask = () => {
    if (!isAsking) dispatch(requestFriendConf.requestAction({ peepId }));
  };
  return [ask, isAsking] as const;
}
