import dayjs from 'dayjs';
import { Image } from 'expo-image';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo } from '../../api/endpoints/chat';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { CrewPeeps } from '../../Components/convos/CrewPeeps';
import { GatheringActionButton } from '../../Components/convos/GatheringActionButton';
import { GatheringIcon } from '../../Components/convos/GatheringIcon';
import { GatheringPlace } from '../../Components/convos/GatheringPlace';
import { HuddleIcon } from '../../Components/convos/HuddleIcon';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { Icon } from '../../Components/media/Icon';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { NumMemberView } from '../../Components/peeps/NumMemberView';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { toNaiveDateRangeRepr, toNaiveDateRepr } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectGathering, useSelectPeep } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { openUrl, shareEntity, type RouteParams } from '../../state/navigationActions';
import type { Convo } from '../../state/records';

function Head({ gathering }: { gathering: Convo }) {
  const dispatch = useDispatch();
  const { pk, name, icon, verified, is_crew: isCrew, huddle_bubbles: bubbles = [] } = gathering;
  return (
    <View style={styles.row}>
      {isCrew ? (
        !!icon && <Image source={{ uri: icon }} style={styles.icon} />
      ) : (
        <GatheringIcon gathering={gathering} size={40} />
      )}
      <View style={styles.flex}>
        <Text style={type.heading}>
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

function whenOf({ datetime_start: start, datetime_end: end }: Convo): string {
  if (!start) return 'TBD';
  return !end || start === end
    ? dayjs(toNaiveDateRepr(start)).format('ddd, MMM Do')
    : toNaiveDateRangeRepr(start, end);
}

function AboutGathering({ gathering }: { gathering: Convo }) {
  const dispatch = useDispatch();
  const openMembers = () => dispatch(openUrl({ url: `zephora://huddles/${gathering.pk}/members` }));
  return (
    <>
      <Text style={type.detail}>{whenOf(gathering)}</Text>
      <GatheringPlace gathering={gathering} />
      <View style={styles.row}>
        <PressableOpacity disabled={!gathering.is_member} onPress={openMembers} style={styles.members}>
          <HuddleIcon huddle={gathering} size={50} />
          <NumMemberView numMembers={gathering.num_peeps} />
        </PressableOpacity>
        <Host gathering={gathering} />
      </View>
    </>
  );
}

const AboutCrew = ({ crew }: { crew: Convo }) => (
  <>
    <Host gathering={crew} />
    <CrewPeeps convoPk={crew.pk} showBubble />
  </>
);

/** Both of its routes hand over the same. */
interface Props {
  route: { params: RouteParams['gatheringPreview'] };
}

/** A gathering or crew over the screen that led to it, with the way in. */
export default function GatheringModalScreen({ route }: Props) {
  const { gatheringPk, showsActions = true } = route.params;
  const gathering = useSelectGathering(gatheringPk);
  const fetch = useRecordFetch(fetchSingleConvo, { convoPk: gatheringPk, markSeen: false, verbose: true });
  if (!gathering)
    return (
      <ModalCard hasCloseButton>
        {fetch.isAnswered ? <LoadFailure onTryAgain={fetch.tryAgain} /> : <OkoActivityIndicator />}
      </ModalCard>
    );
  const {
    is_crew: isCrew,
    is_member: isMember,
    description,
    additional_info_for_members: secret,
  } = gathering;
  return (
    <ModalCard
      width="92%"
      contentStyle={styles.content}
      footer={showsActions && !isMember && <GatheringActionButton gathering={gathering} />}
    >
      <Head gathering={gathering} />
      {isCrew ? <AboutCrew crew={gathering} /> : <AboutGathering gathering={gathering} />}
      {isMember && !!secret && (
        <View>
          <Text style={type.caption}>{isCrew ? 'Info for members only' : 'only visible to members'}</Text>
          <ExpandableText text={secret} />
        </View>
      )}
      {!!description && (
        <ScrollView>
          {isCrew && <Text style={type.caption}>Public description</Text>}
          <ExpandableText text={description} />
        </ScrollView>
      )}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  flex: { flex: 1 },
  shrinks: { flexShrink: 1 },
  icon: { width: 40, height: 40 },
  members: { flexDirection: 'row', alignItems: 'center', gap: 8, flex: 1 },
  host: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1, minHeight: 44 },
  face: { width: 28, height: 28, borderRadius: 14 },
});
