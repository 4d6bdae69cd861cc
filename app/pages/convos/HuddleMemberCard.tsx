import { memo, useEffect, useMemo, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';

import { ExpandableText } from '../../Components/texts/ExpandableText';
import { FeedCell } from '../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { NAVBAR_HEIGHT } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useSelectFeedItem, useSelectHuddleOrGathering } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { FeedItemKey, PeepConvo, Pk } from '../../state/records';
import { HuddleMemberCellSmall } from './HuddleMemberCellSmall';

const PAGE_SIZE = 15;

const ActiveMember = memo(function ActiveMember({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const record = useSelectFeedItem(feedItemKey);
  if (!record || !('_model_type' in record) || record._model_type !== 'PeepConvo')
    return <FeedCell feedItemKey={feedItemKey} />;
  return record.active ? <HuddleMemberCellSmall peepConvo={record as PeepConvo} /> : null;
});

/** What a group is about, and everybody who is in it. */
export const HuddleMemberCard = memo(function HuddleMemberCard({ convoPk }: { convoPk: Pk }) {
  const huddle = useSelectHuddleOrGathering(convoPk);
  const [searchText, setSearchText] = useState('');
  const query = useMemo(() => ({ limit: PAGE_SIZE, q: searchText || undefined }), [searchText]);
  const feed = useFeedFetch(`/convos/${convoPk}/peep_convos`, query);
  useEffect(() => Keyboard.dismiss(), []);
  if (!huddle) return null;
  const { name, description, huddle_bubbles: bubbles } = huddle;
  return (
    // Only a touch beside the card reaches what closes it.
    <View style={styles.card} onStartShouldSetResponder={() => true}>
      <View style={styles.top}>
        <Text style={styles.name}>{name}</Text>
        {!!bubbles?.length && (
          <Text numberOfLines={2} style={styles.bubbles}>
            {bubbles.map(({ bubble }) => `@${bubble.display_name}  `).join('')}
          </Text>
        )}
        {!!description && <ExpandableText text={description} />}
      </View>
      <FeedOkoList
        {...feedListProps(feed)}
        CellComponent={ActiveMember}
        ListHeaderComponent={
          <VXSearchBar
            searchText={searchText}
            setSearchText={setSearchText}
            placeholderText="Search members"
            style={styles.search}
          />
        }
        estimatedItemSize={62}
        backgroundColor={palette.surface}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    flex: 1,
    width: '100%',
    marginBottom: NAVBAR_HEIGHT,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.surface,
  },
  top: {
    gap: 4,
    padding: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: palette.divider,
  },
  name: { color: palette.text, fontSize: 20 },
  bubbles: { color: palette.textMedium, fontSize: 14 },
  search: { margin: 8, backgroundColor: palette.surfaceAlt },
});
