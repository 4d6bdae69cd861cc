import { useCallback, useEffect, useState } from 'react';

import { useInterval } from '../../hooks/timing';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { Feed } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';

const ARRIVAL_MS = 15_000;
const MOST_PERCENT = 90;
/** By then the server has taken in a few that are new. */
const FEW_ARRIVE_MS = 3000;

type List = Pick<Feed, 'totalCount' | 'refreshing' | 'hasReadOn' | 'fetchFeedInitial' | 'takeInNews'>;

/**
 * The server takes a while to read an address book. Until most of it is here, the list asks again every second, unless
 * somebody has read on: they would be thrown back to the first page. On a weak line the book itself comes late, and the
 * wait begins anew with it.
 */
export function useArrivingContacts({
  totalCount,
  refreshing,
  hasReadOn,
  fetchFeedInitial,
  takeInNews,
}: List) {
  const isAuthorized = useTSelector(state => state.user.isContactsAuthorized);
  const { numSystemContacts, lastReadDateISO, lastUploadDateISO } = useTSelector(state => state.contacts);
  const wait = `${lastReadDateISO} ${lastUploadDateISO}`;
  const [endedWait, setEndedWait] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setEndedWait(wait), ARRIVAL_MS);
    return () => clearTimeout(timer);
  }, [wait]);
  const percentHere = Math.ceil((100 * (totalCount ?? 0)) / (numSystemContacts || 1));
  const isArriving =
    isAuthorized && numSystemContacts > 0 && percentHere < MOST_PERCENT && endedWait !== wait;
  const lookAgain = useCallback(() => {
    if (!refreshing && !hasReadOn) fetchFeedInitial();
  }, [fetchFeedInitial, hasReadOn, refreshing]);
  useInterval(lookAgain, 1000, isArriving);
  const lookForFew = useEffectEvent(() => void takeInNews());
  useEffect(() => {
    if (!lastUploadDateISO) return undefined;
    const timer = setTimeout(() => lookForFew(), FEW_ARRIVE_MS);
    return () => clearTimeout(timer);
  }, [lastUploadDateISO]);
  return isArriving;
}
