import { memo, useContext } from 'react';

import { FeedOkoList, feedListProps } from '../../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../../Components/lists/FirstPageState';
import { ListHeaderContext } from '../../../foundation/contexts';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import type { ScreenProps } from '../../../navigation/screenProps';

const QUERY = { limit: 12 };

/** Somebody's friends. */
export const PeepDetailTabFriends = memo(function PeepDetailTabFriends({
  route,
}: ScreenProps<'peepDetailTabFriends'>) {
  const { navbarHeight } = useContext(ListHeaderContext);
  const feed = useFeedFetch(`/peeps/${route.params?.peepId ?? 0}/friends`, QUERY);
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      headerHeight={navbarHeight + PEEP_DETAIL_TABBAR_HEIGHT}
      ListFooterComponent={<FirstPageState feed={feed} of="rows" />}
    />
  );
});
