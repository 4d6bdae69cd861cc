/*
 * Ties a new post to the list from which its writing began. `trackThread` keeps one time stamp
 * both here and in the store, and a change of the last posts is passed on if the two still agree.
 */
import { useCallback, useRef } from 'react';
import { useDispatch } from 'react-redux';

import { now } from '../foundation/clock';
import type { Pk } from '../state/records';
import { selectLastPostPks, selectLastRoutePushOn } from '../state/selectors/core';
import { setLastThreadRoutePush } from '../state/slices/postThread';
import { useUpdateEffect } from './renders';
import { useTSelector } from './useTSelector';

/** Tells the list from which the user went off to write a post about the new post. */
export function useThreadTracker(onNewThread: (threadPk: Pk) => void) {
  const dispatch = useDispatch();
  const lastPostPks = useTSelector(selectLastPostPks);
  const lastRoutePushOn = useTSelector(selectLastRoutePushOn);
  const ownPushOn = useRef<number | null>(null);

  const trackThread = useCallback(() => {
    ownPushOn.current = now();
    dispatch(setLastThreadRoutePush(ownPushOn.current));
  }, [dispatch]);

  useUpdateEffect(() => {
    // A later push stamped by another list replaces the store's time but not this one, so only the
    // latest list is told.
    const wasOpenedHere = ownPushOn.current !== null && ownPushOn.current === lastRoutePushOn;
    if (wasOpenedHere && lastPostPks.length > 0) onNewThread(lastPostPks[0]);
  }, [lastPostPks]);

  return { trackThread };
}
