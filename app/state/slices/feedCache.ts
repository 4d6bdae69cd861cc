import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';

export interface CachedFeed {
  items: unknown[];
  totalCount: number | null;
  nextPageUrl: string | null;
}

export const cacheFeedResult = createAction<CachedFeed & { url: string }>('CACHE_FEED_RESULT');
export const clearFeedResultCache = createAction<{ url: string }>('CLEAR_FEED_RESULT_CACHE');

/** The last good result of each list that has left the screen. */
export const feedCacheReducer = createReducer<{ urlToRes: Record<string, CachedFeed> }>(
  { urlToRes: {} },
  {
    CACHE_FEED_RESULT: ({ urlToRes }, { url, ...result }) => ({ urlToRes: { ...urlToRes, [url]: result } }),
    CLEAR_FEED_RESULT_CACHE: ({ urlToRes }, { url }: { url: string }) => {
      const { [url]: _, ...rest } = urlToRes;
      return { urlToRes: rest };
    },
  },
);
