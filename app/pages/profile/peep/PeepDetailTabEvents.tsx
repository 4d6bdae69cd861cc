import { memo, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { FeedCell } from '../../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../../Components/lists/FirstPageState';
import { ListHeaderContext } from '../../../foundation/contexts';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { useSelectFeedItem } from '../../../hooks/lookups';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import type { ScreenProps } from '../../../navigation/screenProps';
import type { FeedItemKey, PeepBubble } from '../../../state/records';
import { fetchPeepConf } from '../../../state/requestConfs';
import { OkoGameButton } from './OkoGameButton';
import { PeepBubbleCell } from './PeepBubbleCell';
import { TabEmpty } from './PeepDetailTabPosts';

const QUERY = { limit: 10, verbose: 1 };

const EventsTabCell = memo(function EventsTabCell({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const record = useSelectFeedItem(feedItemKey);
  if (!record) return null;
  if (!('_model_type' in record) || record._model_type !== 'PeepBubble')
    return <FeedCell feedItemKey={feedItemKey} />;
  return <PeepBubbleCell peepBubble={record as PeepBubble} style={styles.cell} />;
});

/** Where somebody goes, and what they belong to. */
export const PeepDetailTabEvents = memo(function PeepDetailTabEvents({
  route,
}: ScreenProps<'peepDetailTabEvents'>) {
  const peepId = route.params?.peepId ?? 0;
  const dispatch = useDispatch();
  const { navbarHeight } = useContext(ListHeaderContext);
  const feed = useFeedFetch(`/peeps/${peepId}/peep_bubbles`, QUERY);
  return (
    <FeedOkoList
      {...feedListProps(feed)}
      CellComponent={EventsTabCell}
      headerHeight={navbarHeight + PEEP_DETAIL_TABBAR_HEIGHT}
      showsVerticalScrollIndicator={false}
      onRefresh={() => {
        dispatch(fetchPeepConf.requestAction({ peepId }));
        feed.fetchFeedInitial();
      }}
      EmptyComponent={<TabEmpty peepId={peepId} text="No events yet" />}
      ListFooterComponent={
        <View>
          <FirstPageState feed={feed} of="rows" />
          {!feed.refreshing && !feed.isFetchingMore && <OkoGameButton peepId={peepId} />}
        </View>
      }
    />
  );
});

const styles = StyleSheet.create({ cell: { marginHorizontal: 8 } });
