import { KeyboardAvoidingView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo } from '../../api/endpoints/chat';
import { OkoIconButton, XButton } from '../../Components/Buttons/OkoIconButton';
import { ChatButton } from '../../Components/convos/ChatButton';
import { HuddleIcon } from '../../Components/convos/HuddleIcon';
import { RemovedNote } from '../../Components/convos/RemovedNote';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { countString } from '../../foundation/wording';
import { useSelectHuddleOrGathering } from '../../hooks/lookups';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useJoinHuddle } from '../../hooks/useJoinHuddle';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { openHuddleDataShare } from '../../navigation/sharing';
import { popRoute } from '../../state/navigationActions';
import type { Convo } from '../../state/records';
import type { HuddleForm } from '../../state/requestConfs';
import { JoinReqInput, type JoinInput } from './JoinReqInput';
import { useCreateHuddle } from './useCreateHuddle';

const formOf = (huddle?: Convo | null): HuddleForm => ({
  name: huddle?.name ?? '',
  description: huddle?.description ?? '',
  isPrivate: !!huddle?.private,
  joinReqType: huddle?.join_req_type ?? 'NONE',
  joinReqText: huddle?.join_req_text ?? '',
  bubbleIds: [],
});

/** What others will see of a group chat that is about to be created. */
const PreviewHint = ({ joinReqType }: Pick<HuddleForm, 'joinReqType'>) => (
  <View style={styles.hint}>
    <Text style={styles.hintText}>
      The above card is what other people will see before joining your group chat. To create the group chat,{' '}
      {joinReqType === 'PHOTO' ? 'choose a photo' : 'answer your question'}
      {' and press the "Join Group Chat" button!'}
    </Text>
  </View>
);

/** Tells what a group chat is about, and lets people in. */
export default function HuddleModal({ route: { params } }: ScreenProps<'huddleModal'>) {
  const dispatch = useDispatch();
  const convoPk = 'convoPk' in params ? params.convoPk : null;
  const huddle = useSelectHuddleOrGathering(convoPk);
  useRecordFetch(fetchSingleConvo, convoPk ? { convoPk, markSeen: false, verbose: true } : null);
  const closeCard = useCloseScreen();
  const [create, isCreating] = useCreateHuddle('convoPk' in params ? undefined : params.editorKey, closeCard);
  const [askToJoin, isJoining] = useJoinHuddle();

  const form = 'convoPk' in params ? formOf(huddle) : params;
  const { name, description, joinReqType, joinReqText } = form;
  const tags = huddle?.huddle_bubbles?.map(({ bubble }) => `@${bubble.display_name}`).join(' ');

  const share = () => {
    if (convoPk) void openHuddleDataShare(convoPk, name, description);
  };
  const join = ({ text, imageUrl }: JoinInput) => {
    if ('convoPk' in params) return askToJoin({ convoPk: params.convoPk, text, imageUrl });
    const saving = create({ ...form, joinReqInputText: text ?? '', joinReqInputImage: imageUrl ?? '' });
    void params.keepUntilSaved(saving);
    return saving;
  };

  return (
    <KeyboardAvoidingView behavior="padding" pointerEvents="box-none" style={styles.screen}>
      <ModalCard
        aria-label={name || 'Group chat'}
        width="90%"
        style={styles.card}
        contentStyle={styles.content}
      >
        <View style={[styles.top, !!huddle && styles.besideIcon]}>
          <XButton color={palette.icon} onPress={() => dispatch(popRoute())} />
          <OkoIconButton icon="share" label="Share group chat" onPress={share} />
        </View>
        {huddle && <HuddleIcon huddle={huddle} size={50} style={styles.icon} />}
        <Text role="heading" style={styles.name}>
          {name}
        </Text>
        {!!tags && (
          <Text numberOfLines={2} style={styles.detail}>
            {tags}
          </Text>
        )}
        {!!huddle?.num_peeps && <Text style={styles.detail}>{countString(huddle.num_peeps, 'member')}</Text>}
        {!!description && <ExpandableText text={description} />}
        {huddle?.access_level === 'REMOVED' ? (
          <RemovedNote />
        ) : huddle?.is_member ? (
          <ChatButton convoPk={huddle.pk} />
        ) : (
          <JoinReqInput
            convoPk={convoPk}
            joinReqType={joinReqType}
            joinReqText={joinReqText}
            joinHuddle={join}
            isLoading={isJoining || isCreating}
            style={styles.join}
          />
        )}
      </ModalCard>
      {!convoPk && <PreviewHint joinReqType={joinReqType} />}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
  card: { flexShrink: 1, marginVertical: 16 },
  content: { padding: 16, gap: 8 },
  top: { flexDirection: 'row', justifyContent: 'space-between', margin: -8 },
  besideIcon: { marginBottom: -24 },
  icon: { alignSelf: 'center' },
  name: { color: palette.text, fontSize: 18, fontWeight: '500', textAlign: 'center' },
  detail: { ...type.detail, textAlign: 'center' },
  join: { marginTop: 8 },
  hint: { width: '90%', padding: 16, borderRadius: 16, backgroundColor: palette.surface },
  hintText: type.body,
});
