import type { FeedPage } from '../api/feedPages';
import { now } from '../foundation/clock';
import { EMPTY_ARRAY } from '../foundation/frozen';
import { createAction, RequestConf } from '../foundation/requestConf';
import { isEqual } from '../state/equality';
import { unionFeedItems } from '../state/feedItems';
import type { FeedItemKey } from '../state/records';
import { slice } from '../state/slice';

/** One paged list on screen. Its records live in the entity store; here are only their keys. */
export interface FeedListState<Item = FeedItemKey> {
  isFetchingMore: boolean;
  isFetching: boolean;
  /** What failed is asked for anew. */
  isRetrying?: boolean;
  items: Item[];
  nextPageUrl: string | null;
  /** What brought the items, the last page first. */
  pages: readonly PageRequest[];
  totalCount: number | null;
  error: Error | null;
  /** The error is about a further page; what came before it is there. */
  hasFailedMore: boolean;
  /** Where and when the screen itself put an item into the list. */
  lastInsertInfo: { index: number; timestamp: number } | null;
}

export const initialState: FeedListState<never> = {
  isFetchingMore: false,
  isFetching: false,
  items: EMPTY_ARRAY,
  nextPageUrl: null,
  pages: [{ reset: true }],
  totalCount: null,
  error: null,
  hasFailedMore: false,
  lastInsertInfo: null,
};

export interface PageRequest {
  reset: boolean;
  /** Empties the list at once, because it is about something else now. */
  clearOnRequest?: boolean;
  nextPageUrl?: string | null;
}

interface Answer extends FeedPage<object> {
  /** What brought a list that begins anew with more than its first page. */
  pages?: readonly PageRequest[];
}

export const getFeedConf = new RequestConf<PageRequest, { response: Answer }, Error>('GET_FEED');
export const insertItem = createAction<{ item: object; afterSections: boolean }>('INSERT_ITEM');
export const forgetFailure = createAction('FORGET_FAILURE');
export const takeInPage = createAction<FeedPage<object>>('TAKE_IN_PAGE');
export const takeInNewest = createAction<FeedPage<object>>('TAKE_IN_NEWEST');

const CLEARED = { items: EMPTY_ARRAY, totalCount: null, nextPageUrl: null, lastInsertInfo: null };

function takePage(state: FeedListState<object>, { response }: { response: Answer }): FeedListState<object> {
  const items = unionFeedItems(response.reset ? EMPTY_ARRAY : state.items, response.result);
  return {
    ...state,
    items: isEqual(items, state.items) ? state.items : items,
    nextPageUrl: response.nextPageUrl,
    pages: response.reset
      ? (response.pages ?? initialState.pages)
      : [{ reset: false, nextPageUrl: state.nextPageUrl }, ...state.pages],
    totalCount: response.totalCount,
    isFetching: false,
    isFetchingMore: false,
    error: null,
  };
}

const isSection = (item: object) => 'schema' in item && item.schema === 'feedSections';

function insert(
  state: FeedListState<object>,
  { item, afterSections }: { item: object; afterSections: boolean },
): FeedListState<object> {
  const firstOther = state.items.findIndex(other => !isSection(other));
  const index = afterSections ? Math.max(0, firstOther) : 0;
  return {
    ...state,
    items: [...state.items.slice(0, index), ...unionFeedItems([item], state.items.slice(index))],
    lastInsertInfo: { index, timestamp: now() },
  };
}

export const feedListReducer = slice<FeedListState<object>>(initialState, on => [
  on(getFeedConf.requestAction, (state, { reset, clearOnRequest }) => ({
    ...state,
    ...(clearOnRequest && CLEARED),
    isFetching: true,
    isFetchingMore: !reset,
    isRetrying: reset && !!state.error,
    error: null,
    hasFailedMore: false,
  })),
  on(getFeedConf.successAction, takePage),
  on(getFeedConf.failureAction, (state, error) => ({
    ...state,
    isFetching: false,
    isFetchingMore: false,
    error,
    hasFailedMore: state.isFetchingMore,
  })),
  on(forgetFailure, state => ({ ...state, error: null })),
  on(insertItem, insert),
  on(takeInNewest, (state, { result, totalCount }) => {
    const isKnown = (item: object) => unionFeedItems(state.items, [item]).length === state.items.length;
    const numNew = result.findIndex(isKnown);
    // Where the page knows none of the rows, others are missing between.
    if (numNew < 1) return state;
    return {
      ...state,
      items: [...result.slice(0, numNew), ...state.items],
      totalCount: Math.max(state.totalCount ?? 0, totalCount ?? 0),
    };
  }),
  on(takeInPage, (state, { result, totalCount, nextPageUrl }) => {
    const items = unionFeedItems(state.items, result);
    const isShort = !state.nextPageUrl && items.length < (totalCount ?? 0);
    return {
      ...state,
      items,
      // What others have added behind the end comes with the last page.
      nextPageUrl: isShort ? (state.pages[0].nextPageUrl ?? nextPageUrl) : state.nextPageUrl,
      // By the greater number the next page notices that rows have left.
      totalCount: Math.max(state.totalCount ?? 0, totalCount ?? 0),
    };
  }),
]);
