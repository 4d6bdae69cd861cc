/*
 * Maps each type of record that a list may hold to the row that draws it. FeedCell takes a key,
 * selects the record from the store, finds its entry through findCell and calls it; a list with
 * rows of its own wraps this with feedCellWith and falls back to FeedCell. Some rows are imported
 * directly, others load on demand and are collected in lazyCells, together with those of the
 * section cards, so that preloadCells can fetch them ahead of time.
 */
import { memo, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';

import { log, pp } from '../../foundation/log';
import { WINDOW_WIDTH } from '../../foundation/styles';
import { useSelectFeedItem } from '../../hooks/lookups';
import type { FeedItemKey } from '../../state/records';
import { AlbumCell } from '../albums/AlbumCell';
import { BubbleCellWide } from '../bubbles/BubbleCellWide';
import { GatheringCellWide } from '../convos/GatheringCellWide';
import { HuddleCellWide } from '../convos/HuddleCellWide';
import { lazyComponent } from '../frame/lazyComponent';
import { PeepBubbleFeedCell } from '../peeps/PeepBubbleFeedCell';
import { PeepFeedCell } from '../peeps/PeepFeedCell';
import { PeepPlanCellWide } from '../plans/PeepPlanCellWide';
import { PlanCellWide } from '../plans/PlanCellWide';
import { ForumThreadCell } from '../threads/ForumThreadCell';
import { FeedSectionCell } from './FeedSectionCell';
import { NotificationCell } from './NotificationCell';
import { findCell, type AllRecordCells, type RecordCells } from './recordCells';
import { lazySectionCells } from './sectionCells';

/**
 * Made by hand rather than through lazyCell, because the entry for Gathering chooses between two
 * components for each record. That is why it has to be put into lazyCells by hand, too.
 */
const CrewCellDiscover = lazyComponent(() =>
  import('../convos/CrewCellDiscover').then(file => file.CrewCellDiscover),
);

/**
 * Has to stand above feedCells: lazyCell pushes into this array while that table is being built,
 * and a const cannot be used before its declaration has run.
 */
const lazyCells: { preload: () => void }[] = [CrewCellDiscover, ...lazySectionCells];

/** A row without its code has another height: what stands below would jump when that arrives. */
export const preloadCells = (): unknown => lazyCells.forEach(cell => cell.preload());

/** Stands in for a row without its code: a list of rows without a height would believe to be at its end. */
const Room = () => <View style={styles.room} />;

/** Draws with a cell whose code loads after the first screen. */
function lazyCell<Form, Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  propsOf: (record: Form) => Props,
) {
  // Runs once for each entry, when the module loads. Made inside the returned function, the
  // component would be a new type on each draw, and React would mount the row again.
  const Cell = lazyComponent(load, Room);
  lazyCells.push(Cell);
  return (record: Form) => <Cell {...propsOf(record)} />;
}

/**
 * The row that draws a record in any list. Import what the first screens show; give the rest to `lazyCell`.
 */
const feedCells: AllRecordCells = {
  // The styles are declared at the end of the file. Reading them here works because an entry runs
  // when a row is drawn, long after the module has loaded.
  Album: album => <AlbumCell album={album} style={styles.album} />,
  Bubble: ({ pk }) => <BubbleCellWide bubbleId={pk} />,
  Crush: lazyCell(
    () => import('../peeps/CrushCell').then(file => file.CrushCell),
    ({ pk }) => ({ crushId: pk }),
  ),
  FeedSection: section => <FeedSectionCell feedSection={section} />,
  ForumThread: ({ pk }) => <ForumThreadCell forumThreadPk={pk} />,
  FriendRequest: lazyCell(
    () => import('../peeps/FriendRequestCell').then(file => file.FriendRequestCell),
    request => ({ friendRequest: request }),
  ),
  // Crews are stored as gatherings, so the type alone does not settle the row; is_crew does.
  Gathering: ({ pk, is_crew: isCrew }) =>
    isCrew ? <CrewCellDiscover gatheringPk={pk} /> : <GatheringCellWide gatheringPk={pk} />,
  Huddle: ({ pk }) => <HuddleCellWide huddleId={pk} />,
  Look: lazyCell(
    () => import('../peeps/LookCell').then(file => file.LookCell),
    look => ({ look }),
  ),
  Match: lazyCell(
    () => import('../convos/ConvoCell').then(file => file.ConvoCell),
    ({ pk }) => ({ convoPk: pk }),
  ),
  Notification: notification => <NotificationCell notification={notification} />,
  Peep: ({ pk }) => <PeepFeedCell peepId={pk} />,
  PeepBlock: lazyCell(
    () => import('../peeps/PeepBlockCell').then(file => file.PeepBlockCell),
    ({ pk }) => ({ peepBlockId: pk }),
  ),
  PeepBubble: peepBubble => <PeepBubbleFeedCell peepBubble={peepBubble} />,
  PeepContact: lazyCell(
    () => import('../contacts/ContactCell').then(file => file.ContactCell),
    contact => ({ peepContact: contact }),
  ),
  PeepConvo: lazyCell(
    () => import('../plans/PeepConvoFeedCell').then(file => file.PeepConvoFeedCell),
    peepConvo => ({ peepConvo }),
  ),
  PeepPlan: peepPlan => <PeepPlanCellWide peepPlan={peepPlan} />,
  Place: lazyCell(
    () => import('../plans/PlaceCellWide').then(file => file.PlaceCellWide),
    ({ pk }) => ({ placeId: pk }),
  ),
  Plan: ({ pk }) => <PlanCellWide planId={pk} style={styles.plan} />,
  PlanResponse: lazyCell(
    () => import('../plans/PlanResponseCell').then(file => file.PlanResponseCell),
    response => ({ planResponse: response }),
  ),
  PulseResponse: lazyCell(
    () => import('../peeps/PulseResponseCell').then(file => file.PulseResponseCell),
    response => ({ pulseResponse: response }),
  ),
  Space: lazyCell(
    () => import('../spaces/SpaceCellWide').then(file => file.SpaceCellWide),
    space => ({ space }),
  ),
};

/** Any item of any list. */
export const FeedCell = memo(function FeedCell({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const record = useSelectFeedItem(feedItemKey);
  // Not an error for good: the selector keeps listening, and the row appears once the record is
  // stored.
  if (!record) {
    log(`No item stored in entities with key ${pp(feedItemKey)}`);
    return null;
  }
  const draw = findCell(feedCells, record);
  if (!draw) {
    const { _model_type: type, pk } = record as { _model_type?: string; pk?: number };
    log(`Trying to render unsupported item: ${type} ${pk}`);
    return null;
  }
  // These rows take no look, but the function that findCell returns expects the argument.
  return draw(undefined);
});

/** The row of a list that draws some records its own way. What a cell leaves undefined is drawn as in any list. */
export const feedCellWith = (cells: RecordCells) =>
  memo(function OwnFeedCell({ feedItemKey }: { feedItemKey: FeedItemKey }) {
    // Each call of feedCellWith makes a new component type. Call it once, outside of render, or
    // the rows are mounted anew each time.
    const record = useSelectFeedItem(feedItemKey);
    // Undefined means “not mine”: the record is missing, its type has no entry, or the cell
    // returned undefined. A cell that returns null has decided to draw nothing, and FeedCell is
    // not asked.
    const drawn = record && findCell(cells, record)?.(undefined);
    return drawn === undefined ? <FeedCell feedItemKey={feedItemKey} /> : drawn;
  });

/**
 * An album's margin of 1 on both sides makes up for the 2 taken off its width. In a window of 390
 * it is 193 wide and takes up 195, so two fill the row exactly.
 */
const styles = StyleSheet.create({
  room: { height: 72 },
  // Two stand side by side.
  album: { width: WINDOW_WIDTH / 2 - 2, height: WINDOW_WIDTH / 2 - 2, margin: 1 },
  plan: { marginHorizontal: 8, marginVertical: 1 },
});
