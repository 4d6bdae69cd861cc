import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { useDispatch, useStore } from 'react-redux';
import { legacy_createStore as createLocalStore } from 'redux';

import { getFeed, type FeedPage } from '../api/feedPages';
import { now } from '../foundation/clock';
import { EMPTY_ARRAY } from '../foundation/frozen';
import { log, logError, pp, toError } from '../foundation/log';
import { sleep } from '../foundation/timing';
import { buildUrl, type UrlParams } from '../foundation/urls';
import { syncEntities } from '../state/entities';
import { unionFeedItems } from '../state/feedItems';
import type { FeedItemKey } from '../state/records';
import type { RootState } from '../state/rootReducer';
import { selectRequester } from '../state/selectors/core';
import { cacheFeedResult, type CachedFeed } from '../state/slices/feedCache';
import {
  feedListReducer,
  forgetFailure,
  getFeedConf,
  initialState,
  insertItem,
  takeInNewest,
  takeInPage,
  type FeedListState,
  type PageRequest,
} from './feedList';
import { useOnReturn } from './renders';
import { useLookAgain } from './useLookAgain';
import { useTSelector } from './useTSelector';

// A refresh that ends at once looks as if it had never begun.
const MIN_REFRESH_MS = 400;

interface Options {
  /** The screen asks for the first page itself. */
  manualInitialFetch?: boolean;
  /** Starts from what the same list showed last time. */
  useCache?: boolean;
  fetchNextIgnoresIsFetching?: boolean;
  /** Without it the items are the server's raw records, and the entity store gets nothing. */
  shouldSyncEntities?: boolean;
  /** A refresh by the user lasts long enough to be seen. */
  delayInitialCompletion?: boolean;
}

type Done = () => void;

const throwIfAborted = ({ signal }: AbortController) => {
  if (signal.aborted) throw Object.assign(new Error('Aborted'), { name: 'AbortError' });
};

/**
 * Pages are counted off from the top: when rows have left, others moved up into pages that the list has already had.
 * Those are asked for again, from the last one back to where the list knows a row.
 */
async function findMissed(
  { items, pages, totalCount }: FeedListState<object>,
  page: FeedPage<object>,
  ask: (request: PageRequest) => Promise<FeedPage<object>>,
) {
  let missed: object[] = [];
  if ((page.totalCount ?? 0) >= (totalCount ?? 0)) return missed;
  for (const request of pages) {
    const { result } = await ask(request);
    missed = [...result, ...missed];
    if (unionFeedItems(items, result).length < items.length + result.length) break;
  }
  return missed;
}

/**
 * A list begins anew with its first page. Whoever has read on while that was on its way also gets what reaches to where
 * they are: a shorter list would throw them back.
 */
async function askUpToReader(
  firstPage: FeedPage<object>,
  rowReached: () => number,
  ask: (request: PageRequest) => Promise<FeedPage<object>>,
) {
  let page = firstPage;
  const pages: PageRequest[] = [...initialState.pages];
  while (page.nextPageUrl && page.result.length <= rowReached()) {
    const request = { reset: false, nextPageUrl: page.nextPageUrl };
    // A server may name the same page over and over.
    if (request.nextPageUrl === pages[0].nextPageUrl) break;
    const next = await ask(request);
    page = { ...next, reset: true, result: unionFeedItems(page.result, next.result) };
    pages.unshift(request);
  }
  return { ...page, pages };
}

/**
 * A paged list of the server. The list starts over whenever `params` is another object, so keep it in one
 * memoised value.
 */
export function useFeedFetch<Item extends object = FeedItemKey>(
  path: string | null | undefined,
  params?: UrlParams | null,
  {
    manualInitialFetch = false,
    useCache = true,
    fetchNextIgnoresIsFetching = false,
    shouldSyncEntities = true,
    delayInitialCompletion = true,
  }: Options = {},
) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const requester = useTSelector(selectRequester);
  const cacheKey = path ? buildUrl(path, params ?? undefined) : '';

  // The list has a small store of its own, so that two calls in one moment see each other's effect.
  const [list] = useState(() => {
    const cached = useCache ? store.getState().feedCache.urlToRes[cacheKey] : undefined;
    // A list that is about to ask must not say for a moment that there is nothing.
    const isFetching = !!path && !!requester && !manualInitialFetch;
    return createLocalStore(feedListReducer, {
      ...initialState,
      isFetching,
      ...(cached as Partial<FeedListState<object>>),
    });
  });
  const state = useSyncExternalStore(list.subscribe, list.getState) as FeedListState<Item>;

  const rowReached = useRef((): number => 0);
  const followReader = useCallback((look: () => number) => {
    rowReached.current = look;
  }, []);

  const controller = useRef<AbortController | null>(null);
  /** The cache key that the items belong to; none until an answer has come. */
  const keyOfItems = useRef<string | null>(null);

  const fetchPage = useCallback(
    async (request: PageRequest, minDurationMs = 0, onDone?: Done) => {
      if (!requester || !path) return;
      // What was asked for before a refresh has nothing to add to it, however late it comes.
      if (request.reset) {
        controller.current?.abort();
        controller.current = null;
      }
      const current = (controller.current ??= new AbortController());
      if (request.clearOnRequest) keyOfItems.current = null;
      list.dispatch(getFeedConf.requestAction(request));
      const startMs = now();
      const ask = async (asked: PageRequest) => {
        const page = await getFeed(requester, asked, path, params ?? {}, current, shouldSyncEntities);
        throwIfAborted(current);
        const { result, entities, peepMeta, askedAt } = page;
        if (shouldSyncEntities) dispatch(syncEntities({ response: { result, entities, peepMeta, askedAt } }));
        return page;
      };
      // A page that was asked for while a refresh was under way may belong to the list before it.
      const isOvertaken = () => !request.reset && request.nextPageUrl !== list.getState().nextPageUrl;
      try {
        let page = await ask(request);
        const missed = request.reset ? [] : await findMissed(list.getState(), page, ask);
        const restMs = startMs + minDurationMs - now();
        if (restMs > 0) await sleep(restMs);
        throwIfAborted(current);
        // Whoever goes to the top while they refresh is there by now.
        const isShorter = page.result.length < list.getState().items.length;
        if (request.reset && isShorter) page = await askUpToReader(page, rowReached.current, ask);
        if (isOvertaken()) return;
        keyOfItems.current = cacheKey;
        const known = list.getState().items;
        list.dispatch(
          getFeedConf.successAction({ response: { ...page, result: [...missed, ...page.result] } }),
        );
        // What others have added on top moves known rows down, by whole pages. A list that doesn't grow asks for no more.
        const { items, nextPageUrl } = list.getState();
        const isRepeated = !request.reset && page.result.length > 0 && items === known;
        if (isRepeated && nextPageUrl && nextPageUrl !== request.nextPageUrl)
          await fetchPage({ reset: false, nextPageUrl }, 0, onDone);
        else onDone?.();
      } catch (caught) {
        const error = toError(caught);
        const isAborted = current.signal.aborted;
        // The list may be busy with the request that took this one's place.
        if (isAborted ? !controller.current : !isOvertaken()) list.dispatch(getFeedConf.failureAction(error));
        if (isAborted) log(`Aborted fetch request to ${path} ${pp(params)}`);
        else logError(error);
      }
    },
    [cacheKey, dispatch, list, path, params, requester, shouldSyncEntities],
  );

  useEffect(
    () => () => {
      controller.current?.abort();
      controller.current = null;
    },
    [fetchPage],
  );

  const isFirstFetch = useRef(true);
  useEffect(() => {
    if (manualInitialFetch) return undefined;
    const timer = setTimeout(() => {
      const clearOnRequest = !isFirstFetch.current;
      isFirstFetch.current = false;
      void fetchPage({ reset: true, clearOnRequest });
    }, 0);
    return () => clearTimeout(timer);
  }, [fetchPage, manualInitialFetch]);

  const lastGood = useRef<(CachedFeed & { url: string }) | null>(null);
  useEffect(() => {
    if (state.error || keyOfItems.current !== cacheKey) return;
    const { items, totalCount, nextPageUrl } = state;
    lastGood.current = { url: cacheKey, items, totalCount, nextPageUrl };
  });
  useEffect(
    () => () => {
      if (useCache && lastGood.current) dispatch(cacheFeedResult(lastGood.current));
    },
    [dispatch, useCache],
  );

  /** Lists tell only once that they reached their end: a page that a refresh keeps from coming follows it. */
  const isMoreAwaited = useRef(false);
  /** Called when a further page has come, also when another caller has asked for it. */
  const awaiting = useRef<Done[]>([]);
  const fetchFeedNext = useCallback(
    // Lists hand in a record about the end they reached.
    (onDone?: unknown) => {
      if (typeof onDone === 'function') awaiting.current.push(onDone as Done);
      const { nextPageUrl, isFetching, isFetchingMore } = list.getState();
      if (isFetchingMore) return;
      if (isFetching && !(nextPageUrl && fetchNextIgnoresIsFetching)) {
        isMoreAwaited.current = true;
        return;
      }
      const tell = () => awaiting.current.splice(0).forEach(done => done());
      if (nextPageUrl) void fetchPage({ reset: false, nextPageUrl }, 0, tell);
      else tell();
    },
    [fetchNextIgnoresIsFetching, fetchPage, list],
  );
  const minRefreshMs = delayInitialCompletion ? MIN_REFRESH_MS : 0;
  const fetchFeedInitial = useCallback(
    (onDone?: Done, minDurationMs = minRefreshMs) => {
      if (list.getState().isFetchingMore) isMoreAwaited.current = true;
      void fetchPage({ reset: true }, minDurationMs, onDone);
    },
    [fetchPage, list, minRefreshMs],
  );
  const isSettled = !state.isFetching && !state.error;
  useEffect(() => {
    if (!isSettled || !isMoreAwaited.current) return;
    isMoreAwaited.current = false;
    fetchFeedNext();
  }, [fetchFeedNext, isSettled]);
  const lookAgain = useLookAgain(path, params, list.getState, fetchFeedInitial);
  const takeInNews = useCallback(async () => {
    const page = await lookAgain();
    const { items, nextPageUrl } = list.getState();
    if (!page || items.length === 0) return;
    list.dispatch(takeInPage(page));
    if (!nextPageUrl) fetchFeedNext();
  }, [fetchFeedNext, list, lookAgain]);
  /** Looks again, and puts what is new above the rest. */
  const catchUp = useCallback(async () => {
    const page = await lookAgain();
    if (page) list.dispatch(takeInNewest(page));
    return page;
  }, [list, lookAgain]);
  /** Looks again, and keeps only what is there now. */
  const renew = useCallback(async () => {
    const response = await lookAgain();
    if (response && list.getState().items.length > 0) list.dispatch(getFeedConf.successAction({ response }));
  }, [list, lookAgain]);
  // What failed comes without another press.
  useOnReturn(async () => {
    const { error, hasFailedMore, pages } = list.getState();
    if (!error) return;
    if (hasFailedMore) fetchFeedNext();
    else if (pages.length === 1) fetchFeedInitial(undefined, 0);
    // Whoever has read on would lose their place.
    else if (await lookAgain()) list.dispatch(forgetFailure());
  });
  const insert = useCallback(
    (item: Item, afterSections = true) => void list.dispatch(insertItem({ item, afterSections })),
    [list],
  );

  return {
    items: requester ? state.items : (EMPTY_ARRAY as Item[]),
    refreshing: state.isFetching && !state.isFetchingMore,
    isFetchingMore: state.isFetchingMore,
    hasMoreData: !!state.nextPageUrl,
    hasReadOn: state.isFetchingMore || state.pages.length > 1,
    totalCount: state.totalCount,
    error: state.error,
    lastInsertInfo: state.lastInsertInfo,
    /** Takes from the list on screen how to learn how far somebody has scrolled it. */
    followReader,
    fetchFeedInitial,
    fetchFeedNext,
    lookAgain,
    /** Looks again, and puts what is new at the list's end: no row moves under a finger. */
    takeInNews,
    catchUp,
    renew,
    /** Asks once more for the page that failed to follow. */
    retryMore: state.hasFailedMore ? fetchFeedNext : undefined,
    insertItem: insert,
  };
}

export type Feed<Item extends object = FeedItemKey> = ReturnType<typeof useFeedFetch<Item>>;
