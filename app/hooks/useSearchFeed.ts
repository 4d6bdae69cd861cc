import { useState } from 'react';

import type { UrlParams } from '../foundation/urls';
import { isEqual } from '../state/equality';
import { useFeedFetch } from './useFeedFetch';

/**
 * A paged list that can be searched: `query` with the typed text beside it, and without that key while there is none.
 * A query that says the same as before leaves the list alone, so it may be written where it is handed over.
 */
export function useSearchFeed(path: string, query: UrlParams, searchKey = 'q', shortest = 1) {
  const [searchText, setSearchText] = useState('');
  const wanted = { ...query, [searchKey]: searchText.length >= shortest ? searchText : undefined };
  const [params, setParams] = useState(wanted);
  if (!isEqual(params, wanted)) setParams(wanted);
  return { ...useFeedFetch(path, params), searchText, setSearchText };
}

export type SearchFeed = ReturnType<typeof useSearchFeed>;
