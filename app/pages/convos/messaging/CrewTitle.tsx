/*
 * Builds the header of a crew's chat from the stored gathering: a bar with back button, name and
 * menu, and below it the members and a row of actions. Owning the crew adds the edit, applications
 * and invite buttons and the strip of recently invited people. That strip fetches its own feed of
 * invitations and resolves each one to a face. Nothing is drawn until the crew is in the store.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { Button } from '../../../Components/Buttons/Button';
import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { ConvoName } from '../../../Components/convos/ConvoName';
import { CrewPeeps } from '../../../Components/convos/CrewPeeps';
import { GivesWay } from '../../../Components/frame/GivesWay';
import { NavBackButton } from '../../../Components/frame/Navbar';
import { CroppedPhoto } from '../../../Components/media/CroppedPhoto';
import { LINE_BELOW } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useRefreshOnReturn } from '../../../hooks/lists';
import { useCurrentPeepPk, useRecord, useSelectGathering, useSelectPeep } from '../../../hooks/lookups';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import { navigate } from '../../../navigation/helpers';
import { openUrl, shareEntity } from '../../../state/navigationActions';
import type { Pk } from '../../../state/records';
import { GatheringApplicationsButton } from './GatheringTitle';
import { HuddleMenu } from './HuddleMenu';

/**
 * Goes from the request to the peep it was sent to and then to that peep's first photo. Any step
 * may be missing, in which case `CroppedPhoto` is given undefined.
 */
function InvitedFace({ requestPk }: { requestPk: Pk }) {
  const peep = useSelectPeep(useRecord('gatheringRequests', requestPk)?.peep_to);
  return <CroppedPhoto photo={peep?.photos?.[0]} style={styles.face} />;
}

/** Whom the founder asked last. */
function CrewTitleInviteWidget({ convoPk }: { convoPk: Pk }) {
  const dispatch = useDispatch();
  // Memoized so that the query object stays the same until `convoPk` changes; a literal in the
  // call would be a new object on each render and look like a new query to anything that compares
  // by identity.
  const query = useMemo(() => ({ limit: 5, gathering_id: convoPk, request_type: 'INVITATION' }), [convoPk]);
  const feed = useFeedFetch('/gathering_requests', query);
  useRefreshOnReturn(feed);
  // Covers both a crew without invitations and the time before the first items arrive, so the
  // strip takes no room in either case. It must come after the hooks.
  if (feed.items.length === 0) return null;
  return (
    <PressableOpacity
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${convoPk}/applications` }))}
      style={styles.invites}
    >
      <View style={styles.faces}>
        {feed.items.map(({ id }) => (
          <InvitedFace key={id} requestPk={id as Pk} />
        ))}
      </View>
      <Text style={type.caption} numberOfLines={1}>
        Recent Invites
      </Text>
    </PressableOpacity>
  );
}

/** Above a crew's chat: who is in it, and for its founder the ways to bring in more. */
export function CrewTitle({ convoPk }: { convoPk: Pk }) {
  const dispatch = useDispatch();
  const { top } = useSafeAreaInsets();
  const crew = useSelectGathering(convoPk);
  // While the crew is missing, its owner is undefined and could equal an undefined current peep.
  // The return below keeps that result from reaching the screen.
  const isOwner = useCurrentPeepPk() === crew?.owner;
  // Stands after all the hooks, whose number and order may not change between renders, and lets
  // the code below use `crew` without `?.`.
  if (!crew) return null;
  return (
    <View style={[styles.head, { paddingTop: top }]}>
      <View style={styles.bar}>
        <NavBackButton />
        <ConvoName convo={crew} style={styles.name} />
        {isOwner && (
          <OkoIconButton
            icon="pencil"
            label="Edit"
            onPress={() => dispatch(openUrl({ url: `zephora://gatherings/${convoPk}/edit` }))}
          />
        )}
        <HuddleMenu huddle={crew} />
      </View>
      <GivesWay>
        <CrewPeeps convoPk={convoPk} showBubble style={styles.people} />
        <View style={styles.actions}>
          {isOwner && <CrewTitleInviteWidget convoPk={convoPk} />}
          <View style={styles.filler} />
          <OkoIconButton
            icon="information"
            label="About this crew"
            onPress={() => navigate('gatheringModal', { gatheringPk: convoPk, showsActions: false })}
          />
          {isOwner && <GatheringApplicationsButton gatheringPk={convoPk} />}
          <OkoIconButton
            icon="share"
            label="Share"
            onPress={() => dispatch(shareEntity({ pk: convoPk, entityType: 'Gathering' }))}
          />
          {isOwner && (
            <Button
              mode="text"
              text="Invite"
              color={palette.crew}
              onPress={() => navigate('crewInviter', { existingCrewPk: convoPk })}
            />
          )}
        </View>
      </GivesWay>
    </View>
  );
}

/**
 * The row of faces is 32 high, just as high as one face, and hides its overflow, so a face that
 * wraps to a second line disappears whole instead of being cut through. `invites` may shrink when
 * space is short, while `filler` takes up what is left and pushes the buttons after it to the far
 * end.
 */
const styles = StyleSheet.create({
  head: {
    backgroundColor: palette.background,
    ...LINE_BELOW,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 54,
    ...LINE_BELOW,
  },
  name: { ...type.title, flex: 1, fontSize: 18 },
  people: { paddingHorizontal: 12, paddingTop: 8 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 12 },
  filler: { flex: 1 },
  invites: { flexShrink: 1 },
  // As many as there is room for.
  faces: { flexDirection: 'row', flexWrap: 'wrap', gap: 2, height: 32, overflow: 'hidden' },
  face: { width: 32, height: 32, borderRadius: 2 },
});
