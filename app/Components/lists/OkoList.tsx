import './scrollFromAnywhere';
import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import { useScrollToTop } from '@react-navigation/native';
import {
  isValidElement,
  memo,
  useCallback,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  type ComponentType,
  type ReactElement,
  type Ref,
  type RefObject,
} from 'react';
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  clamp,
  Extrapolation,
  interpolate,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
  type DerivedValue,
  type SharedValue,
} from 'react-native-reanimated';

import { ownWords } from '../../foundation/errors';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { CLEAR_OF_NOTCH, CLIP } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useComponentHeight } from '../../hooks/layout';
import { useUpdateEffect } from '../../hooks/renders';
import { Button } from '../Buttons/Button';
import { FadeIn } from '../festive/FadeIn';
import { Boundary } from '../frame/Boundary';
import { ErrorSnack } from '../overlays/ErrorSnack';
import { ActivityFooter } from './ActivityFooter';
import { RefreshArt } from './RefreshArt';
import { ScrollTrackedList } from './ScrollTrackedList';
import { useKeptPlace } from './useKeptPlace';
import { usePullToRefresh } from './usePullToRefresh';
import { useRowsInSight } from './useRowsInSight';

/** Videos shouldn't start in rows that only fly past. */
const defaultViewabilityConfig = { itemVisiblePercentThreshold: 50, minimumViewTime: 200 };

/** An emptied list would keep room for one item above what it says then. */
const NO_ROOM = { estimatedItemSize: 0 };

/**
 * The room for a header that lies over the list. When it grows above the rows, an iPhone's list scrolls by as much, and
 * the header hides what is new in it. A list's own head may grow.
 */
const HAS_ROOM_IN_HEAD = Platform.OS === 'ios';

type Part = ComponentType | ReactElement | null;

const draw = (Part: Part | undefined) => (!Part || isValidElement(Part) ? Part : <Part />);

/** What gets the keyboard scrolls clear of the header and of a button that floats over the list's end. */
const clearOf = (headerHeight: number, footerStyle: StyleProp<ViewStyle>) =>
  Platform.OS === 'web' &&
  ({
    scrollPaddingTop: headerHeight,
    scrollPaddingBottom: StyleSheet.flatten(footerStyle)?.paddingBottom,
  } as ViewStyle);

/** The list's own rule for this goes unheard in browsers, which draw the bar over what lies there. */
const NO_BAR = { scrollbarWidth: 'none' } as ViewStyle;

export interface OkoListHandle {
  scrollToTop: (animated?: boolean) => void;
  /** Shows the row's end, or its beginning so far below the list's top. */
  scrollToIndex: (index: number, place?: 'end' | { below: number }, animated?: boolean) => void;
  /** The last row in sight; none at the list's top. */
  rowReached: () => number;
  /** How far the content has been moved up; below zero while it is pulled down. */
  scrollAnim: DerivedValue<number>;
}

type ListProps<Item> = Pick<
  LegendListProps<Item>,
  | 'keyExtractor'
  | 'onEndReached'
  | 'ItemSeparatorComponent'
  | 'numColumns'
  | 'extraData'
  | 'getItemType'
  | 'estimatedItemSize'
  | 'drawDistance'
  | 'onViewableItemsChanged'
  | 'showsVerticalScrollIndicator'
>;

export interface OkoListProps<Item> extends ListProps<Item> {
  data?: readonly Item[];
  renderItem: (info: { item: Item; index: number }) => ReactElement | null;
  onRefresh?: () => void;
  refreshing?: boolean;
  /** A further page is on its way. */
  isFetchingMore?: boolean;
  /** Given while a further page is missing because it failed to load. */
  onRetryMore?: () => void;
  error?: Error | null;
  /** For lists whose items may have nothing to show. */
  isEmpty?: boolean;
  /** Shown once it is known that there is nothing else to show. */
  EmptyComponent?: Part;
  ListHeaderComponent?: Part;
  ListFooterComponent?: Part;
  footerContainerStyle?: StyleProp<ViewStyle>;
  /** Slides away while the list is scrolled down, and is back as soon as it is scrolled up. */
  CollapsibleHeaderComponent?: Part;
  /** Measured when it isn't given. */
  headerHeight?: number;
  initialHeaderHeight?: number;
  /** The header never stays halfway. */
  headerSnap?: boolean;
  headerAnimationDuration?: number;
  hasDynamicCollapsibleHeaderBorder?: boolean;
  refreshPullLength?: number;
  contentPaddingTop?: number;
  dismissKeyboardOnScroll?: boolean;
  canShowParty?: boolean;
  backgroundColor?: string;
  /** Of the box around the list. */
  style?: StyleProp<ViewStyle>;
  ref?: Ref<OkoListHandle>;
}

/** How far the header is hidden: by the way scrolled down, less the way back up. */
function useHiddenHeader(
  list: RefObject<LegendListRef | null>,
  scrollAnim: SharedValue<number>,
  height: number,
  snapMs: number | null,
  rows: readonly unknown[],
) {
  const scrolled = useSharedValue(0);
  // What comes or goes above the reader moves the list's offset, though nobody scrolls.
  const adjusted = useSharedValue(0);
  useLayoutEffect(() => {
    const { scroll } = list.current?.getState() ?? {};
    if (scroll !== undefined) adjusted.set(scroll - scrollAnim.get());
  }, [adjusted, list, rows, scrollAnim]);
  useAnimatedReaction(
    () => scrollAnim.get(),
    (y, last) => {
      scrolled.set(clamp(scrolled.get() + y - (last ?? y) - adjusted.get(), 0, height));
      adjusted.set(0);
    },
    [height],
  );
  const snap = () => {
    if (snapMs === null || !height) return;
    const hides = scrollAnim.get() > height && scrolled.get() > height / 2;
    scrolled.set(withTiming(hides ? height : 0, { duration: snapMs }));
  };
  const hidden = useDerivedValue(
    () => Math.min(clamp(scrollAnim.get(), 0, height), scrolled.get()),
    [height],
  );
  const reveal = () => scrolled.set(withTiming(0, { duration: snapMs ?? 0 }));
  return { hidden, snap, reveal };
}

function List<Item>({
  data,
  renderItem,
  onRefresh,
  refreshing = false,
  isFetchingMore = false,
  onRetryMore,
  error,
  isEmpty = data?.length === 0,
  EmptyComponent,
  ListHeaderComponent,
  ListFooterComponent,
  footerContainerStyle,
  CollapsibleHeaderComponent,
  headerHeight,
  initialHeaderHeight = 0,
  headerSnap = true,
  headerAnimationDuration = 200,
  hasDynamicCollapsibleHeaderBorder = false,
  refreshPullLength = 90,
  contentPaddingTop = 0,
  dismissKeyboardOnScroll = true,
  canShowParty = true,
  backgroundColor = palette.background,
  style,
  ref,
  ...rest
}: OkoListProps<Item>) {
  const list = useRef<LegendListRef>(null);
  const scrollAnim = useSharedValue(0);
  const [measuredHeight, onHeaderLayout] = useComponentHeight(initialHeaderHeight);
  const height = headerHeight || (CollapsibleHeaderComponent ? measuredHeight : 0);
  const snapMs = headerSnap ? headerAnimationDuration : null;
  const rows = useRowsInSight(data ?? (EMPTY_ARRAY as Item[]));
  const { hidden, snap, reveal } = useHiddenHeader(list, scrollAnim, height, snapMs, rows);

  const { gestures, pulled, isLogoOut } = usePullToRefresh({
    list,
    scrollAnim,
    pullLength: refreshPullLength,
    refreshing,
    onRefresh,
    // An owner with a footer shows there what is to come.
    isFirstLoad: refreshing && !data?.length && !ListFooterComponent,
    onRest: snap,
  });

  const moved = useDerivedValue(() => Math.max(0, scrollAnim.get()) - pulled.get());
  const isGoingToTop = useRef(false);
  const handle: OkoListHandle = {
    scrollToTop: async (animated = true) => {
      isGoingToTop.current = true;
      await list.current?.scrollToOffset({ offset: 0, animated });
      isGoingToTop.current = false;
    },
    scrollToIndex: (index, place = { below: refreshPullLength }, animated = true) => {
      // Without a position the last row would go to the end, and that far below it.
      const at = place === 'end' ? { viewPosition: 1 } : { viewPosition: 0, viewOffset: place.below };
      const scroll = () => void list.current?.scrollToIndex({ index, animated, ...at });
      if (animated) scroll();
      else {
        // Only a list that moves places the rows that have changed their heights, and it may believe to be there.
        void list.current?.scrollToOffset({ offset: Math.max(0, scrollAnim.get() - 1), animated: false });
        requestAnimationFrame(scroll);
      }
    },
    rowReached: () => {
      const { start, end } = list.current?.getState() ?? { start: 0, end: 0 };
      return start > 0 ? end : 0;
    },
    scrollAnim: moved,
  };
  const ownHandle = useRef(handle);
  useImperativeHandle(ref, () => ownHandle.current, []);
  useScrollToTop(ownHandle);
  // What comes next is another list, which is read from its first row on. One whose last row was removed stays in place.
  const isCleared = !data?.length;
  useUpdateEffect(() => {
    if (isCleared && refreshing) handle.scrollToTop(false);
  }, [isCleared]);

  // Beyond its own top the list has moved by itself. Styles that read the offset would be set on every frame.
  const lift = useDerivedValue(() => pulled.get() - Math.max(0, -scrollAnim.get()));
  const listStyle = useAnimatedStyle(() => ({ transform: [{ translateY: lift.get() }] }));
  const border = useDerivedValue(() =>
    hasDynamicCollapsibleHeaderBorder
      ? interpolate(scrollAnim.get(), [0, 10], [0, StyleSheet.hairlineWidth], Extrapolation.CLAMP)
      : 0,
  );
  const headerStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: -hidden.get() }],
    borderBottomWidth: border.get(),
  }));

  const room = { paddingTop: height + contentPaddingTop };
  const { keyExtractor } = rest;
  const renderSafely = useCallback(
    (info: { item: Item; index: number }) => (
      <Boundary name={`list item ${keyExtractor?.(info.item, info.index) ?? info.index}`} subject={info.item}>
        {renderItem(info)}
      </Boundary>
    ),
    [keyExtractor, renderItem],
  );

  const hasNothing = isEmpty && !refreshing && !error;
  // Where rows are missing altogether, an owner with a footer says so in their place.
  const isSaidInPlace = !data?.length && !!ListFooterComponent;
  const failure =
    error && error.name !== 'AbortError' && !isSaidInPlace ? `Couldn't load: ${ownWords(error)}` : undefined;
  return (
    <View style={[styles.box, { backgroundColor }, style]}>
      {Platform.OS !== 'android' && (
        <RefreshArt
          pulled={pulled}
          pullLength={refreshPullLength}
          headerHeight={height}
          refreshing={refreshing && isLogoOut}
          canShowParty={canShowParty && !!data?.length}
        />
      )}
      {CollapsibleHeaderComponent && (
        <Animated.View
          onLayout={headerHeight ? undefined : onHeaderLayout}
          // The tab key also gets here while the header is away.
          onFocus={reveal}
          pointerEvents="box-none"
          style={[styles.header, !!headerHeight && { height: headerHeight }, headerStyle]}
        >
          {draw(CollapsibleHeaderComponent)}
        </Animated.View>
      )}
      <Animated.View style={[styles.list, listStyle]}>
        <ScrollTrackedList
          estimatedItemSize={303}
          viewabilityConfig={defaultViewabilityConfig}
          {...rest}
          {...(!data?.length && NO_ROOM)}
          {...gestures}
          ref={list}
          data={rows}
          maintainVisibleContentPosition={useKeptPlace(rows, keyExtractor, scrollAnim, isGoingToTop)}
          renderItem={renderSafely}
          scrollAnim={scrollAnim}
          keyboard={{
            keyboardDismissMode: dismissKeyboardOnScroll ? 'on-drag' : 'none',
            // A tap on what a search has found opens it, though the keyboard is still there.
            keyboardShouldPersistTaps: 'handled',
          }}
          contentContainerStyle={!HAS_ROOM_IN_HEAD && room}
          style={[
            styles.scroller,
            clearOf(height, footerContainerStyle),
            Platform.OS === 'web' && rest.showsVerticalScrollIndicator === false && NO_BAR,
          ]}
          // The list's own box is no flex box in browsers, and would not stretch what is in it.
          ListHeaderComponent={
            HAS_ROOM_IN_HEAD || ListHeaderComponent ? (
              <View style={HAS_ROOM_IN_HEAD && room}>{draw(ListHeaderComponent)}</View>
            ) : null
          }
          ListFooterComponent={
            <View style={footerContainerStyle}>
              {hasNothing && EmptyComponent && <FadeIn>{draw(EmptyComponent)}</FadeIn>}
              {draw(ListFooterComponent)}
              {onRetryMore ? (
                <Button text="Show more" mode="text" color={palette.text} onPress={onRetryMore} />
              ) : (
                <ActivityFooter animating={isFetchingMore} />
              )}
            </View>
          }
        />
      </Animated.View>
      <ErrorSnack text={failure} onTryAgain={onRetryMore ?? onRefresh} />
    </View>
  );
}

/** The list of the app: it refreshes when pulled, pages, and says when it is empty or failed to load. */
export const OkoList = memo(List) as typeof List;

const styles = StyleSheet.create({
  // A sheet has no height of its own at first, and the list would draw all of its rows to fill it.
  box: {
    ...CLEAR_OF_NOTCH,
    flex: 1,
    overflow: CLIP,
    ...(Platform.OS === 'web' && { maxHeight: '100vh' }),
  } as ViewStyle,
  list: { flex: 1 },
  // Sideways movements are for the pages around the list.
  scroller: { flex: 1, ...(Platform.OS === 'web' && { touchAction: 'pan-y' }) } as ViewStyle,
  header: { position: 'absolute', zIndex: 1, top: 0, left: 0, right: 0, borderBottomColor: palette.divider },
});
