/*
 * Draws a sideways strip of the user's own albums, from one event or from all, and fills it up
 * with empty boxes that lead to a new one. Feed keys and plain numbers share one list, and the
 * type of an entry decides whether a record or a box is drawn. The feed starts again from its
 * first page when a tracked thread calls back or when a parent calls refresh through the ref;
 * reaching the end fetches the next page.
 */
import { useImperativeHandle, useMemo, type Ref } from 'react';
import { FlatList, StyleSheet, View, type ViewStyle } from 'react-native';

import { AlbumCell } from '../../Components/albums/AlbumCell';
import { AlbumFtCell } from '../../Components/albums/AlbumFtCell';
import { AlbumPlaceholderCell } from '../../Components/albums/AlbumPlaceholderCell';
import { FeedSectionItemCellHOC } from '../../Components/feeds/sectionCells';
import { ShimmeringView } from '../../Components/lists/ShimmeringView';
import { sideways } from '../../Components/lists/sideways';
import { useRefreshOnReturn } from '../../hooks/lists';
import { useCurrentPeepPkOr0, useSelectBubble, useSelectFeedItem } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useThreadTracker } from '../../hooks/useThreadTracker';
import { navigate } from '../../navigation/helpers';
import { feedKeyExtractor } from '../../state/feedItems';
import type { Album, FeedItemKey, ForumThread, Pk } from '../../state/records';

/**
 * The strip is filled up to this many cells, and just as many are drawn in the first render.
 */
const MIN_CELLS = 5;
const GAP = 4;
/** What the strip is higher than its cells. */
const AROUND = 24;

interface ItemProps {
  itemKey: FeedItemKey;
  showCoverImage: boolean;
  square: ViewStyle;
}

/**
 * The schema of the key tells the type of the record, which is what the casts below rely on. A key
 * without a record in the store draws nothing, but it stays in the list and counts when the empty
 * boxes are worked out.
 */
function Item({ itemKey, showCoverImage, square }: ItemProps) {
  const record = useSelectFeedItem(itemKey);
  if (!record) return null;
  if (itemKey.schema === 'forumThreads')
    return <AlbumFtCell forumThread={record as ForumThread} style={square} />;
  return itemKey.schema === 'albums' ? (
    <AlbumCell album={record as Album} showCoverImage={showCoverImage} style={square} />
  ) : (
    <FeedSectionItemCellHOC feedSectionItemKey={itemKey} />
  );
}

export interface OwnAlbumHandle {
  refresh: () => void;
}

/**
 * Without a bubbleId the strip covers all events: albums show their cover image, corners are
 * rounder, and there is one more empty box.
 */
interface Props {
  bubbleId?: Pk;
  cellSize?: number;
  ref?: Ref<OwnAlbumHandle>;
}

/** The user's own albums in a row, with room for more. */
export function OwnAlbumWidget({ bubbleId, cellSize = 100, ref }: Props) {
  const peepPk = useCurrentPeepPkOr0();
  const bubble = useSelectBubble(bubbleId);
  const query = useMemo(() => ({ bubble_id: bubbleId, limit: 12, peep_id: peepPk }), [bubbleId, peepPk]);
  const feed = useFeedFetch('/albums', query);
  const { items, refreshing, fetchFeedInitial, fetchFeedNext } = feed;
  useRefreshOnReturn(feed);
  // The handle is made anew when fetchFeedInitial changes, so a parent that reads ref.current at
  // the time of the call gets the current feed.
  useImperativeHandle(ref, () => ({ refresh: () => fetchFeedInitial() }), [fetchFeedInitial]);
  const { trackThread } = useThreadTracker(() => fetchFeedInitial());
  const create = () => {
    trackThread();
    navigate('createAlbumFt', { bubbleId });
  };
  // An event has one album of one's own; among all events there is always room for another.
  const numEmpty = Math.max(0, MIN_CELLS - items.length) + (bubbleId ? 0 : 1);
  const square = { width: cellSize, height: cellSize, borderRadius: bubbleId ? 4 : 8 };
  // The boxes are numbered from 0, however many albums come before them, so box 0 is the first one
  // and the one that gets createVisible. Two albums of one event leave 5 - 2 = 3 boxes, and five
  // or more leave none. Seven albums among all events leave 0 + 1 = 1.
  const cells = [...items, ...Array.from({ length: numEmpty }, (_, index) => index)];
  // A box that creates an album would be moved on by those that come before it.
  const isAwaited = refreshing && items.length === 0;
  return (
    <FlatList
      {...sideways}
      data={cells}
      keyExtractor={cell => (typeof cell === 'number' ? `placeholder_${cell}` : feedKeyExtractor(cell))}
      renderItem={({ item }) => {
        // Asks for the type and not for truth, since box 0 would otherwise be taken for a missing
        // entry.
        if (typeof item !== 'number')
          return <Item itemKey={item} showCoverImage={!bubbleId} square={square} />;
        // Shimmering cells have no onPress, so nothing can be created until the first answer is
        // there. A refresh with albums already in the strip leaves the boxes as they are.
        if (isAwaited) return <ShimmeringView style={square} />;
        return (
          <AlbumPlaceholderCell
            onPress={create}
            createVisible={item === 0}
            bubbleName={bubble?.display_name}
            style={square}
          />
        );
      }}
      ItemSeparatorComponent={Gap}
      onEndReached={fetchFeedNext}
      initialNumToRender={MIN_CELLS}
      windowSize={3}
      bounces={false}
      style={{ height: cellSize + AROUND, flexGrow: 0 }}
      contentContainerStyle={styles.cells}
    />
  );
}

/**
 * Declared outside the widget so that it stays the same component through all renders; a new
 * function each time would make React mount every gap again.
 */
const Gap = () => <View style={styles.gap} />;

const styles = StyleSheet.create({
  cells: { alignItems: 'center', paddingHorizontal: 8 },
  gap: { width: GAP },
});
