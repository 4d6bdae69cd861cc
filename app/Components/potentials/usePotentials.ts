import { useContext, useEffect, useMemo, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';

import { fetchPeep } from '../../api/endpoints/people';
import { sendEventWithName } from '../../foundation/analytics';
import { BubbleDetailContext } from '../../foundation/contexts';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { useOnLocationSyncedWithBackend } from '../../hooks/activity';
import { useOnLongAbsence } from '../../hooks/appState';
import { useSelectPeep } from '../../hooks/lookups';
import { useOnReturn } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { isEqual } from '../../state/equality';
import type { PeopleFilter } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { getMatchId } from '../../state/relations';
import type { PotentialsQuery } from '../../state/requestConfs';
import {
  fetchPotentialsRequest,
  renewPotentialsRequest,
  toStackId,
  type StackStatus,
} from '../../state/slices/potentials';

/** Where the people of a card stack are met: in a group chat, in a community, or anywhere. */
export function usePlaceOfStack({ bubbleId, huddleId }: PotentialsQuery) {
  const enclosingBubble = useContext(BubbleDetailContext);
  return { bubbleId: huddleId ? null : (bubbleId ?? enclosingBubble), huddleId: huddleId ?? null };
}

export type PlaceOfStack = ReturnType<typeof usePlaceOfStack>;

export const filterOf = ({ gender = '', local = false, ageRange, milesAway }: PotentialsQuery) =>
  ({ gender, local, ageRange, milesAway }) satisfies PeopleFilter;

export const isFiltering = ({ gender, local, ageRange, milesAway }: PeopleFilter) =>
  !!gender || !!local || !!ageRange || !!milesAway;

/** Whom one has matched with since is not proposed any more, but nobody leaves from under a finger. */
function useUnmatched(stack: string) {
  const [inSight, setInSight] = useState<Pk>();
  const ids = useTSelector(
    ({ potentials, entities }) =>
      (potentials.idsByStack[stack] ?? EMPTY_ARRAY).filter(
        pk => pk === inSight || !getMatchId(entities.peeps.get(pk)),
      ),
    isEqual,
  );
  if (ids.at(0) !== inSight) setInSight(ids.at(0));
  useOnReturn(() => setInSight(undefined));
  return ids;
}

/** The stack begins with whom a link has named. Until that person is known nobody else takes their place. */
function useBeginning(ids: readonly Pk[], status?: StackStatus) {
  const [first] = ids;
  const peep = useSelectPeep(first);
  const { isAnswered } = useRecordFetch(fetchPeep, first && !peep ? { peepId: first } : null);
  const isThere = !!peep && !peep._inactive;
  const others = useMemo(() => ids.slice(1), [ids]);
  if (!first || isThere) return { ids, status };
  const isKnown = !!peep || isAnswered;
  return isKnown ? { ids: others, status } : { ids: EMPTY_ARRAY, status: 'REQUESTING' as const };
}

/** The people whom the server proposes, fetched whenever something else is asked for and when all are decided on. */
export function usePotentials(
  { bubbleId, huddleId }: PlaceOfStack,
  asked: PotentialsQuery,
  forgetInitialPeep: () => void,
) {
  const dispatch = useDispatch();
  const stack = toStackId(bubbleId, huddleId);
  const { ids, status } = useBeginning(
    useUnmatched(stack),
    useTSelector(state => state.potentials.statusByStack[stack]),
  );

  const { initialPeepId } = asked;
  const query = { ...filterOf(asked), bubbleId, huddleId, initialPeepId };
  const fetch = () => {
    dispatch(fetchPotentialsRequest(query));
    sendEventWithName('potentialsFetch', query);
    if (initialPeepId) forgetInitialPeep();
  };
  const refetch = useEffectEvent(fetch);

  const question = JSON.stringify([bubbleId, huddleId, filterOf(asked)]);
  const answered = useRef('');
  useEffect(() => {
    // Forgetting whom to begin with asks for nobody new.
    if (question === answered.current && !initialPeepId) return;
    answered.current = question;
    refetch();
  }, [question, initialPeepId]);

  useOnReturn(() => {
    // Others may have joined since there was nobody left.
    if (status instanceof Error || (status === 'SUCCESS' && ids.length === 0)) fetch();
  });

  const renew = () => {
    const [inSight] = ids;
    if (inSight) dispatch(renewPotentialsRequest({ ...query, inSight }));
  };
  // Whom one has Heyed on another device could lie here for days, and "Skip" would take the Hey back.
  useOnLongAbsence(renew);
  useOnLocationSyncedWithBackend(renew);

  const count = ids.length;
  const lastCount = useRef(count);
  useEffect(() => {
    if (lastCount.current > 0 && count === 0 && status !== 'REQUESTING') refetch();
    lastCount.current = count;
  }, [count, status]);

  const isEmpty = count === 0 && status === 'SUCCESS';
  const reportEmpty = useEffectEvent(() => sendEventWithName('potentialsEmpty', query));
  useEffect(() => {
    if (isEmpty) reportEmpty();
  }, [isEmpty]);

  return { ids, status, fetch };
}
