/*
 * Shows a group's name, bubbles and description above a searchable list of its members. The
 * members come in pages from a search feed, and the list leaves out those who aren't active in the
 * store. Name and description are part of the list's header and make way while the user searches;
 * the search text itself lives in the feed, and only the search mode is kept here.
 */
import { memo, useEffect, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';

import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { LINE_BELOW, NAVBAR_HEIGHT } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectHuddleOrGathering } from '../../hooks/lookups';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { useTSelector } from '../../hooks/useTSelector';
import { useIsKeyboardOpen } from '../../platform/keyboard';
import type { Pk } from '../../state/records';
import { HuddleMemberCellSmall } from './HuddleMemberCellSmall';

/**
 * Inactive members remain in the feed's items and are drawn as nothing, which is why the emptiness
 * has to be worked out separately.
 */
const ActiveMember = feedCellWith({
  PeepConvo: peepConvo => (peepConvo.active ? <HuddleMemberCellSmall peepConvo={peepConvo} /> : null),
});

/** What a group is about, and everybody who is in it. */
export const HuddleMemberCard = memo(function HuddleMemberCard({ convoPk }: { convoPk: Pk }) {
  const huddle = useSelectHuddleOrGathering(convoPk);
  const members = useSearchFeed(`/convos/${convoPk}/peep_convos`, { limit: 15 });
  // Three loaded members who are all inactive count as empty, although the feed has items. Without
  // items this is true as well, since every() holds for an empty array.
  const isEmpty = useTSelector(({ entities }) =>
    members.items.every(({ id }) => !entities.peepConvos.get(id as Pk)?.active),
  );
  const [isSearching, setIsSearching] = useState(false);
  const isTyping = useIsKeyboardOpen();
  // Ends the search mode once the keyboard is closed and the text is empty; with a text left, the
  // top stays hidden. Setting state during render is allowed for a component's own state, and the
  // check of isSearching stops it from repeating.
  if (isSearching && !isTyping && !members.searchText) setIsSearching(false);
  // Closes a keyboard that was left open elsewhere, once, when the card mounts.
  useEffect(() => Keyboard.dismiss(), []);
  // The return has to follow all hooks, so the member feed is set up even while the group isn't
  // known.
  if (!huddle) return null;
  const { name, description, huddle_bubbles: bubbles } = huddle;
  return (
    <View style={styles.card}>
      <SearchList
        feed={members}
        isEmpty={isEmpty}
        news={huddle.num_peeps}
        // On small phones this is higher than the card, and a finger on it has to move the list.
        ListHeaderComponent={
          <>
            {!isSearching && (
              <View style={styles.top}>
                <Text style={styles.name}>{name}</Text>
                {!!bubbles?.length && (
                  <Text numberOfLines={2} style={styles.bubbles}>
                    {bubbles.map(({ bubble }) => `@${bubble.display_name}  `).join('')}
                  </Text>
                )}
                {!!description && <ExpandableText text={description} />}
              </View>
            )}
            <VXSearchBar
              searchText={members.searchText}
              setSearchText={text => {
                // The field stays in sight while it is written in, and the found have room.
                setIsSearching(true);
                // The text goes straight to the feed, which holds the one copy that the field and
                // the check above read.
                members.setSearchText(text);
              }}
              placeholderText="Search members"
              style={styles.search}
            />
          </>
        }
        CellComponent={ActiveMember}
        backgroundColor={palette.surface}
      />
    </View>
  );
});

/**
 * The card clips its content so that the list keeps within the rounded corners, and the bottom
 * margin leaves room as high as the navbar.
 */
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
  search: { marginHorizontal: 12, marginVertical: 6, backgroundColor: palette.surfaceAlt },
});
