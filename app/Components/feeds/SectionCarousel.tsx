import { memo, useContext, useMemo, type ComponentType, type ReactElement } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';

import { feedKeyExtractor } from '../../state/feedItems';
import type { FeedItemKey } from '../../state/records';
import { Boundary } from '../frame/Boundary';
import { PageSwipeContext } from '../frame/Pager';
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
  const pageSwipe = useContext(PageSwipeContext);
  const scrolling = useMemo(() => {
    const gesture = Gesture.Native();
    return pageSwipe ? gesture.blocksExternalGesture(pageSwipe) : gesture;
  }, [pageSwipe]);
  const Gap = useMemo(() => () => <View style={{ width: gap }} />, [gap]);
  return (
    <GestureDetector gesture={scrolling}>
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
