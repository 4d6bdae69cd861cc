import { useCallback } from 'react';
import { useDispatch, useStore } from 'react-redux';

import { getFeed, type FeedPage } from '../api/feedPages';
import { logError } from '../foundation/log';
import type { UrlParams } from '../foundation/urls';
import { syncEntities } from '../state/entities';
import { findMissing, holdNothing } from '../state/feedItems';
import type { FeedItemKey, Pk } from '../state/records';
import { fetchPlanConf, fetchSingleThreadConf } from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { selectRequester } from '../state/selectors/core';
import type { FeedListState } from './feedList';

/** Asks about a row by itself: only its own record tells that it has ended. */
function askAbout({ schema, id }: FeedItemKey, { entities }: RootState) {
  const pk = id as Pk;
  if (schema === 'forumThreads')
    return entities.forumThreads.get(pk)?._inactive
      ? undefined
      : fetchSingleThreadConf.requestAction({ forumThreadPk: pk });
  const planId = schema === 'peepPlans' ? entities.peepPlans.get(pk)?.plan : schema === 'plans' && pk;
  const plan = planId && entities.plans.get(planId);
  return plan && plan.active !== false ? fetchPlanConf.requestAction({ planId }) : undefined;
}

/**
 * Gives a call that brings a list's records up to date: what has ended leaves, and all else stays where it is. It
 * answers with the first page as it is now, unless the list has begun anew meanwhile.
 */
export function useLookAgain(
  path: string | null | undefined,
  params: UrlParams | null | undefined,
  getList: () => FeedListState<object>,
  startOver: () => void,
) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  return useCallback(async (): Promise<FeedPage<object> | undefined> => {
    const requester = selectRequester(store.getState());
    if (!requester || !path) return undefined;
    // A refresh beside it may bring another list meanwhile.
    const list = getList();
    const shown = list.items as FeedItemKey[];
    const isEmpty = holdNothing(shown, store.getState());
    if (list.isFetching && (isEmpty || list.isRetrying)) return undefined;
    try {
      const page = await getFeed(requester, { reset: true }, path, params ?? {}, new AbortController(), true);
      dispatch(syncEntities({ response: page }));
      // Where nothing stands, nothing can lose its place.
      const hasCome = !holdNothing(page.result as FeedItemKey[], store.getState());
      if (isEmpty && list === getList() && (list.error || hasCome)) startOver();
      for (const item of findMissing(shown, page.result as FeedItemKey[], !page.nextPageUrl)) {
        const question = askAbout(item, store.getState());
        if (question) dispatch(question);
      }
      return shown === getList().items ? page : undefined;
    } catch (error) {
      logError(error);
      return undefined;
    }
  }, [dispatch, getList, path, params, startOver, store]);
}
