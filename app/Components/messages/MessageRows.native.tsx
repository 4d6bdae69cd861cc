// The package keeps it to itself, as it has scrollers of its own. None of them can stand upside down.
import { BottomSheetDraggableContext } from '@gorhom/bottom-sheet/src/contexts/gesture';
import { useContext, useImperativeHandle, useMemo, useRef } from 'react';
import { LayoutAnimation, Platform, StyleSheet, View, type FlatList } from 'react-native';
import { Gesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedScrollHandler } from 'react-native-reanimated';

import { useScrollingDismissKeyboardWorklet } from '../../hooks/keyboard';
import { useSelectPeep } from '../../hooks/lookups';
import { useIsInSight, usePrevious } from '../../hooks/renders';
import { useSpoken } from '../../hooks/useSpoken';
import type { MessageRow } from '../../state/selectors/messages';
import { AT_NEWEST, OLDEST_THRESHOLD, rowKey, type MessageRowsProps } from './rowsContract';
import { useHeldPlace } from './useHeldPlace';

const { Types, Properties } = LayoutAnimation;
const DURATION = 300;
const fading = { type: Types.easeInEaseOut, property: Properties.opacity };
/**
 * The others rise by the list's own scrolling. If they moved by themselves, an iPhone's list would follow them step by
 * step, and no longer show its newest row once it has followed too far.
 */
const rowsCame = { duration: DURATION, create: fading };
const rowsWent = {
  duration: DURATION,
  delete: fading,
  update: { type: Types.linear, property: Properties.scaleXY, duration: 200 },
};

/**
 * An iPhone's finger that strays to the left would swipe, and no longer scroll. In the map's sheet it would drag the
 * sheet.
 */
function useScrolling(swipe: PanGesture) {
  const sheetDrag = useContext(BottomSheetDraggableContext);
  return useMemo(() => {
    const scrolling = Gesture.Native().simultaneousWithExternalGesture(swipe);
    return sheetDrag
      ? scrolling.blocksExternalGesture(sheetDrag as ReturnType<typeof Gesture.Pan>)
      : scrolling;
  }, [sheetDrag, swipe]);
}

/** Says what has just come from others. A banner says it while another page lies over the chat. */
function useSpeakNewest(rows: readonly MessageRow[]) {
  const newest = rows.find(({ pk }) => pk);
  const before = usePrevious(newest?.pk);
  const author = useSelectPeep(newest?.peepId)?.first_name;
  const isNew = !!before && !!newest?.pk && newest.pk > before && newest.isOwn;
  const said = newest?.text || (newest?.movieUri ? 'Video' : 'Photo');
  useSpoken(useIsInSight() && isNew ? [author, said].filter(Boolean).join(': ') : null);
}

/** Phones draw the list upside down, so that its start is the newest message. */
export function MessageRows({ rows, renderRow, header, onReachOldest, swipe, ref }: MessageRowsProps) {
  const list = useRef<FlatList<MessageRow>>(null);
  const scrolling = useScrolling(swipe);
  useSpeakNewest(rows);
  const dismissKeyboard = useScrollingDismissKeyboardWorklet(true);
  const { offset, draggedUntil, onContentSizeChange } = useHeldPlace(list, rows);
  useImperativeHandle(
    ref,
    () => ({
      scrollToNewest: () => list.current?.scrollToOffset({ offset: 0, animated: false }),
      isReadBack: () => offset.get() > AT_NEWEST,
    }),
    [offset],
  );
  const scrollHandler = useAnimatedScrollHandler(
    {
      onScroll: ({ contentOffset }) => offset.set(contentOffset.y),
      onBeginDrag: () => draggedUntil.set(Infinity),
      onEndDrag: event => {
        draggedUntil.set(Date.now());
        dismissKeyboard(event);
      },
    },
    [dismissKeyboard, draggedUntil, offset],
  );

  const lastCount = usePrevious(rows.length);
  // The animation has to be announced before the change is drawn.
  if (lastCount !== null && lastCount !== rows.length)
    LayoutAnimation.configureNext(lastCount < rows.length ? rowsCame : rowsWent);

  return (
    <GestureDetector gesture={scrolling}>
      <Animated.FlatList
        ref={list}
        inverted
        // Its top is the newest message: a tap on an iPhone's status bar would lead there.
        scrollsToTop={false}
        data={rows as MessageRow[]}
        keyExtractor={rowKey}
        // In a list that stands upside down, loose parts of a row would too.
        renderItem={({ item }) => <View>{renderRow(item)}</View>}
        ListFooterComponent={header}
        ListFooterComponentStyle={styles.header}
        onEndReached={onReachOldest}
        onEndReachedThreshold={OLDEST_THRESHOLD}
        onScroll={scrollHandler}
        onContentSizeChange={onContentSizeChange}
        scrollEventThrottle={16}
        initialNumToRender={10}
        windowSize={3}
        removeClippedSubviews={false}
        maintainVisibleContentPosition={{ minIndexForVisible: 0, autoscrollToTopThreshold: AT_NEWEST }}
        keyboardShouldPersistTaps={Platform.OS === 'ios' ? 'always' : 'handled'}
        contentContainerStyle={styles.content}
      />
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingTop: 6 },
  header: { flexGrow: 1 },
});
