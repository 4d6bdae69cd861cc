/*
 * Maps types of records to the smaller cards that stand inside a section of a feed. The cell at
 * the end takes a key, selects the record and hands the matching entry its look, the size and
 * style that the section wishes for. useHasCards asks the same table whether there is anything to
 * draw, so a type added to or taken from it changes both answers together. Cards that load on
 * demand are exported as a list for preloading.
 */
import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { log, pp } from '../../foundation/log';
import { useSelectFeedItem } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import type { FeedItemKey } from '../../state/records';
import { AlbumCell } from '../albums/AlbumCell';
import { AlbumFtCell } from '../albums/AlbumFtCell';
import { BubbleCellMini } from '../bubbles/BubbleCellMini';
import { BubbleCellSmall } from '../bubbles/BubbleCellSmall';
import { GatheringCellSmall } from '../convos/GatheringCellSmall';
import { HuddleCellSmall } from '../convos/HuddleCellSmall';
import { lazyComponent } from '../frame/lazyComponent';
import { PeepCellSmall } from '../peeps/PeepCellSmall';
import { PlanCellSmall } from '../plans/PlanCellSmall';
import { findCell, type RecordCells } from './recordCells';

const SpaceTeaserCell = lazyComponent(() =>
  import('../spaces/SpaceTeaserCell').then(file => file.SpaceTeaserCell),
);

const PeepContactPreviewCell = lazyComponent(
  () => import('../contacts/PeepContactPreviewCell').then(file => file.PeepContactPreviewCell),
  // The posts below stay where they are when the cards appear.
  () => <View style={styles.contact} />,
);

const PeepConvoFeedCell = lazyComponent(() =>
  import('../plans/PeepConvoFeedCell').then(file => file.PeepConvoFeedCell),
);

/**
 * What a section can tell its cards. Bubble reads isMini and Huddle reads style; the other entries
 * ignore both.
 */
interface Look {
  isMini: boolean;
  style?: StyleProp<ViewStyle>;
}

const CrewCellSmall = lazyComponent(() => import('../convos/CrewCellSmall').then(file => file.CrewCellSmall));

/**
 * feedCells adds these to its own list. A card left out here still loads when it is first drawn,
 * but preloadCells does not fetch it.
 */
export const lazySectionCells = [SpaceTeaserCell, PeepContactPreviewCell, PeepConvoFeedCell, CrewCellSmall];

/** The card that draws a record inside a section of a feed. */
const sectionCells: RecordCells<Look> = {
  Album: album => <AlbumCell album={album} />,
  // The mini card takes the whole record, the small one just the id.
  Bubble: (bubble, { isMini }) =>
    isMini ? <BubbleCellMini bubble={bubble} /> : <BubbleCellSmall bubbleId={bubble.pk} />,
  ForumThread: thread => <AlbumFtCell forumThread={thread} />,
  Gathering: ({ pk, is_crew: isCrew }) =>
    isCrew ? <CrewCellSmall crewId={pk} /> : <GatheringCellSmall gatheringId={pk} />,
  // The style passed in comes last, so it can override the margin below the card.
  Huddle: ({ pk }, { style }) => <HuddleCellSmall huddleId={pk} style={[styles.huddle, style]} />,
  Peep: ({ pk }) => <PeepCellSmall peepId={pk} />,
  // The id is that of the community, not the pk of the membership, which is handed over beside it.
  PeepBubble: peepBubble => <BubbleCellSmall bubbleId={peepBubble.bubble} peepBubble={peepBubble} />,
  PeepConvo: peepConvo => <PeepConvoFeedCell peepConvo={peepConvo} style={styles.peepConvo} />,
  PeepContact: contact => <PeepContactPreviewCell peepContact={contact} />,
  Plan: ({ pk }) => <PlanCellSmall planId={pk} />,
  Space: space => <SpaceTeaserCell space={space} />,
};

/** Whether a section with these items has anything to show. */
export const useHasCards = (items: FeedItemKey[]) =>
  useTSelector(({ entities }) =>
    items.some(({ schema, id }) => {
      // A stored record of a type without a card counts as little as a missing one. The result is
      // a single boolean, and false for an empty list.
      const record = entities[schema]?.get(id);
      return !!record && !!findCell(sectionCells, record);
    }),
  );

interface Props {
  feedSectionItemKey: FeedItemKey;
  isMini?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const FeedSectionItemCellHOC = memo(function FeedSectionItemCellHOC({
  feedSectionItemKey,
  isMini = false,
  style,
}: Props) {
  const record = useSelectFeedItem(feedSectionItemKey);
  if (!record) {
    log(`No item stored in entities with key ${pp(feedSectionItemKey)}`);
    return null;
  }
  // A type without a card gives undefined here and, unlike in FeedCell, no log line.
  return findCell(sectionCells, record)?.({ isMini, style });
});

const styles = StyleSheet.create({
  huddle: { marginBottom: 8 },
  peepConvo: { width: 200 },
  contact: { width: 124, height: 154 },
});
