import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { log, pp } from '../../foundation/log';
import { WINDOW_WIDTH } from '../../foundation/styles';
import { useSelectFeedItem } from '../../hooks/lookups';
import type { FeedItemKey } from '../../state/records';
import { AlbumCell } from '../albums/AlbumCell';
import { BubbleCellWide } from '../bubbles/BubbleCellWide';
import { FeedSectionCell } from './FeedSectionCell';
import { ForumThreadCell } from '../threads/ForumThreadCell';
import { GatheringCellWide } from '../convos/GatheringCellWide';
import { HuddleCellWide } from '../convos/HuddleCellWide';
import { lazyComponent } from '../frame/lazyComponent';
import { NotificationCell } from './NotificationCell';
import { PeepBubbleFeedCell } from '../peeps/PeepBubbleFeedCell';
import { PeepFeedCell } from '../peeps/PeepFeedCell';
import { PeepPlanCellWide } from '../plans/PeepPlanCellWide';
import { PlanCellWide } from '../plans/PlanCellWide';
import { findCell, type AllRecordCells } from './recordCells';

const ConvoCell = lazyComponent(() => import('../convos/ConvoCell').then(file => file.ConvoCell));
const PlaceCellWide = lazyComponent(() => import('../plans/PlaceCellWide').then(file => file.PlaceCellWide));
const CrewCellDiscover = lazyComponent(() =>
  import('../convos/CrewCellDiscover').then(file => file.CrewCellDiscover),
);
const PeepBlockCell = lazyComponent(() => import('../peeps/PeepBlockCell').then(file => file.PeepBlockCell));
const ContactCell = lazyComponent(() => import('../contacts/ContactCell').then(file => file.ContactCell));
const FriendRequestCell = lazyComponent(() =>
  import('../peeps/FriendRequestCell').then(file => file.FriendRequestCell),
);
const CrushCell = lazyComponent(() => import('../peeps/CrushCell').then(file => file.CrushCell));
const LookCell = lazyComponent(() => import('../peeps/LookCell').then(file => file.LookCell));
const PeepConvoFeedCell = lazyComponent(() =>
  import('../plans/PeepConvoFeedCell').then(file => file.PeepConvoFeedCell),
);
const PlanResponseCell = lazyComponent(() =>
  import('../plans/PlanResponseCell').then(file => file.PlanResponseCell),
);
const PulseResponseCell = lazyComponent(() =>
  import('../peeps/PulseResponseCell').then(file => file.PulseResponseCell),
);

const SpaceCellWide = lazyComponent(() => import('../spaces/SpaceCellWide').then(file => file.SpaceCellWide));

/**
 * The row that draws a record in any list. Import what the first screens show; give the rest to `lazyComponent`.
 */
const feedCells: AllRecordCells = {
  Album: album => <AlbumCell album={album} style={styles.album} />,
  Bubble: ({ pk }) => <BubbleCellWide bubbleId={pk} />,
  Crush: ({ pk }) => <CrushCell crushId={pk} />,
  FeedSection: section => <FeedSectionCell feedSection={section} />,
  ForumThread: ({ pk }) => <ForumThreadCell forumThreadPk={pk} />,
  FriendRequest: request => <FriendRequestCell friendRequest={request} />,
  Gathering: ({ pk, is_crew: isCrew }) =>
    isCrew ? <CrewCellDiscover gatheringPk={pk} /> : <GatheringCellWide gatheringPk={pk} />,
  Huddle: ({ pk }) => <HuddleCellWide huddleId={pk} />,
  Look: look => <LookCell look={look} />,
  Match: ({ pk }) => <ConvoCell convoPk={pk} />,
  Notification: notification => <NotificationCell notification={notification} />,
  Peep: ({ pk }) => <PeepFeedCell peepId={pk} />,
  PeepBlock: ({ pk }) => <PeepBlockCell peepBlockId={pk} />,
  PeepBubble: peepBubble => <PeepBubbleFeedCell peepBubble={peepBubble} />,
  PeepContact: contact => <ContactCell peepContact={contact} />,
  PeepConvo: peepConvo => <PeepConvoFeedCell peepConvo={peepConvo} />,
  PeepPlan: peepPlan => <PeepPlanCellWide peepPlan={peepPlan} />,
  Place: ({ pk }) => <PlaceCellWide placeId={pk} />,
  Plan: ({ pk }) => <PlanCellWide planId={pk} style={styles.plan} />,
  PlanResponse: response => <PlanResponseCell planResponse={response} />,
  PulseResponse: response => <PulseResponseCell pulseResponse={response} />,
  Space: space => <SpaceCellWide space={space} />,
};

/** Any item of any list. */
export const FeedCell = memo(function FeedCell({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const record = useSelectFeedItem(feedItemKey);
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
  return draw(undefined);
});

const styles = StyleSheet.create({
  // Two stand side by side.
  album: { width: WINDOW_WIDTH / 2 - 2, height: WINDOW_WIDTH / 2 - 2, margin: 1 },
  plan: { marginHorizontal: 8, marginVertical: 1 },
});
