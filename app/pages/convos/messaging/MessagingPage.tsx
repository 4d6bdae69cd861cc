/*
 * Puts one conversation on the screen: it selects the record from the store by the route's
 * convoPk, asks the server for it as well, and hands both to RecordPage. The bar above is picked
 * by the record's model type and by whether the conversation is over; a match that still goes on
 * also gets a banner about notifications. The flag for the member card lives in the page, because
 * the huddle's title toggles it while the back button and a press on the backdrop clear it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { fetchSingleConvo } from '../../../api/endpoints/chat';
import { GivesWay } from '../../../Components/frame/GivesWay';
import { Navbar, PlaceholderNavbar } from '../../../Components/frame/Navbar';
import { RecordPage } from '../../../Components/frame/RecordPage';
import { MessageList } from '../../../Components/messages/MessageList';
import { Banner } from '../../../Components/overlays/Banner';
import { OutsidePress } from '../../../Components/overlays/OutsidePress';
import { log } from '../../../foundation/log';
import { commonStyles } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { useSelectPeep } from '../../../hooks/lookups';
import { useEnableNotifications, useRefreshNotificationPermissions } from '../../../hooks/prompts';
import { useBackButton } from '../../../hooks/useBackButton';
import { useRecordFetch } from '../../../hooks/useRecordFetch';
import { useTSelector } from '../../../hooks/useTSelector';
import type { ScreenProps } from '../../../navigation/screenProps';
import type { Convo, Pk } from '../../../state/records';
import { isOver as hasEnded, isSameTalk, selectConvo } from '../../../state/selectors/chat';
import { HuddleMemberCard } from '../HuddleMemberCard';
import { CrewTitle } from './CrewTitle';
import { GatheringTitle } from './GatheringTitle';
import { HuddleTitle } from './HuddleTitle';
import { MatchTitle } from './MatchTitle';

/** Tells who misses the answer for want of notifications. */
function NotificationBanner({ peepId }: { peepId?: Pk | null }) {
  const isEnabled = useTSelector(state => state.user.notificationsEnabled);
  const firstName = useSelectPeep(peepId)?.first_name;
  const enable = useEnableNotifications();
  // The sentence needs a name, so the banner also stays away until the person is found.
  if (isEnabled || !firstName) return null;
  return (
    <Banner
      text={`Enable notifications to know when ${firstName} responds. \n Tap to go to settings`}
      onPress={enable}
      style={styles.banner}
    />
  );
}

interface TitleProps {
  /**
   * Undefined as long as the store has no such conversation.
   */
  convo?: Convo;
  isOver: boolean;
  /**
   * Of the titles only HuddleTitle takes this flag and the toggle below; the others are drawn
   * without them.
   */
  areMembersShown: boolean;
  onToggleMembers: () => void;
}

/**
 * Chooses the bar in two steps. A conversation that is over gets a plain bar with its name, unless
 * it is a match, which keeps its own title. Otherwise the model type decides, and a Gathering is
 * split once more by is_crew. The order matters: a crew that is over stops at the first step and
 * does not reach CrewTitle.
 */
function ChatTitle({ convo, isOver, areMembersShown, onToggleMembers }: TitleProps) {
  // Whoever is out of a group has nothing to leave or to show there.
  if (isOver && convo?._model_type !== 'Match') return <Navbar title={convo?.name ?? ''} />;
  switch (convo?._model_type) {
    case 'Match':
      return <MatchTitle convoId={convo.pk} />;
    case 'Huddle':
      return <HuddleTitle convoId={convo.pk} onTitlePress={onToggleMembers} highlighted={areMembersShown} />;
    case 'Gathering':
      return convo.is_crew ? <CrewTitle convoPk={convo.pk} /> : <GatheringTitle gatheringPk={convo.pk} />;
    default:
      // A missing record is normal while it loads and passes silently; only a record whose type
      // has no case above is logged. Both end in the placeholder.
      if (convo) log(`ModelType unsupported: ${String(convo._model_type)}`, true);
      return <PlaceholderNavbar />;
  }
}

/** A conversation on a screen of its own. */
export default function MessagingPage({ route }: ScreenProps<'messaging'>) {
  const { convoPk } = route.params;
  // isSameTalk compares the old selection with the new one, so a change in the store that it
  // counts as the same talk gives this selector no reason to render the page again.
  const convo = useTSelector(state => selectConvo(state, { convoPk }), isSameTalk);
  const fetch = useRecordFetch(fetchSingleConvo, { convoPk, markSeen: true, verbose: true });
  const [areMembersShown, setAreMembersShown] = useState(false);
  // A member's page may lie over them.
  useBackButton(areMembersShown, () => setAreMembersShown(false));

  useRefreshNotificationPermissions();

  // RecordPage gets this same element twice, as its outlines and as the result of its child
  // function. While the fetch has no answer the list learns so from isConvoOnItsWay. The member
  // card comes after the list and fills the same area, so it lies on top without moving the
  // messages.
  const chat = (
    <View style={commonStyles.flex}>
      <MessageList isPage convoPk={convoPk} isConvoOnItsWay={!fetch.isAnswered} />
      {areMembersShown && (
        <View style={[StyleSheet.absoluteFill, styles.members]}>
          <OutsidePress onPress={() => setAreMembersShown(false)} color={palette.backdrop} />
          <HuddleMemberCard convoPk={convoPk} />
        </View>
      )}
    </View>
  );
  // Worked out once for RecordPage, the title and the banner, so that all three agree on whether
  // the talk goes on.
  const isOver = hasEnded(convo);
  return (
    <RecordPage
      record={convo}
      isOver={isOver}
      fetch={fetch}
      navbar={
        <>
          <ChatTitle
            convo={convo}
            isOver={isOver}
            areMembersShown={areMembersShown}
            onToggleMembers={() => setAreMembersShown(!areMembersShown)}
          />
          {!isOver && convo?._model_type === 'Match' && (
            <GivesWay>
              <NotificationBanner peepId={convo.peep} />
            </GivesWay>
          )}
        </>
      }
      // What is being sent shows there already.
      outlines={chat}
    >
      {() => chat}
    </RecordPage>
  );
}

const styles = StyleSheet.create({
  banner: { marginHorizontal: 8 },
  members: { paddingHorizontal: 16, paddingBottom: 16 },
});
