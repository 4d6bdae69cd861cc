/*
 * Shows a gathering or a crew as a card over another screen. The record comes from the store by
 * its pk and is fetched as well, so a stored one shows while the answer is under way. Both kinds
 * share the head, the host and the members' secret text, while is_crew picks the body between
 * them. The footer depends on how the viewer stands to it: removed, a member, or neither.
 */
import dayjs from 'dayjs';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo } from '../../api/endpoints/chat';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { ChatButton } from '../../Components/convos/ChatButton';
import { CrewPeeps } from '../../Components/convos/CrewPeeps';
import { CrewText } from '../../Components/convos/CrewText';
import { GatheringEmblem } from '../../Components/convos/GatheringIcon';
import { GatheringPlace } from '../../Components/convos/GatheringPlace';
import { HuddleIcon } from '../../Components/convos/HuddleIcon';
import { RemovedNote } from '../../Components/convos/RemovedNote';
import { AwaitedRecord } from '../../Components/lists/AwaitedRecord';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { Icon } from '../../Components/media/Icon';
import { Image } from '../../Components/media/Image';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { NumMemberView } from '../../Components/peeps/NumMemberView';
import { AtPresent } from '../../Components/texts/AtPresent';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { endedAgo, toNaiveDateRangeRepr, toNaiveDateRepr } from '../../foundation/dates';
import { hasStatus } from '../../foundation/errors';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectGathering, useSelectPeep } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { openUrl, shareEntity, type RouteParams } from '../../state/navigationActions';
import type { Convo } from '../../state/records';
import { GatheringActionButton } from './GatheringActionButton';

/**
 * The row at the top of both cards. A gathering has its emblem, but a crew without an icon shows
 * nothing in that spot. Communities are named here only for a gathering, since a crew's card lists
 * them as rows of their own.
 */
function Head({ gathering }: { gathering: Convo }) {
  const dispatch = useDispatch();
  const { pk, name, icon, verified, is_crew: isCrew, huddle_bubbles: bubbles = [] } = gathering;
  return (
    <View style={styles.row}>
      {isCrew ? (
        !!icon && <Image source={{ uri: icon }} style={styles.icon} />
      ) : (
        <GatheringEmblem gathering={gathering} size={40} />
      )}
      <View style={commonStyles.flex}>
        <Text style={[type.heading, isCrew && styles.crewName]}>
          {name} {verified && <Icon name="check-decagram" size={20} color={palette.verified} />}
        </Text>
        {!isCrew && bubbles.length > 0 && (
          <Text style={type.detail}>{bubbles.map(({ bubble }) => `@${bubble.display_name}`).join(' ')}</Text>
        )}
      </View>
      <OkoIconButton
        icon="share"
        label="Share"
        onPress={() => dispatch(shareEntity({ pk, entityType: 'Gathering' }))}
      />
    </View>
  );
}

function Host({ gathering }: { gathering: Convo }) {
  const dispatch = useDispatch();
  // The record holds only the owner's pk. Until that person is in the store the host is left out,
  // and the row around it stays.
  const owner = useSelectPeep(gathering.owner);
  if (!owner) return null;
  return (
    <PressableOpacity
      onPress={() => dispatch(openUrl({ url: `zephora://peeps/${owner.pk}` }))}
      style={styles.host}
    >
      <Text style={[type.detail, styles.shrinks]} numberOfLines={1}>
        {gathering.is_crew ? owner.first_name : `Hosted by ${owner.first_name}`}
      </Text>
      {owner.photos?.[0] && <CroppedPhoto photo={owner.photos[0]} style={styles.face} />}
    </PressableOpacity>
  );
}

/**
 * Takes the present as an argument instead of reading the clock, so AtPresent can supply it and
 * the text can follow the time.
 */
function whenOf({ datetime_start: start, datetime_end: end }: Convo, nowMs: number): string {
  // A gathering without a start is "TBD", even if it has an end.
  if (!start) return 'TBD';
  // A missing end, or one equal to the start, is no span: only weekday, month and day are shown,
  // without an hour. Anything else becomes a range, followed by what endedAgo has to say. The two
  // are compared as strings, so the same moment written in two ways would count as a span.
  return !end || start === end
    ? dayjs(toNaiveDateRepr(start)).format('ddd, MMM Do')
    : toNaiveDateRangeRepr(start, end, nowMs) + endedAgo(end, nowMs);
}

interface SecretProps {
  gathering: Convo;
  label: string;
}

/** What only members are told. */
function Secret({
  gathering: { is_member: isMember, additional_info_for_members: text },
  label,
}: SecretProps) {
  // Both are needed: membership and a text. Somebody who isn't a member sees neither text nor
  // label, even if the record carries the text, and a member sees no label over nothing.
  if (!isMember || !text) return null;
  return (
    <View style={styles.ruled}>
      <Text style={type.caption}>{label}</Text>
      <ExpandableText text={text} />
    </View>
  );
}

function GatheringModalCard({ gathering }: { gathering: Convo }) {
  const dispatch = useDispatch();
  const { pk, description, is_member: isMember } = gathering;
  // Only members get this far: the button is disabled unless is_member holds, and a missing value
  // counts as no. The icon and the number stay visible to others.
  const openMembers = () => dispatch(openUrl({ url: `zephora://huddles/${pk}/members` }));
  return (
    <>
      <Text style={[type.detail, styles.ruled]}>
        <AtPresent>{nowMs => whenOf(gathering, nowMs)}</AtPresent>
      </Text>
      <GatheringPlace gathering={gathering} style={styles.ruled} />
      <View style={[styles.row, styles.ruled]}>
        <PressableOpacity disabled={!isMember} onPress={openMembers} style={styles.members}>
          <HuddleIcon huddle={gathering} size={50} />
          <NumMemberView numMembers={gathering.num_peeps} />
        </PressableOpacity>
        <Host gathering={gathering} />
      </View>
      {!!description && (
        <View style={styles.ruled}>
          <ExpandableText text={description} />
        </View>
      )}
      <Secret gathering={gathering} label="only visible to members" />
    </>
  );
}

/**
 * The body for a crew, which shows neither time nor place. Each community is a row that opens its
 * page, and a crew without a list of them simply has no rows. The members' text stands above the
 * public description here, while a gathering has it last.
 */
function CrewModalCard({ crew }: { crew: Convo }) {
  const dispatch = useDispatch();
  return (
    <>
      <View style={[styles.row, styles.ruled]}>
        <View style={styles.bubbles}>
          {crew.huddle_bubbles?.map(({ bubble }) => (
            <PressableOpacity
              key={bubble.pk}
              onPress={() => dispatch(openUrl({ url: `zephora://bubbles/${bubble.pk}` }))}
              style={styles.bubble}
            >
              {!!bubble.icon_url && (
                <Image source={{ uri: bubble.icon_url }} contentFit="contain" style={styles.bubbleIcon} />
              )}
              <View style={styles.shrinks}>
                <Text numberOfLines={1} style={styles.bubbleName}>
                  {bubble.display_name}
                </Text>
                <CrewText />
              </View>
            </PressableOpacity>
          ))}
        </View>
        <Host gathering={crew} />
      </View>
      <CrewPeeps convoPk={crew.pk} style={styles.crewPeeps} />
      <Secret gathering={crew} label="Info for members only" />
      {!!crew.description && (
        <View style={styles.ruled}>
          <Text style={type.caption}>Public description</Text>
          <ExpandableText text={crew.description} style={styles.crewDescription} />
        </View>
      )}
    </>
  );
}

/** Both of its routes hand over the same. */
interface Props {
  route: { params: RouteParams['gatheringPreview'] };
}

/** A gathering or crew over the screen that led to it, with the way in. */
export default function GatheringModalScreen({ route }: Props) {
  // A route that says nothing of showsActions gets the footer; only one that turns it off shows
  // the card without a way in.
  const { gatheringPk, showsActions = true } = route.params;
  const gathering = useSelectGathering(gatheringPk);
  const fetch = useRecordFetch(fetchSingleConvo, { convoPk: gatheringPk, markSeen: false, verbose: true });
  // A 404 outweighs a stored record, so a gathering that is gone doesn't linger with a working
  // button. Other errors leave the stored card up. With nothing stored, AwaitedRecord is handed
  // the fetch to show how it stands.
  if (!gathering || hasStatus(fetch.error, 404))
    return (
      <ModalCard aria-label="Gathering" hasCloseButton>
        <AwaitedRecord fetch={fetch} />
      </ModalCard>
    );
  // Asked before is_member in the footer, so somebody removed gets the note and not the chat
  // button, even if the record still calls them a member.
  const isRemoved = gathering.access_level === 'REMOVED';
  // The card is named after the gathering for screen readers, with a plain word when the name is
  // empty. Its border follows is_crew, as does the body below.
  return (
    <ModalCard
      aria-label={gathering.name || 'Gathering'}
      width="92%"
      style={gathering.is_crew ? styles.crewCard : styles.card}
      contentStyle={styles.content}
      footer={
        showsActions &&
        (isRemoved ? (
          <RemovedNote />
        ) : gathering.is_member ? (
          <ChatButton convoPk={gathering.pk} />
        ) : (
          <GatheringActionButton gathering={gathering} />
        ))
      }
    >
      <Head gathering={gathering} />
      {gathering.is_crew ? <CrewModalCard crew={gathering} /> : <GatheringModalCard gathering={gathering} />}
    </ModalCard>
  );
}

/**
 * ruled draws its line above a row, so Head, which goes without, starts the card with none. Beside
 * a host, the communities keep at least 55% of the width, and the host's name shrinks to what is
 * left on its single line.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 4, borderWidth: 1, borderColor: palette.divider },
  crewCard: { borderRadius: 8, borderWidth: StyleSheet.hairlineWidth, borderColor: palette.divider },
  content: { gap: 12, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  shrinks: { flexShrink: 1 },
  icon: { width: 40, height: 40 },
  // The name of a host can be long.
  bubbles: { flex: 1, minWidth: '55%' },
  bubble: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  bubbleIcon: { width: 50, height: 24 },
  bubbleName: { fontSize: 14, color: palette.text },
  crewPeeps: { marginTop: 12 },
  crewName: { fontWeight: '500' },
  crewDescription: { fontSize: 15 },
  // Between the rows.
  ruled: { paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: palette.divider },
  members: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  host: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1, minHeight: 44 },
  face: { width: 28, height: 28, borderRadius: 14 },
});
