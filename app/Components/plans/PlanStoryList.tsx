/*
 * Fetches the weekly stories page by page and lays them out sideways between a header with one's
 * own cell and a footer with outlines or the explainer. The feed's keys are filtered against the
 * store into planIds, which feed the row, the story viewer and the scroll arithmetic alike.
 * Pressing a story opens the viewer with these ids; it asks for more through a callback, and on
 * dismissal the row scrolls to the last story seen. While no plan can be created, nothing is
 * requested and the row holds only its header.
 */
import { memo, useCallback, useEffect, useMemo, useRef, type Ref } from 'react';
import {
  FlatList,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import type { Frame } from '../../foundation/geometry';
import { palette } from '../../foundation/theme';
import { DAY_MS } from '../../foundation/timing';
import { type } from '../../foundation/type';
import { useCanCreatePlan, useNextPlanCreation } from '../../hooks/planCreation';
import { useEachMinute, usePresent } from '../../hooks/present';
import { useOnReturn, useUpdateEffect } from '../../hooks/renders';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useLatest } from '../../hooks/useLatest';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate, updateScreen } from '../../navigation/helpers';
import { isShallowEqual } from '../../state/equality';
import type { FeedItemKey, Pk } from '../../state/records';
import { Boundary } from '../frame/Boundary';
import { GoesFirst } from '../lists/GoesFirst';
import { RingOutlines } from '../lists/RingOutlines';
import { sideways } from '../lists/sideways';
import { useRingRow, type RingRowHandle } from '../lists/useRingRow';
import { PlanCreationCountdown } from './PlanCreationCountdown';
import { OWN_STORY_CELL_WIDTH, PlanOwnStoryCell } from './PlanOwnStoryCell';
import { PlanStoryCell, STORY_CELL_WIDTH } from './PlanStoryCell';
import { PlanStoryExplainerCell } from './PlanStoryExplainerCell';

const PAGE_SIZE = 7;
const RING_SIZE = 80;
/**
 * One shared array, so the list gets the same data at each drawing while planning is closed.
 */
const NO_STORIES: Pk[] = [];

/** Stories end on Sundays at midnight in UTC; time began on a Thursday. */
const toWeek = (nowMs: number) => Math.floor((nowMs / DAY_MS + 3) / 7);

/**
 * Positions are calculated, not measured: story 3 begins at OWN_STORY_CELL_WIDTH + 3 * 90. The
 * header must therefore be exactly that wide whenever there are stories. The explainer and
 * countdown may widen it only because the data is empty then.
 */
const getItemLayout = (_: unknown, index: number) => ({
  length: STORY_CELL_WIDTH,
  offset: OWN_STORY_CELL_WIDTH + index * STORY_CELL_WIDTH,
  index,
});

const FriendsEmptyPlanList = ({ maxWidth }: { maxWidth: number }) => (
  <View style={[styles.friends, { maxWidth }]}>
    <Text style={styles.friendsText}>{"Friends' plans for this week\nwill appear here!"}</Text>
  </View>
);

interface Props {
  friendsOnly?: boolean;
  local?: boolean;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<RingRowHandle>;
}

/** The weekly stories above a feed, one's own first. */
export const PlanStoryList = memo(function PlanStoryList({ friendsOnly, local, style, ref }: Props) {
  const { canCreatePlan } = useCanCreatePlan();
  const opensOn = useNextPlanCreation();
  // Keeps the same object until a filter changes, so the feed isn't handed a new query at each
  // drawing.
  const query = useMemo(() => ({ friends_only: friendsOnly, limit: PAGE_SIZE, local }), [friendsOnly, local]);
  const feed = useFeedFetch(canCreatePlan ? '/plans/containers' : null, query);
  const { items, fetchFeedInitial, fetchFeedNext } = feed;
  // Others have planned their week meanwhile.
  useOnReturn(() => void feed.takeInNews());
  useEachMinute(() => void feed.takeInNews());
  // Day 3 was the first Sunday: (3 + 3) / 7 rounds down to 0, and Monday, day 4, gives 7 / 7 = 1.
  // The number thus changes just as Sunday ends in UTC, and the effect below starts the feed over.
  const week = usePresent(toWeek);
  useUpdateEffect(() => fetchFeedInitial(), [week]);
  const planIds = useTSelector(({ entities }) => {
    const isThere = ({ schema, id }: FeedItemKey) => {
      const story = schema === 'plans' && entities.plans.get(id);
      // Keys without a stored plan are dropped. An undefined `active` counts as there; only false
      // removes the story.
      if (!story || story.active === false) return false;
      const creator = entities.peeps.get(story.creator);
      // Whoever is a friend no more leaves the row at once, which takes in only what is new.
      return !creator?._inactive && !(friendsOnly && creator?.friendship_status?.is_friend === false);
    };
    // Filtering makes a new array at each run; the shallow comparison keeps the old one while the
    // ids are the same.
    return items.filter(isThere).map(({ id }) => id as Pk);
  }, isShallowEqual);
  const { width } = useWindowDimensions();
  // A row that was drawn below another page doesn't notice that a wide window shows its end, and can't be scrolled there.
  const isShort = planIds.length > 0 && getItemLayout(null, planIds.length).offset < width;
  // items.length is a dependency because a fetched page may consist wholly of filtered stories:
  // isShort then stays true, and only the longer feed makes the effect ask again.
  useEffect(() => {
    if (isShort) fetchFeedNext();
  }, [isShort, items.length, fetchFeedNext]);

  const { list, numAwaited } = useRingRow(feed, ref);
  // Where the row stands, written on scrolling and on dismissal; as a ref it causes no drawing.
  const offset = useRef(0);

  // Lets the callbacks below read the newest ids and feed without being made anew whenever these
  // change.
  const latest = useLatest({ planIds, feed });
  /** What the viewer is told about the list, now and whenever it has grown. */
  const stories = useCallback(
    (told: readonly Pk[] = []) => {
      // One that has left the row keeps its page: else the next story would be skipped.
      const ids = [...new Set([...told, ...latest.current.planIds])];
      // The list hands on its new items only after it has been drawn again.
      const tellViewer = () => setTimeout(() => updateScreen('planStoryViewer', stories(ids)));
      // tellViewer passes on the ids already told. If the viewer knows 1, 2, 3 and the row now
      // holds 1, 3, 4, it gets 1, 2, 3, 4, so the indexes it uses stay valid.
      const fetchMoreData = () => latest.current.feed.fetchFeedNext(tellViewer);
      return { planIds: ids, fetchMoreData: latest.current.feed.hasMoreData ? fetchMoreData : null };
    },
    [latest],
  );

  const open = useCallback(
    (planId: Pk, navigatingCoords?: Frame) =>
      navigate('planStoryViewer', {
        ...stories(),
        initialSelectedPlanIndex: latest.current.planIds.indexOf(planId),
        navigatingCoords,
        onDismiss: last => {
          const { length } = latest.current.planIds;
          // Looked up at dismissal, as the row may have changed while the viewer was open. A story
          // that has left it has no place to return to.
          const index = latest.current.planIds.indexOf(last);
          if (index < 0) return undefined;
          const centre = getItemLayout(null, index).offset + STORY_CELL_WIDTH / 2;
          if (index > 0) {
            // Behind the last story stands the cell that explains them.
            const end = Math.max(0, getItemLayout(null, length).offset + OWN_STORY_CELL_WIDTH - width);
            // Puts the story in the middle of the window as far as the row's ends allow: a centre
            // at 700 in a window of 400 asks for an offset of 500. The ref is set at once, ahead
            // of the animated scroll, because the return value below needs the final position.
            offset.current = Math.min(Math.max(0, centre - width / 2), end);
            list.current?.scrollToOffset({ offset: offset.current, animated: true });
          }
          // Turns the place in the row into one in the window: 700 - 500 = 200. Height and size
          // are still those measured at the press.
          return navigatingCoords && { ...navigatingCoords, x: centre - offset.current };
        },
      }),
    [latest, list, stories, width],
  );
  // Changes only with `open`, so memoized cells aren't drawn again as the feed grows. Each story
  // has its own boundary.
  const renderItem = useCallback(
    ({ item }: { item: Pk }) => (
      <Boundary name={`story ${item}`} subject={item}>
        <PlanStoryCell planId={item} onPress={open} />
      </Boundary>
    ),
    [open],
  );

  return (
    <GoesFirst>
      <FlatList
        ref={list}
        {...sideways}
        data={canCreatePlan ? planIds : NO_STORIES}
        keyExtractor={String}
        getItemLayout={getItemLayout}
        renderItem={renderItem}
        ListHeaderComponent={
          <>
            <PlanOwnStoryCell imageSize={RING_SIZE} />
            {!canCreatePlan && <PlanStoryExplainerCell />}
            {!canCreatePlan && !!opensOn && <PlanCreationCountdown key={opensOn} start={opensOn} />}
          </>
        }
        ListHeaderComponentStyle={styles.side}
        ListFooterComponent={
          canCreatePlan ? (
            numAwaited > 0 ? (
              <RingOutlines count={numAwaited} size={RING_SIZE} gap={STORY_CELL_WIDTH - RING_SIZE} />
            ) : (
              <>
                <PlanStoryExplainerCell />
                {friendsOnly && !feed.error && (
                  <FriendsEmptyPlanList maxWidth={width - 2 * OWN_STORY_CELL_WIDTH} />
                )}
              </>
            )
          ) : null
        }
        ListFooterComponentStyle={styles.side}
        onEndReached={() => fetchFeedNext()}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          offset.current = contentOffset.x;
          // In browsers the list misses its end when somebody gets there before the last story is drawn.
          if (contentOffset.x + layoutMeasurement.width > contentSize.width - 2) fetchFeedNext();
        }}
        scrollEventThrottle={100}
        initialNumToRender={4}
        windowSize={3}
        alwaysBounceHorizontal={false}
        style={[styles.row, style]}
      />
    </GoesFirst>
  );
});

const styles = StyleSheet.create({
  row: { flexGrow: 0, minHeight: 132, paddingTop: 8 },
  side: { flexDirection: 'row' },
  friends: { height: 80, justifyContent: 'center', paddingHorizontal: 8 },
  friendsText: { ...type.detail, fontWeight: '500', textAlign: 'center', color: palette.text },
});
