/*
 * Shows the button that joins a group chat and, below it, the question or photo that the chat
 * demands first. The text lives in a record form and the photo in plain state; both feed the
 * checks that unlock the button and choose its hint. A press first obtains consent, then passes
 * the one matching field to the joinHuddle callback. What joining means is up to the caller, which
 * may just as well create the chat.
 */
import { useState } from 'react';
import { useController } from 'react-hook-form';
import { Keyboard, Platform, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { OkoTextInput } from '../../Components/inputs/OkoTextInput';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import type { JoinReqType } from '../../foundation/access';
import { confirm } from '../../foundation/alert';
import { now } from '../../foundation/clock';
import { commonStyles } from '../../foundation/styles';
import { BLACK_PRESSED, palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isBlank } from '../../foundation/visibleText';
import { useRecordForm } from '../../hooks/useRecordForm';
import { useTSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import { didAcceptNsfwHuddle } from '../../state/slices/user';
import { HuddlePhotoPicker, type ChosenPhoto } from './HuddlePhotoPicker';

const LONGEST_ANSWER = 400;

/**
 * The undefined entry does two jobs: without hints the button shows its title alone, and the whole
 * block with prompt and input is left out.
 */
const hints: Record<JoinReqType, { before: string; after: string } | undefined> = {
  PHOTO: {
    before: 'You must choose an initiation photo to join',
    after: 'Your photo will be posted to the group chat',
  },
  QUESTION: {
    before: 'You must answer the question to join',
    after: 'Your answer will be posted to the group chat',
  },
  NONE: undefined,
};

/**
 * At most one field is filled, according to the requirement; for 'NONE' the object is empty.
 */
export interface JoinInput {
  text?: string;
  imageUrl?: string;
}

/** The app shop asks that people agree before they see what others wrote. */
function useConsent() {
  const dispatch = useDispatch();
  // A time of acceptance counts as a yes for good; a missing one or 0 means that the question is
  // still open.
  const hasAccepted = useTSelector(state => !!state.user.lastAcceptNsfwHuddleMs);
  return async () => {
    // Resolves at once, without a dialog, on platforms other than Android or after an earlier yes.
    if (hasAccepted || Platform.OS !== 'android') return true;
    const accepts = await confirm({
      title: 'Possible Sensitive Content',
      text: 'This group chat is user generated and may contain sensitive or objectionable content.',
      confirm: 'Disable safe search',
      cancel: 'Go back',
    });
    // A refusal is not stored, so the next press asks again.
    if (accepts) dispatch(didAcceptNsfwHuddle({ timeMs: now() }));
    return accepts;
  };
}

interface Props {
  /** A chat that is about to be created has none. */
  convoPk: Pk | null;
  joinReqType: JoinReqType;
  /** What the chat asks of a newcomer. */
  joinReqText: string;
  /** Gives nothing when it fails. */
  joinHuddle: (input: JoinInput) => Promise<unknown>;
  isLoading?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The button that joins a group chat, with what has to be done first. */
export function JoinReqInput({
  convoPk,
  joinReqType,
  joinReqText,
  joinHuddle,
  isLoading = false,
  style,
}: Props) {
  const [photo, setPhoto] = useState<ChosenPhoto | null>(null);
  // The form is tied to the chat's key, which is null while the chat is being created. Its
  // keepUntilSaved receives the promise of the join further down.
  const { control, keepUntilSaved } = useRecordForm({
    about: 'group chat answer',
    pk: convoPk,
    values: { answer: '' },
  });
  const { value: answer, onChange: setAnswer } = useController({ control, name: 'answer' }).field;
  const getConsent = useConsent();
  // All three conditions are worked out and the requirement picks one. A value outside the three
  // finds nothing, and the fallback keeps the button locked.
  const isMet = { PHOTO: !!photo, QUESTION: !isBlank(answer), NONE: true }[joinReqType] ?? false;
  const isEnabled = isMet && !isLoading;
  // Looser than the condition above on purpose of the hint: two blanks have begun an answer
  // without meeting the requirement, so the text already says what will be posted while the button
  // stays disabled.
  const hasBegun = joinReqType === 'PHOTO' ? !!photo : !!answer;
  const hint = hints[joinReqType]?.[hasBegun ? 'after' : 'before'];
  const color = isEnabled ? palette.onPrimary : palette.textDisabled;

  // Consent comes before everything else: whoever declines keeps the keyboard, the answer and the
  // photo as they were, and nothing is sent.
  const join = async () => {
    if (!(await getConsent())) return;
    Keyboard.dismiss();
    // The text goes out as typed, with blanks around it; blankness matters for unlocking alone. A
    // photo is passed on by its address, without its size.
    const input = { PHOTO: { imageUrl: photo?.url }, QUESTION: { text: answer }, NONE: {} }[joinReqType];
    await keepUntilSaved(joinHuddle(input));
  };
  return (
    <View style={[styles.column, style]}>
      <PressableButton
        aria-disabled={!isEnabled}
        aria-busy={isLoading}
        disabled={!isEnabled}
        overlayColor={BLACK_PRESSED}
        onPress={isEnabled ? () => void join() : undefined}
        role="button"
        style={[styles.button, isEnabled && styles.enabled]}
      >
        <Text style={[styles.title, { color }]}>Join Group Chat</Text>
        {!!hint && <Text style={[styles.hint, { color }]}>{hint}</Text>}
        {isLoading && <OkoActivityIndicator style={styles.spinner} />}
      </PressableButton>
      {hints[joinReqType] && (
        <View style={[styles.requirement, isLoading && commonStyles.resting]}>
          <Text style={styles.prompt}>{joinReqText}</Text>
          {joinReqType === 'PHOTO' ? (
            <HuddlePhotoPicker photo={photo} imageChanged={setPhoto} />
          ) : (
            <OkoTextInput
              multiline
              value={answer}
              onChangeText={setAnswer}
              maxLength={LONGEST_ANSWER}
              placeholder="Write something"
              aria-label={joinReqText || 'Your answer'}
              style={styles.answer}
            />
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The spinner is placed absolutely, so the button keeps its height and the title its place when
 * loading begins.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  button: {
    alignItems: 'center',
    padding: 12,
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surfaceAlt,
  },
  enabled: { backgroundColor: palette.primary },
  title: { fontSize: 24, fontWeight: '600' },
  hint: { ...type.detail, textAlign: 'center' },
  spinner: { position: 'absolute', right: 12, top: 12 },
  requirement: { gap: 12 },
  prompt: { color: palette.text, fontSize: 18 },
  answer: {
    minHeight: 80,
    padding: 12,
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surfaceAlt,
    color: palette.text,
    fontSize: type.body.fontSize,
  },
});
