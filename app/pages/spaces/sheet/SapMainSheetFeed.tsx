import { useMemo, useState } from 'react';

import { RecordList } from '../../../Components/feeds/RecordList';
import { useFeedFetch } from '../../../hooks/useFeedFetch';

const PAGE_SIZE = 20;

/** All live rooms, and the people who can be found. */
export function SapMainSheetFeed() {
  const [searchText, setSearchText] = useState('');
  const params = useMemo(() => ({ limit: PAGE_SIZE, q: searchText || undefined }), [searchText]);
  const feed = useFeedFetch(searchText ? '/spaces/search' : '/spaces/feed', params);
  return (
    <RecordList
      feed={{ ...feed, searchText, setSearchText }}
      placeholder="Search Spaces and Users"
      backgroundColor="transparent"
    />
  );
}
