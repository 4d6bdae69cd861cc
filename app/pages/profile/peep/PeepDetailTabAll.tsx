/*
 * Shows a person's recent activity as one scrolling list under the page's shared header. The
 * route's pk picks the endpoint, the fetched feed goes to the list through `feedListProps`, and
 * the footer takes turns between progress, the first page's state and the game button. Pulling
 * down and trying again share one refresh, which asks for the person as well as the feed.
 */
import { memo, useContext, useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';

import { FeedOkoList, feedListProps } from '../../../Components/feeds/FeedOkoList';
import { ActivityFooter } from '../../../Components/lists/ActivityFooter';
import { FirstPageState } from '../../../Components/lists/FirstPageState';
import type { OkoListHandle } from '../../../Components/lists/OkoList';
import { ListHeaderContext } from '../../../foundation/contexts';
import { OKO_PK } from '../../../foundation/people';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { type } from '../../../foundation/type';
import { useBindScrollOnFocus } from '../../../hooks/lists';
import { useCurrentPeepPk } from '../../../hooks/lookups';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import { useThreadTracker } from '../../../hooks/useThreadTracker';
import type { ScreenProps } from '../../../navigation/screenProps';
import type { Pk } from '../../../state/records';
import { OkoGameButton } from './OkoGameButton';
import { TIMELINE, useTabRefresh } from './tabs';

const RECENT = { limit: 10, verbose: 1 };

const PeepDetailTabEmpty = ({ peepId }: { peepId: Pk }) =>
  useCurrentPeepPk() === peepId ? null : (
    <Text style={styles.empty}>{peepId === OKO_PK ? 'No posts here yet!' : 'No events yet'}</Text>
  );

/** What somebody did lately, below the page's header. */
export const PeepDetailTabAll = memo(function PeepDetailTabAll({ route }: ScreenProps<'peepDetailTabAll'>) {
  const peepId = route.params?.peepId ?? 0;
  const isOko = peepId === OKO_PK;
  const isOwn = useCurrentPeepPk() === peepId;
  const { headerComponent, navbarHeight } = useContext(ListHeaderContext);
  const list = useBindScrollOnFocus<OkoListHandle>();
  const feed = useFeedFetch(
    `/peeps/${peepId}/${isOko ? 'timeline' : 'recent_content'}`,
    isOko ? TIMELINE : RECENT,
  );

  const { trackThread } = useThreadTracker(() => {
    // Read before the fetch starts, so the list goes back to its top only if there were rows
    // already. After a first load it stays where it is.
    const hadItems = feed.items.length > 0;
    const clearOfBars = { below: navbarHeight + PEEP_DETAIL_TABBAR_HEIGHT };
    feed.fetchFeedInitial(() => hadItems && list.current?.scrollToIndex(0, clearOfBars));
  });
  // Only one's own page asks for tracking from here; on anybody else's the effect does nothing.
  useEffect(() => {
    if (isOwn) trackThread();
  }, [isOwn, trackThread]);

  // The list gets false for both flags after the spread, so these two show in the footer instead.
  const isLoading = feed.refreshing || feed.isFetchingMore;
  // With no items, a running or failed fetch counts as missing; a finished one without an error
  // doesn't, and then the empty text may show.
  const isMissing = feed.items.length === 0 && (feed.refreshing || !!feed.error);
  const footer = isLoading ? <ActivityFooter animating /> : <OkoGameButton peepId={peepId} />;
  const refresh = useTabRefresh(peepId, feed);
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      ref={list}
      showsVerticalScrollIndicator={false}
      refreshing={false}
      isFetchingMore={false}
      onRefresh={refresh}
      ListHeaderComponent={headerComponent}
      EmptyComponent={isMissing ? null : <PeepDetailTabEmpty peepId={peepId} />}
      ListFooterComponent={
        isMissing ? <FirstPageState feed={feed} of="posts" onTryAgain={refresh} /> : footer
      }
    />
  );
});

const styles = StyleSheet.create({ empty: { ...type.detail, margin: 16, textAlign: 'center' } });
