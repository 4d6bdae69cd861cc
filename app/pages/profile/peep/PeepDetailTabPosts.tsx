/*
 * Lists the posts on one person's timeline, leaving it to each cell whether a thread is shown. The
 * fetch, the pull to refresh and the footer's retry all work on one feed, and the list keeps the
 * height of the two bars free above its rows.
 */
import { memo, useContext } from 'react';

import { feedCellWith } from '../../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../../Components/lists/FirstPageState';
import { ListHeaderContext } from '../../../foundation/contexts';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import type { ScreenProps } from '../../../navigation/screenProps';
import { TabEmpty, TIMELINE, useTabRefresh } from './tabs';

/**
 * A falsy `show_on_timeline` gives null, a truthy one undefined. The query carries just a limit,
 * so this choice is made per cell, after fetching.
 */
const PostsTabCell = feedCellWith({ ForumThread: post => (post.show_on_timeline ? undefined : null) });

/** What somebody posted, as far as they show it here. */
export const PeepDetailTabPosts = memo(function PeepDetailTabPosts({
  route,
}: ScreenProps<'peepDetailTabPosts'>) {
  const peepId = route.params?.peepId ?? 0;
  const { navbarHeight } = useContext(ListHeaderContext);
  const feed = useFeedFetch(`/peeps/${peepId}/timeline`, TIMELINE);
  const refresh = useTabRefresh(peepId, feed);
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      CellComponent={PostsTabCell}
      headerHeight={navbarHeight + PEEP_DETAIL_TABBAR_HEIGHT}
      showsVerticalScrollIndicator={false}
      onRefresh={refresh}
      EmptyComponent={<TabEmpty peepId={peepId} text="No posts here yet!" />}
      ListFooterComponent={<FirstPageState feed={feed} of="posts" onTryAgain={refresh} />}
    />
  );
});
