import { memo, useContext, useMemo, type ComponentType, type ReactElement } from 'react';
import {
  Platform,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedScrollHandler, type SharedValue } from 'react-native-reanimated';

import { feedKeyExtractor } from '../../state/feedItems';
import type { FeedItemKey } from '../../state/records';
import { Boundary } from '../frame/Boundary';
import { PageSwipeContext } from '../frame/Pager';

/** How far a row must be pulled past its end to open the full list. */
export const OVERSCROLL_FOR_MORE_DIST = 10;
/** A flick counts for as far as it goes in this time. */
const FLICK_MS = 125;

export type SectionItemCell = ComponentType<{
  feedSectionItemKey: FeedItemKey;
  isMini?: boolean;
  style?: StyleProp<ViewStyle>;
}>;

type ScrollEnd = Pick<NativeScrollEvent, 'contentOffset' | 'contentSize' | 'layoutMeasurement' | 'velocity'>;

/** Whether letting go of the row here asks for more. */
export function isPulledForMore({ contentOffset, contentSize, layoutMeasurement, velocity }: ScrollEnd) {
  // Android reports the finger's velocity, the others the content's.
  const towardsEnd = (velocity?.x ?? 0) * (Platform.OS === 'android' ? -1 : 1);
  const pastEnd = contentOffset.x + layoutMeasurement.width - contentSize.width;
  return pastEnd + FLICK_MS * towardsEnd > OVERSCROLL_FOR_MORE_DIST;
}

interface Props {
  items: FeedItemKey[];
  isMini: boolean;
  gap: number;
  ItemCell: SectionItemCell;
  /** Follows how far the row is pulled past its end. */
  pastEnd: SharedValue<number>;
  onPullForMore: () => void;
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
  const onScroll = useAnimatedScrollHandler(({ contentOffset, contentSize, layoutMeasurement }) => {
    pastEnd.set(contentOffset.x + layoutMeasurement.width - contentSize.width);
  });
  const onScrollEndDrag = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (isPulledForMore(nativeEvent)) onPullForMore();
  };
  const pageSwipe = useContext(PageSwipeContext);
  const scrolling = useMemo(() => {
    const gesture = Gesture.Native();
    return pageSwipe ? gesture.blocksExternalGesture(pageSwipe) : gesture;
  }, [pageSwipe]);
  const Gap = useMemo(() => () => <View style={{ width: gap }} />, [gap]);
  return (
    <GestureDetector gesture={scrolling}>
      <Animated.FlatList
        horizontal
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
        showsHorizontalScrollIndicator={false}
        alwaysBounceHorizontal={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
        onScrollEndDrag={onScrollEndDrag}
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
