/*
 * Shows one plan in one of two forms. A plan with a huddle_primary gets the event page with
 * header, members and tabs; one without gets the live page, where the chat is the existing match
 * with its creator. PlanDetail fetches the plan and, once that gives a chat id, the chat, and it
 * asks again when membership changes. On focus it also moves the sheet and the map to suit the
 * plan, while both kinds of page use useAboveSheetEdge to let the chat follow the sheet.
 */
import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';
import { Dimensions, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo } from '../../api/endpoints/chat';
import { fetchPlan } from '../../api/endpoints/plans';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { GivesWay, ROOMY_HEIGHT } from '../../Components/frame/GivesWay';
import { RecordPage } from '../../Components/frame/RecordPage';
import { Outlines } from '../../Components/lists/Outlines';
import { MessageList } from '../../Components/messages/MessageList';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { FaceRow } from '../../Components/peeps/FaceRow';
import { BottomSheetAnimValueContext, MapRefContext } from '../../foundation/contexts';
import { LINE_BELOW, commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { useRecordLook } from '../../hooks/activity';
import {
  useSelectHuddle,
  useSelectHuddlePreviewMembers,
  useSelectPeep,
  useSelectPlan,
} from '../../hooks/lookups';
import { belowSheetEdge, useSheetSnap, useZoomToLocationOnFocus } from '../../hooks/mapSheet';
import { useUpdateEffect } from '../../hooks/renders';
import { useWasRemoved } from '../../hooks/useJoinPlan';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { getTopRouteName, navigate, navigateMerging } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';
import type { Convo, Pk, Plan } from '../../state/records';
import { getMatchId } from '../../state/relations';
import { selectConvoIsMember } from '../../state/selectors/chat';
import { LivePlanDetailHeader } from './LivePlanDetailHeader';
import { PlanDetailHeader } from './PlanDetailHeader';
import { canLookInside, PlanDetailOverlay } from './PlanDetailOverlay';
import { PlanDetailTabs } from './PlanDetailTabs';

/** Keeps the bottom edge of the chat on screen at every height of the map's sheet. */
function useAboveSheetEdge() {
  const sheetTop = useContext(BottomSheetAnimValueContext);
  // With true the hook returns nothing outside a bottom sheet instead of throwing, hence the
  // optional chaining on its result.
  const detents = useBottomSheetInternal(true)?.animatedDetentsState;
  // Read inside the animated style, the sheet's position moves the chat without a React render. If
  // belowSheetEdge gives 120, the chat shifts up by 120.
  const move = useAnimatedStyle(() => ({ transform: [{ translateY: -belowSheetEdge(sheetTop?.get()) }] }));
  // On smaller phones the open sheet begins higher, and the message field would end behind the tabs.
  const room = useAnimatedStyle(() => {
    // While the sheet's position is zero or missing, 0 stands in for the highest detent. Only a
    // negative result of belowSheetEdge makes a margin: -30 becomes 30 at the bottom, while 40
    // becomes 0.
    const openTop = sheetTop?.get() ? detents?.get().highestDetentPosition : 0;
    return { marginBottom: Math.max(0, -belowSheetEdge(openTop)) };
  });
  return [commonStyles.flex, room, move];
}

/** Shows the plan among the map's markers, even when the map's own search has not brought it. */
function useMarker(planId?: Pk) {
  const map = useContext(MapRefContext);
  useFocusEffect(
    useCallback(() => {
      // Waits for an id, and runs again on each focus. The callback has to keep its identity
      // between renders, as useFocusEffect runs again for every new function.
      if (planId) map?.current?.insertItem({ schema: 'plans', id: planId });
    }, [map, planId]),
  );
}

/**
 * Without a huddle both counts are undefined and their texts are left out. The two groups can be
 * pressed by anybody who was not removed, but someone who has not joined gets the explanation
 * instead of the people.
 */
function MemberRow({ plan, huddle }: { plan: Plan; huddle: Convo | null }) {
  const dispatch = useDispatch();
  const members = useSelectHuddlePreviewMembers(huddle?.peep_convos, 3);
  const faces = members.map(({ pcId, url }) => ({ pk: pcId, photo: { image_thumb_url: url } }));
  const { num_peeps: numPeeps, num_friends: numFriends } = huddle ?? {};
  const isNarrow = useWindowDimensions().width < 300;
  const wasRemoved = useWasRemoved(plan);

  const explainJoining = () =>
    navigate('tutorialModal', {
      title: 'You must join to see this',
      text: `Join ${plan.name ?? ''} to see the Group Chat, who's going, and add the event to your plan.\n\nYou can also Hey people going! If they also Hey you, a chat will open, otherwise they won't know that you Heyed them.`,
    });
  const openMembers = () => {
    if (plan.is_member) dispatch(openUrl({ url: `zephora://huddles/${plan.huddle_primary}/members` }));
    else explainJoining();
  };
  // Three cases: whoever has not joined gets the explanation, a member is led to the cards of
  // people, and a member who has those cards open already goes on to the full list.
  const openPeople = () => {
    if (!plan.is_member) explainJoining();
    else if (getTopRouteName() === 'planPotentials') openMembers();
    else navigateMerging('planPotentials', {});
  };

  return (
    <View style={[styles.members, isNarrow && styles.wrapping]}>
      <PressableOpacity disabled={wasRemoved} onPress={openPeople} style={styles.group}>
        <FaceRow faces={faces} size={28} overlap={2} />
        {!!numPeeps && (
          <Text style={type.detail}>
            <Text style={styles.count}>{numPeeps}</Text> Joined
          </Text>
        )}
      </PressableOpacity>
      {!!numFriends && (
        <PressableOpacity disabled={wasRemoved} onPress={openMembers} style={styles.group}>
          <Text style={type.detail}>
            <Text style={[styles.count, styles.friends]}>{numFriends}</Text>{' '}
            {nounString('Friend', numFriends)}
          </Text>
        </PressableOpacity>
      )}
      <DiruvaButton
        huddle={huddle}
        compact
        extraContent=" Heyed you"
        style={styles.heys}
        textStyle={styles.heysText}
      />
    </View>
  );
}

/** Somebody is somewhere now: the way to them is the chat that one has already. */
function LivePlan({ plan }: { plan: Plan }) {
  // No match with the creator means no chat, and the page is then its header alone.
  const matchId = getMatchId(useSelectPeep(plan.creator));
  const showWholeSheet = useSheetSnap('94%');
  const chatStyle = useAboveSheetEdge();
  return (
    <>
      <LivePlanDetailHeader plan={plan} style={styles.above} />
      {!!matchId && (
        <Animated.View style={chatStyle}>
          <MessageList convoPk={matchId} onFocusInput={showWholeSheet} />
        </Animated.View>
      )}
    </>
  );
}

function EventPlan({ plan, isChatOnItsWay }: { plan: Plan; isChatOnItsWay: boolean }) {
  const huddle = useSelectHuddle(plan.huddle_primary);
  const chatStyle = useAboveSheetEdge();
  // The tabs are rendered even when covered, with the overlay after them in the same view. Both
  // need the huddle, and until it is there outlines fill the space.
  const isCovered = !!huddle && !canLookInside(plan, huddle);
  return (
    <>
      <View style={styles.above}>
        <PlanDetailHeader plan={plan} />
        <GivesWay>
          <MemberRow plan={plan} huddle={huddle} />
        </GivesWay>
      </View>
      <Animated.View style={chatStyle}>
        {huddle && <PlanDetailTabs planId={plan.pk} huddleId={huddle.pk} isChatOnItsWay={isChatOnItsWay} />}
        {isCovered && <PlanDetailOverlay plan={plan} huddle={huddle} />}
        {!huddle && <Outlines of="rows" />}
      </Animated.View>
    </>
  );
}

/** One event with its chat and people, or where somebody is right now. */
export default function PlanDetail({ route }: ScreenProps<'planDetail'>) {
  const { planId } = route.params;
  const plan = useSelectPlan(planId);
  const huddleId = plan?.huddle_primary;
  const fetch = useRecordFetch(fetchPlan, { planId });
  // The id comes from the plan, so the first render may have none, and then null goes in place of
  // the arguments.
  const chat = useRecordFetch(
    fetchSingleConvo,
    huddleId ? { convoPk: huddleId, markSeen: false, verbose: true } : null,
  );
  // True only for a definite false, so a plan still loading does not count. Joining turns it from
  // true to false, and that change is what fetches the chat again; for a member it is false from
  // the start and nothing is repeated.
  const isOutside = plan?.is_member === false;
  useUpdateEffect(() => {
    // Whoever has joined may read what was written before.
    if (!isOutside) chat.tryAgain();
  }, [isOutside]);
  // When this turns false the plan is fetched anew, and if it comes back with active false,
  // RecordPage is told that it is over.
  const isInChat = useTSelector(state => selectConvoIsMember(state, { convoPk: huddleId }));
  useUpdateEffect(() => {
    // The chat of an event that is called off ends with it.
    if (!isInChat) fetch.tryAgain();
  }, [isInChat]);
  useRecordLook({ object_id: planId, content_type: 'Plan' });
  useZoomToLocationOnFocus(plan?.location_point, { zoomAsMin: true });
  // Events open higher than live plans. While the plan is unknown huddleId is missing too, so 37%
  // applies until it arrives.
  const showPart = useSheetSnap(huddleId ? '64%' : '37%');
  const showWhole = useSheetSnap('94%');
  const hasChat = !!huddleId && !!plan?.is_member;
  // Joining changes hasChat and so runs this again without a new focus: on a phone lower than
  // ROOMY_HEIGHT the sheet then goes from 64% to 94%.
  useFocusEffect(
    useCallback(() => {
      // The cards of people need the whole sheet, and have it by now.
      if (getTopRouteName() === 'planPotentials') return;
      // On small phones the head alone fills the part. An open keyboard makes no phone small, so this looks just once.
      if (hasChat && Dimensions.get('window').height < ROOMY_HEIGHT) showWhole();
      else showPart();
    }, [hasChat, showPart, showWhole]),
  );
  useMarker(plan?.pk);

  // The record decides between the two pages, and the chat counts as on its way until its fetch
  // has an answer.
  return (
    <RecordPage record={plan} isOver={plan?.active === false} fetch={fetch} navbar={null}>
      {found =>
        found.huddle_primary ? (
          <EventPlan plan={found} isChatOnItsWay={!chat.isAnswered} />
        ) : (
          <LivePlan plan={found} />
        )
      }
    </RecordPage>
  );
}

const styles = StyleSheet.create({
  // The chat slides under it when the map's sheet is low.
  above: { zIndex: 1, backgroundColor: palette.background },
  members: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
    paddingHorizontal: 12,
    paddingVertical: 4,
    ...LINE_BELOW,
  },
  wrapping: { flexWrap: 'wrap' },
  group: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  count: { color: palette.text, fontWeight: '700' },
  friends: { color: palette.friend },
  // Takes two lines on narrow screens.
  heys: { flexShrink: 1, paddingHorizontal: 8, paddingVertical: 4 },
  heysText: { fontSize: 14, lineHeight: 18 },
});
