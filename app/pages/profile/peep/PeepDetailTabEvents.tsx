/*
 * Lists the festivals and communities of one person, page by page from their `peep_bubbles` feed.
 * The feed supplies the rows, and the refresh from `useTabRefresh` serves both the pull and the
 * footer's retry. Unlike the first tab it has no header of its own, only room for the bars.
 */
import { memo, useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { feedCellWith } from '../../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../../Components/lists/FirstPageState';
import { ListHeaderContext } from '../../../foundation/contexts';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import type { ScreenProps } from '../../../navigation/screenProps';
import { OkoGameButton } from './OkoGameButton';
import { PeepBubbleCell } from './PeepBubbleCell';
import { TabEmpty, useTabRefresh } from './tabs';

/**
 * Stands outside the component, so the hook gets the same object on each render.
 */
const QUERY = { limit: 10, verbose: 1 };

/**
 * Made once for the module: a cell component created during render would be a new type each time,
 * and React would mount its rows afresh.
 */
const EventsTabCell = feedCellWith({
  PeepBubble: peepBubble => <PeepBubbleCell peepBubble={peepBubble} style={styles.cell} />,
});

/** Where somebody goes, and what they belong to. */
export const PeepDetailTabEvents = memo(function PeepDetailTabEvents({
  route,
}: ScreenProps<'peepDetailTabEvents'>) {
  const peepId = route.params?.peepId ?? 0;
  const { navbarHeight } = useContext(ListHeaderContext);
  const feed = useFeedFetch(`/peeps/${peepId}/peep_bubbles`, QUERY);
  const refresh = useTabRefresh(peepId, feed);
  // The game button waits until neither flag is set, so it doesn't stand under a list that is
  // still growing.
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      CellComponent={EventsTabCell}
      headerHeight={navbarHeight + PEEP_DETAIL_TABBAR_HEIGHT}
      showsVerticalScrollIndicator={false}
      onRefresh={refresh}
      EmptyComponent={
        <TabEmpty
          peepId={peepId}
          text="No festivals or communities yet"
          ownText="When you join festivals and communities, they will show up here!"
        />
      }
      ListFooterComponent={
        <View>
          <FirstPageState feed={feed} of="things" onTryAgain={refresh} />
          {!feed.refreshing && !feed.isFetchingMore && <OkoGameButton peepId={peepId} />}
        </View>
      }
    />
  );
});

const styles = StyleSheet.create({ cell: { marginHorizontal: 8 } });
