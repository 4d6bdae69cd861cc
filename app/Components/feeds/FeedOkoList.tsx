import { useEffect, useImperativeHandle, useRef, type ComponentType } from 'react';
import { View } from 'react-native';

import { FeedVisibilityContext } from '../../foundation/contexts';
import { log, pp } from '../../foundation/log';
import { WINDOW_HEIGHT } from '../../foundation/styles';
import { KEEPS_PLACE_MS, useOnLongAbsence } from '../../hooks/appState';
import { useViewableFeedCells } from '../../hooks/lists';
import { useIsInSight } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { Feed } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { holdNothing } from '../../state/feedItems';
import type { FeedItemKey } from '../../state/records';
import { OkoList, type OkoListHandle, type OkoListProps } from '../lists/OkoList';
import { FeedCell } from './feedCells';

/** The composer closes first; then the list moves to the new item. */
const SCROLL_DELAY_MS = 300;

const GAP = 4;
const GAP_AFTER: Partial<Record<FeedItemKey['schema'], number>> = { bubbles: 0, peepPlans: 8 };

const Separator = ({ leadingItem }: { leadingItem?: FeedItemKey }) =>
  leadingItem ? <View style={{ height: GAP_AFTER[leadingItem.schema] ?? GAP }} /> : null;

const getItemType = ({ schema }: FeedItemKey) => schema;

export const useIsEmpty = (items?: readonly FeedItemKey[]) =>
  useTSelector(state => !!items && holdNothing(items, state));

/** What a list takes from its feed. */
export const feedListProps = (feed: Feed) => ({
  data: feed.items,
  error: feed.error,
  refreshing: feed.refreshing,
  isFetchingMore: feed.isFetchingMore,
  lastInsertInfo: feed.lastInsertInfo,
  onRefresh: () => feed.fetchFeedInitial(),
  onEndReached: () => feed.fetchFeedNext(),
  onRetryMore: feed.retryMore,
  hasReadOn: feed.hasReadOn,
  onComeBack: () => void feed.lookAgain(),
  followReader: feed.followReader,
});

/** Whoever has loaded further pages, or scrolled that far, would lose their place by a refresh. */
export const isReadOn = (hasReadOn?: boolean, list?: OkoListHandle | null, fromY = WINDOW_HEIGHT) =>
  hasReadOn || (list?.scrollAnim.get() ?? 0) > fromY;

export interface FeedOkoListProps extends Omit<OkoListProps<FeedItemKey>, 'renderItem'> {
  lastInsertInfo?: Feed['lastInsertInfo'];
  /** Further pages have come. */
  hasReadOn?: boolean;
  /** Takes the refresh's place for whoever reads on after a longer absence, though not after one of hours. */
  onComeBack?: () => void;
  followReader?: Feed['followReader'];
  /** Draws the items that this list shows its own way, and gives the others to `FeedCell`. */
  CellComponent?: ComponentType<{ feedItemKey: FeedItemKey }>;
}

/** A list of records of any kind. */
export function FeedOkoList({
  lastInsertInfo,
  CellComponent = FeedCell,
  ref,
  hasReadOn,
  onComeBack,
  followReader,
  ...rest
}: FeedOkoListProps) {
  const list = useRef<OkoListHandle>(null);
  useImperativeHandle(ref, () => list.current as OkoListHandle, []);
  useEffect(() => followReader?.(() => list.current?.rowReached() ?? 0), [followReader]);
  const isEmpty = useIsEmpty(rest.data);
  const isInSight = useIsInSight();
  const { visibleKeys, ...cells } = useViewableFeedCells(CellComponent);

  const isStale = useRef(false);
  const startOver = () => {
    // A hidden list can't move.
    if (!isStale.current || !isInSight) return;
    isStale.current = false;
    list.current?.scrollToTop(false);
    rest.onRefresh?.();
  };
  const onSight = useEffectEvent(startOver);
  useEffect(() => onSight(), [isInSight]);
  useOnLongAbsence(awayMs => {
    const isNextDay = awayMs > KEEPS_PLACE_MS;
    const isReading = isReadOn(hasReadOn, list.current, isNextDay ? 0 : undefined);
    if (!onComeBack || !isReading) rest.onRefresh?.();
    else if (isNextDay) {
      isStale.current = true;
      startOver();
    } else onComeBack();
  });

  const shown = useRef<Feed['lastInsertInfo']>(null);
  useEffect(() => {
    if (!lastInsertInfo || !isInSight || shown.current === lastInsertInfo) return undefined;
    const timer = setTimeout(() => {
      shown.current = lastInsertInfo;
      log(`Scrolling to item with insert info: ${pp(lastInsertInfo)}`);
      list.current?.scrollToIndex(lastInsertInfo.index);
    }, SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, [lastInsertInfo, isInSight]);

  return (
    <FeedVisibilityContext value={visibleKeys}>
      <OkoList
        {...cells}
        ItemSeparatorComponent={Separator}
        getItemType={getItemType}
        isEmpty={isEmpty}
        {...rest}
        // The rows of a hidden screen have no height, and its list believes to be at its end.
        onEndReached={isInSight ? rest.onEndReached : undefined}
        ref={list}
      />
    </FeedVisibilityContext>
  );
}
