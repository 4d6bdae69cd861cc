/*
 * Draws the card of a group chat in one of two modes, picked from the route's params. Params with
 * a convoPk lead to a card that reads the chat's record, asks the server for it, and ends in a
 * note, a chat button or a join button, depending on where the reader stands. Other params are a
 * form that is not saved yet: the same layout is filled from it, and its join button creates the
 * chat. Both modes hand their bottom part to the shared card as children, so the layout knows
 * nothing of joining or creating.
 */
import type { ReactNode } from 'react';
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
import { popRoute, type NewHuddle } from '../../state/navigationActions';
import type { Convo, Pk } from '../../state/records';
import type { HuddleForm } from '../../state/requestConfs';
import { JoinReqInput, type JoinInput } from './JoinReqInput';
import { useCreateHuddle } from './useCreateHuddle';

/**
 * The name and description are passed apart from the record because the preview has them from its
 * form and passes no record at all. What needs the record, such as icon, tags and member count, is
 * left out then.
 */
interface CardProps {
  /** A chat that is about to be created has no record yet. */
  huddle?: Convo | null;
  name: string;
  description: string;
  share: () => void;
  /** The way in. */
  children: ReactNode;
}

/** Tells what a group chat is about. */
function HuddleCard({ huddle, name, description, share, children }: CardProps) {
  const dispatch = useDispatch();
  const tags = huddle?.huddle_bubbles?.map(({ bubble }) => `@${bubble.display_name}`).join(' ');
  return (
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
      {children}
    </ModalCard>
  );
}

/** Lets people into a group chat. */
function JoinCard({ convoPk }: { convoPk: Pk }) {
  // The record may be missing. The card then has an empty name and description, and the choice
  // below falls through to a join button with the requirement 'NONE'.
  const huddle = useSelectHuddleOrGathering(convoPk);
  // The return value is dropped: the card draws whatever the lookup above finds, so a failed
  // request changes nothing in this component directly.
  useRecordFetch(fetchSingleConvo, { convoPk, markSeen: false, verbose: true });
  const [join, isJoining] = useJoinHuddle();
  const name = huddle?.name ?? '';
  const description = huddle?.description ?? '';
  // Name and description are those of the current render, so empty strings are shared as long as
  // there is no record.
  const share = () => void openHuddleDataShare(convoPk, name, description);
  return (
    <HuddleCard {...{ huddle, name, description, share }}>
      {huddle?.access_level === 'REMOVED' ? (
        <RemovedNote />
      ) : huddle?.is_member ? (
        <ChatButton convoPk={convoPk} />
      ) : (
        <JoinReqInput
          convoPk={convoPk}
          joinReqType={huddle?.join_req_type ?? 'NONE'}
          joinReqText={huddle?.join_req_text ?? ''}
          joinHuddle={input => join({ convoPk, ...input })}
          isLoading={isJoining}
          style={styles.join}
        />
      )}
    </HuddleCard>
  );
}

/** Shows the founder of a group chat what others will see. The founder's own answer creates it. */
function PreviewCard({ editorKey, keepUntilSaved, ...form }: HuddleForm & NewHuddle) {
  // The signature has already taken editorKey and keepUntilSaved out of the params, so what is
  // left in the form is just what may be spread into the request.
  const { name, description, joinReqType, joinReqText } = form;
  // Two screens are to be closed after creating: the editor, found by its key, and this card,
  // closed by the callback in the second argument.
  const [create, isCreating] = useCreateHuddle(editorKey, useCloseScreen());
  // The join button fills at most one of the two fields, and none for 'NONE'. The defaults make up
  // the rest, so the request has both: the answer "Tomato" is sent with that text and an empty
  // image.
  const answer = ({ text = '', imageUrl = '' }: JoinInput) => {
    const saving = create({ ...form, joinReqInputText: text, joinReqInputImage: imageUrl });
    // One promise serves two holders. The editor's keepUntilSaved gets it here, and returning it
    // lets the join button hand it to its own. Calling create a second time instead would send a
    // second request.
    void keepUntilSaved(saving);
    return saving;
  };
  return (
    <>
      <HuddleCard name={name} description={description} share={() => {}}>
        <JoinReqInput
          convoPk={null}
          joinReqType={joinReqType}
          joinReqText={joinReqText}
          joinHuddle={answer}
          isLoading={isCreating}
          style={styles.join}
        />
      </HuddleCard>
      <View style={styles.hint}>
        <Text style={styles.hintText}>
          The above card is what other people will see before joining your group chat. To create the group
          chat, {joinReqType === 'PHOTO' ? 'choose a photo' : 'answer your question'}
          {' and press the "Join Group Chat" button!'}
        </Text>
      </View>
    </>
  );
}

/** The card of a group chat, also of one that is about to be created. */
export default function HuddleModal({ route: { params } }: ScreenProps<'huddleModal'>) {
  // The presence of the key decides, not its value, and TypeScript narrows the params by it, which
  // is what allows the spread into the preview. With "box-none" the wrapper itself takes no
  // touches while its children still do, so presses beside the card reach what lies behind.
  return (
    <KeyboardAvoidingView behavior="padding" pointerEvents="box-none" style={styles.screen}>
      {'convoPk' in params ? <JoinCard convoPk={params.convoPk} /> : <PreviewCard {...params} />}
    </KeyboardAvoidingView>
  );
}

/**
 * The row of buttons has a margin of -8 inside a padding of 16, which leaves 8 to the edge. With
 * an icon the bottom margin becomes -24; the gap of 8 takes back a part, so the icon starts 16
 * above the row's lower edge and stands between the two buttons.
 */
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
