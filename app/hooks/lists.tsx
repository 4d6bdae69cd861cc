import { useFocusEffect } from '@react-navigation/native';
import {
  useCallback,
  useContext,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
  type ComponentType,
  type RefObject,
} from 'react';
import { Platform, View } from 'react-native';
import Animated, { css, type DerivedValue } from 'react-native-reanimated';

import { ScrollAnimContext } from '../foundation/contexts';
import { EMPTY_SET } from '../foundation/frozen';
import { fadeInOnce } from '../foundation/motion';
import { feedKeyExtractor } from '../state/feedItems';
import type { FeedItemKey } from '../state/records';
import { useIsInSight, useOnReturn } from './renders';
import type { Feed } from './useFeedFetch';

/** Looks for what came or went while the user was elsewhere. */
export const useRefreshOnReturn = ({
  items,
  error,
  refreshing,
  hasReadOn,
  retryMore,
  lookAgain,
  fetchFeedInitial,
}: Feed) =>
  useOnReturn(() => {
    // The feed itself asks again for what has failed.
    if (error && !retryMore) return;
    // Whoever has read on would lose their place, and what is still empty would turn to outlines for a moment.
    if (hasReadOn || items.length === 0) void lookAgain();
    // A new post has begun its own refresh, which ends at the post. What one has just done elsewhere shows at once.
    else if (!refreshing) fetchFeedInitial(undefined, 0);
  });

type ViewableItems = { viewableItems: readonly { key: string }[] };

const isSameSet = (a: ReadonlySet<string>, b: ReadonlySet<string>) =>
  a.size === b.size && [...a].every(key => b.has(key));

/** The keys of a list's items that are on screen; none while its screen is hidden. */
function createVisibleKeys() {
  let keys: ReadonlySet<string> = EMPTY_SET;
  let isHidden = false;
  const watchers = new Set<() => void>();
  const tell = () => watchers.forEach(watcher => watcher());
  return {
    get: () => (isHidden ? EMPTY_SET : keys),
    watch(watcher: () => void) {
      watchers.add(watcher);
      return () => void watchers.delete(watcher);
    },
    hide(hidden: boolean) {
      isHidden = hidden;
      tell();
    },
    onViewableItemsChanged({ viewableItems }: ViewableItems) {
      const next = new Set(viewableItems.map(({ key }) => key));
      if (isSameSet(keys, next)) return;
      keys = next;
      tell();
    },
  };
}

/**
 * For a component that is drawn anew whenever other items come into sight; rows watch them instead.
 * @public
 */
export function useViewableCells() {
  const [{ get, watch, onViewableItemsChanged }] = useState(createVisibleKeys);
  return { viewableKeys: useSyncExternalStore(watch, get), onViewableItemsChanged };
}

const FADE_MS = 200;
// In a browser all rows share one class, and need none of what animates on phones.
const FadingRow = Platform.OS === 'web' ? View : Animated.View;
const fading =
  Platform.OS === 'web'
    ? { ref: fadeInOnce(FADE_MS) }
    : { style: { animationName: css.keyframes({ from: { opacity: 0 } }), animationDuration: FADE_MS } };

/** What a list of feed items needs to draw its cells and to know which of them can be seen. */
export function useViewableFeedCells(CellComponent: ComponentType<{ feedItemKey: FeedItemKey }>) {
  const isFocused = useIsInSight();
  // Lists refuse another callback after their first render.
  const [visibleKeys] = useState(createVisibleKeys);
  // A hidden screen still reports its items, but nothing on it should play.
  useLayoutEffect(() => visibleKeys.hide(!isFocused), [visibleKeys, isFocused]);
  const renderItem = useCallback(
    ({ item }: { item: FeedItemKey }) => (
      <FadingRow {...fading}>
        <CellComponent feedItemKey={item} />
      </FadingRow>
    ),
    [CellComponent],
  );
  return {
    renderItem,
    onViewableItemsChanged: visibleKeys.onViewableItemsChanged,
    keyExtractor: feedKeyExtractor,
    visibleKeys,
  };
}

interface PlainList {
  scrollToOffset: (to: { offset: number; animated?: boolean }) => void;
}

/**
 * React Native's own lists can't scroll to an item that they have not laid out yet. Hand them this, and they go as near
 * as they can tell.
 * @public
 */
export const useHandleOnScrollToIndexFailed = (list: RefObject<PlainList | null>) =>
  useCallback(
    ({ index, averageItemLength }: { index: number; averageItemLength: number }) =>
      list.current?.scrollToOffset({ offset: index * averageItemLength, animated: true }),
    [list],
  );

interface ScrollingList {
  scrollAnim: DerivedValue<number>;
}

/** Lets the shared header follow the list of the tab that is shown; bind the result to that list. */
export function useBindScrollOnFocus<List extends ScrollingList = ScrollingList>() {
  const list = useRef<List>(null);
  const { onFocusScrollAnim } = useContext(ScrollAnimContext);
  useFocusEffect(
    useCallback(() => {
      if (list.current) onFocusScrollAnim?.(list.current.scrollAnim);
    }, [onFocusScrollAnim]),
  );
  return list;
}

interface Segment<K extends string> {
  key: K;
  title: string;
}

/** The state of a segmented control. */
export function useSegmentedConf<K extends string, S extends Segment<K>>(
  confs: readonly (S & Segment<K>)[],
  initialKey?: K | null,
) {
  const [selectedIndex, setSelectedIndex] = useState(() =>
    Math.max(
      0,
      confs.findIndex(({ key }) => key === initialKey),
    ),
  );
  const selectedConf = confs[selectedIndex];
  return {
    onChange: (event: { nativeEvent: { selectedSegmentIndex: number } }) =>
      setSelectedIndex(event.nativeEvent.selectedSegmentIndex),
    selectedIndex,
    selectedConf,
    selectedKey: selectedConf.key,
    controlValues: confs.map(({ title }) => title),
  };
}
