/*
 * Draws feed items as a horizontal list of cards, using the cell component that the caller hands
 * in. The key of an item is enough for a cell; the records themselves are not read here. What
 * useRowPull makes of pastEnd and onPullForMore is spread over the list's props, and the gesture
 * from useRowScrolling wraps the list. The component is memoized, so a parent that builds a new
 * items array, header or callback while rendering makes the row render again.
 */
import { memo, useMemo, type ComponentType, type ReactElement } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';

import { feedKeyExtractor } from '../../state/feedItems';
import type { FeedItemKey } from '../../state/records';
import { Boundary } from '../frame/Boundary';
import { useRowScrolling } from '../lists/GoesFirst';
import { sideways } from '../lists/sideways';
import type { RowPull } from './rowPull';
import { useRowPull } from './useRowPull';

export type SectionItemCell = ComponentType<{
  feedSectionItemKey: FeedItemKey;
  isMini?: boolean;
  style?: StyleProp<ViewStyle>;
}>;

interface Props extends RowPull {
  items: FeedItemKey[];
  isMini: boolean;
  gap: number;
  ItemCell: SectionItemCell;
  /** Stands before the first item. */
  header?: ReactElement;
}

/** Items side by side. */
export const SectionCarousel = memo(function SectionCarousel({
  items,
  isMini,
  gap,
  ItemCell,
  pastEnd,
  onPullForMore,
  header,
}: Props) {
  const pull = useRowPull({ pastEnd, onPullForMore });
  // FlatList uses this as a component type. Without the memo each render would make a new type,
  // and React would unmount and rebuild the separators; now that happens when gap changes.
  const Gap = useMemo(() => () => <View style={{ width: gap }} />, [gap]);
  return (
    <GestureDetector gesture={useRowScrolling()}>
      <Animated.FlatList
        {...sideways}
        data={items}
        keyExtractor={feedKeyExtractor}
        renderItem={({ item }) => (
          <Boundary name={`card ${feedKeyExtractor(item)}`} subject={item}>
            <ItemCell feedSectionItemKey={item} isMini={isMini} />
          </Boundary>
        )}
        ItemSeparatorComponent={Gap}
        ListHeaderComponent={header}
        ListHeaderComponentStyle={styles.header}
        initialNumToRender={3}
        windowSize={3}
        alwaysBounceHorizontal={false}
        scrollEventThrottle={16}
        {...pull}
        style={styles.row}
        contentContainerStyle={styles.content}
      />
    </GestureDetector>
  );
});

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch' },
  content: { paddingHorizontal: 8 },
  header: { justifyContent: 'center', marginRight: 4 },
});
