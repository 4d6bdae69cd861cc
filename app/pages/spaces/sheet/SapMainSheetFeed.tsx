/*
 * Shows one searchable list that loads the room feed while the search is empty and the search
 * results once there is text.
 */
import { useMemo, useState } from 'react';

import { SearchList } from '../../../Components/feeds/SearchList';
import { useFeedFetch } from '../../../hooks/useFeedFetch';

const PAGE_SIZE = 20;

/** All live rooms, and the people who can be found. */
export function SapMainSheetFeed() {
  const [searchText, setSearchText] = useState('');
  // Kept the same object until the text changes, so a render alone gives the fetch no new
  // parameters.
  const params = useMemo(() => ({ limit: PAGE_SIZE, q: searchText || undefined }), [searchText]);
  const feed = useFeedFetch(searchText ? '/spaces/search' : '/spaces/feed', params);
  return (
    <SearchList
      feed={{ ...feed, searchText, setSearchText }}
      placeholder="Search Spaces and Users"
      backgroundColor="transparent"
    />
  );
}
