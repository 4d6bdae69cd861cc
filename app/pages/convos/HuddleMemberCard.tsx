import { memo, useEffect } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';

import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { LongTextScroll } from '../../Components/texts/LongTextScroll';
import { LINE_BELOW, NAVBAR_HEIGHT } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectHuddleOrGathering } from '../../hooks/lookups';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { useTSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import { HuddleMemberCellSmall } from './HuddleMemberCellSmall';

const ActiveMember = feedCellWith({
  PeepConvo: peepConvo => (peepConvo.active ? <HuddleMemberCellSmall peepConvo={peepConvo} /> : null),
});

/** With a name and a description of two lines. */
const TOP_HEIGHT = 100;

/** What a group is about, and everybody who is in it. */
export const HuddleMemberCard = memo(function HuddleMemberCard({ convoPk }: { convoPk: Pk }) {
  const huddle = useSelectHuddleOrGathering(convoPk);
  const members = useSearchFeed(`/convos/${convoPk}/peep_convos`, { limit: 15 });
  const isEmpty = useTSelector(({ entities }) =>
    members.items.every(({ id }) => !entities.peepConvos.get(id as Pk)?.active),
  );
  useEffect(() => Keyboard.dismiss(), []);
  if (!huddle) return null;
  const { name, description, huddle_bubbles: bubbles } = huddle;
  return (
    <View style={styles.card}>
      <SearchList
        feed={members}
        isEmpty={isEmpty}
        news={huddle.num_peeps}
        placeholder="Search members"
        // On small phones, and above a long description, the members would have no room.
        top={
          <View style={styles.top}>
            <Text style={styles.name}>{name}</Text>
            {!!bubbles?.length && (
              <Text numberOfLines={2} style={styles.bubbles}>
                {bubbles.map(({ bubble }) => `@${bubble.display_name}  `).join('')}
              </Text>
            )}
            {!!description && <ExpandableText text={description} Frame={LongTextScroll} />}
          </View>
        }
        topHeight={TOP_HEIGHT}
        headerSnap={false}
        CellComponent={ActiveMember}
        backgroundColor={palette.surface}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    flex: 1,
    marginBottom: NAVBAR_HEIGHT,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.surface,
  },
  top: {
    gap: 4,
    padding: 12,
    ...LINE_BELOW,
  },
  name: type.heading,
  bubbles: type.detail,
});
