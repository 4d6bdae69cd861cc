/*
 * Renders a hint for the chosen kind of conversations, followed by the widgets or buttons that
 * suit it. The text comes from a table keyed by filter, while the extras below it are picked by
 * conditions in the JSX. Links in the Markdown and presses on the buttons end the same way: both
 * dispatch openUrl with an in-app address.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Icon } from '../../Components/media/Icon';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { OwnFriendWidget } from '../../Components/peeps/OwnFriendWidget';
import { VXMarkdown } from '../../Components/texts/VXMarkdown';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Bubble } from '../../state/records';
import { selectHasLocalPcrushes } from '../../state/selectors/core';
import type { ConvoFilterKey } from './convoFilters';

/**
 * The bracketed parts are Markdown links; VXMarkdown hands the pressed target to onLinkPress, so a
 * target has to be an address that openUrl can take.
 */
const ABOUT_HEYS = `If you Hey someone and they Hey you back, a chat opens here! You can Hey people from their profiles, the [People Section](zephora://potentials), or in [your Events/Communities](zephora://own_content).

You can also see everyone who Heyed you nearby with Diruva! And remember, Zephora isn't a dating app 😊`;

/**
 * The Record type makes the compiler demand a text for a newly added key. The extras in the
 * component have no such check and must be thought of by hand.
 */
const texts: Record<ConvoFilterKey, string> = {
  ALL: ABOUT_HEYS,
  PEOPLE: ABOUT_HEYS,
  FRIENDS: 'Messages with friends appear here!',
  GROUP_CHAT:
    "Explore Group Chats in the Groups tab of any [Event or Community you're in](zephora://own_content)! You can find [more events in the search tab](zephora://explore/groups)!",
  EVENT_CHAT: 'Find [events around you!](zephora://explore/events)!',
};

function LinkButton({ text, url }: { text: string; url: string }) {
  const dispatch = useDispatch();
  return (
    <PressableButton onPress={() => dispatch(openUrl({ url }))} style={styles.button}>
      <Icon name="account-group" size={32} color={palette.huddle} />
      <Text style={styles.label}>{text}</Text>
    </PressableButton>
  );
}

interface Props {
  convoType: ConvoFilterKey;
  /** The event or community to which the list is narrowed. */
  filterBubble?: Bubble | null;
}

/** Stands at the end of the conversations, and tells how to come by more. */
export function ConvoEmptyView({ convoType, filterBubble }: Props) {
  const dispatch = useDispatch();
  const hasLocalHeys = useTSelector(selectHasLocalPcrushes);
  // These are the two keys that share ABOUT_HEYS, whose text mentions Diruva. The button for it
  // needs hasLocalHeys as well, so under FRIENDS it stays away even if there are local heys.
  const isAboutHeys = convoType === 'ALL' || convoType === 'PEOPLE';
  // Under GROUP_CHAT, a filterBubble with a date_start gives two buttons, its own group chats
  // first and the general search second. Without a date_start, or without a bubble, the general
  // one stands alone.
  return (
    <View style={styles.box}>
      <VXMarkdown markdown={texts[convoType]} onLinkPress={url => dispatch(openUrl({ url }))} />
      {convoType === 'FRIENDS' && <OwnFriendWidget />}
      {isAboutHeys && hasLocalHeys && <DiruvaButton />}
      {convoType === 'GROUP_CHAT' && (
        <>
          {filterBubble?.date_start && (
            <LinkButton
              text={`See all Group Chats in ${filterBubble.display_name}`}
              url={`zephora://bubbles/${filterBubble.pk}?selected_index=2`}
            />
          )}
          <LinkButton text="Explore More Group Chats" url="zephora://explore/groups" />
        </>
      )}
      {convoType === 'EVENT_CHAT' && <LinkButton text="Find events" url="zephora://explore/events" />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 12, padding: 16 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: theme.roundness,
    backgroundColor: palette.surface,
  },
  label: { ...type.body, flexShrink: 1, fontWeight: '500' },
});
