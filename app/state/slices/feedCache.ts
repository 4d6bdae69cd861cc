/*
 * Keeps list results by URL. Caching a URL again replaces its whole entry, with nothing merged,
 * and clearing it leaves the entries of other URLs alone.
 */
import { createAction } from '../../foundation/requestConf';
import { slice } from '../slice';

export interface CachedFeed {
  items: unknown[];
  totalCount: number | null;
  nextPageUrl: string | null;
}

export const cacheFeedResult = createAction<CachedFeed & { url: string }>('CACHE_FEED_RESULT');
export const clearFeedResultCache = createAction<{ url: string }>('CLEAR_FEED_RESULT_CACHE');

/** The last good result of each list that has left the screen. */
export const feedCacheReducer = slice<{ urlToRes: Record<string, CachedFeed> }>({ urlToRes: {} }, on => [
  on(cacheFeedResult, ({ urlToRes }, { url, ...result }) => ({ urlToRes: { ...urlToRes, [url]: result } })),
  on(clearFeedResultCache, ({ urlToRes }, { url }) => {
    // Copies what remains instead of deleting from the map, since the former state must stay
    // unchanged.
    const { [url]: _, ...rest } = urlToRes;
    return { urlToRes: rest };
  }),
]);
