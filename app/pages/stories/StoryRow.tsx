/*
 * Shows plans from a feed as a horizontal row of avatars and opens the story viewer from them. A
 * press measures where the avatar stands and sends that centre along with the ids of the plans, so
 * the story can grow from it. As more pages load, the viewer's list is updated by merging new
 * params into its route. When the viewer is dismissed, the row scrolls to the last story seen and
 * answers with the point it should shrink to.
 */
import { memo, useCallback, useEffect, useMemo, useRef } from 'react';
import { FlatList, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { Boundary } from '../../Components/frame/Boundary';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { palette } from '../../foundation/theme';
import { useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { measureInWindow, type WindowRect } from '../../hooks/measure';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { navigate, navigateMerging } from '../../navigation/helpers';
import type { Pk } from '../../state/records';

const FIRST_PAGE = { limit: 7 };
/**
 * Shared by the cell's style, the list's layout and the arithmetic on dismissal, so a change here
 * keeps the three in step.
 */
const CELL_WIDTH = 90;
const RING = 80;

interface CellProps {
  planId: Pk;
  /**
   * The centre is missing when the measurement gave nothing; the story is opened all the same.
   */
  onPress: (planId: Pk, centre?: WindowRect) => void;
}

const StoryCell = memo(function StoryCell({ planId, onPress }: CellProps) {
  const plan = useSelectPlan(planId);
  const creator = useSelectPeep(plan?.creator);
  const ring = useRef<View>(null);
  const centre = useRef<WindowRect>(undefined);
  if (!plan?.active || !creator) return null;
  const measure = async () => {
    // Forgets the last answer first, since the row may have scrolled since then and a press must
    // not use the old position.
    centre.current = undefined;
    const frame = await measureInWindow(ring);
    // Turns the corner into the centre and keeps the size: a frame at x 5 and y 100, 80 wide and
    // high, becomes x 45 and y 140.
    centre.current = frame && { ...frame, x: frame.x + frame.width / 2, y: frame.y + frame.height / 2 };
    return centre.current;
  };
  // Only a quick click comes before the answer.
  const press = () => {
    // Uses the answer that the start of the touch asked for, if it's in; otherwise measures again
    // and opens the story when that is done.
    if (centre.current) onPress(planId, centre.current);
    else void measure().then(found => onPress(planId, found));
  };
  return (
    <Pressable
      role="button"
      aria-label={`${creator.first_name}’s week`}
      // While the finger is on its way up again, there is time to find out where the story grows from.
      onPressIn={() => void measure()}
      onPress={press}
      style={styles.cell}
    >
      <View ref={ring} collapsable={false}>
        <PeepAvatar peep={creator} size={RING} />
      </View>
      <Text style={styles.name} numberOfLines={1}>
        {creator.handle || creator.first_name}
      </Text>
    </Pressable>
  );
});

/**
 * Spares the list from measuring: the cell at index 4 is taken to start at 360.
 */
const getItemLayout = (_: unknown, index: number) => ({
  length: CELL_WIDTH,
  offset: index * CELL_WIDTH,
  index,
});

/** The weekly stories above a feed. */
export const StoryRow = memo(function StoryRow() {
  const feed = useFeedFetch('/plans/containers', FIRST_PAGE);
  // Drops items of other kinds and keeps the ids in feed order. The memo gives the list the same
  // array until the items change.
  const planIds = useMemo(
    () => feed.items.flatMap(({ schema, id }) => (schema === 'plans' ? [id as Pk] : [])),
    [feed.items],
  );
  const { width } = useWindowDimensions();
  const list = useRef<FlatList<Pk>>(null);
  // A ref, not state, so that scrolling doesn't render the row again.
  const offset = useRef(0);

  // Lets callbacks that the viewer holds on to see the newest list instead of the one from the
  // render that made them.
  const latest = useRef({ planIds, feed });
  // Has no dependencies on purpose: it runs after each committed render, so the ref follows
  // whatever was drawn last.
  useEffect(() => {
    latest.current = { planIds, feed };
  });
  /** What the viewer is told about the list, now and whenever it has grown. */
  const stories = useCallback(() => {
    const { planIds: ids, feed: now } = latest.current;
    // The list hands on its new items only after it has been drawn again.
    const tellViewer = () => setTimeout(() => navigateMerging('planStoryViewer', stories()));
    // Once the next page is in, stories runs again and the viewer gets the longer list with a
    // fresh fetchMoreData, or null when the feed has no more.
    const fetchMoreData = () => latest.current.feed.fetchFeedNext(tellViewer);
    return { planIds: ids, fetchMoreData: now.hasMoreData ? fetchMoreData : null };
  }, []);

  const open = useCallback<CellProps['onPress']>(
    (planId, navigatingCoords) =>
      navigate('planStoryViewer', {
        ...stories(),
        initialSelectedPlanIndex: latest.current.planIds.indexOf(planId),
        navigatingCoords,
        // Runs when the viewer closes, with the id of the story it ended on, which may be another
        // than the one pressed. The ids are read anew, as the list can have grown meanwhile.
        onDismiss: last => {
          const { length } = latest.current.planIds;
          const index = latest.current.planIds.indexOf(last);
          // A story that has left the list has no place to shrink to.
          if (index < 0) return undefined;
          const centre = (index + 0.5) * CELL_WIDTH;
          if (index > 0) {
            // The offset is held within what can be scrolled. With 10 stories in a window 390 wide
            // the end is 510: index 5 has its centre at 495 and scrolls to 300, while index 9, at
            // 855, would ask for 660 and gets 510.
            const end = Math.max(0, length * CELL_WIDTH - width);
            offset.current = Math.min(Math.max(0, centre - width / 2), end);
            list.current?.scrollToOffset({ offset: offset.current, animated: true });
          }
          // Works with the offset the row is heading for, as the animated scroll has just begun:
          // index 9 gives 855 - 510 = 345. Height and size are taken from the pressed avatar,
          // because the row moves sideways alone.
          return navigatingCoords && { ...navigatingCoords, x: centre - offset.current };
        },
      }),
    [stories, width],
  );
  // Stays the same function while open does, so the memoized cells aren't drawn again for nothing.
  // The boundary around each story is there to keep a failing cell from taking the row with it.
  const renderItem = useCallback(
    ({ item }: { item: Pk }) => (
      <Boundary name={`story ${item}`} subject={item}>
        <StoryCell planId={item} onPress={open} />
      </Boundary>
    ),
    [open],
  );
  return (
    <FlatList
      ref={list}
      horizontal
      data={planIds}
      keyExtractor={String}
      getItemLayout={getItemLayout}
      renderItem={renderItem}
      onEndReached={feed.fetchFeedNext}
      onScroll={event => {
        // Keeps track of scrolling by hand, which the dismissal needs when it leaves the row where
        // it is.
        offset.current = event.nativeEvent.contentOffset.x;
      }}
      scrollEventThrottle={100}
      showsHorizontalScrollIndicator={false}
      style={styles.row}
    />
  );
});

const styles = StyleSheet.create({
  row: { flexGrow: 0, paddingVertical: 8, touchAction: 'pan-x' } as object,
  cell: { width: CELL_WIDTH, alignItems: 'center', gap: 6 },
  name: { color: palette.text, fontSize: 11, fontWeight: '500' },
});
