/*
 * Lets the user answer a pulse from a card laid over the current screen. The text lives in a
 * record form, and sending hands the request's promise to that form through `keepUntilSaved`.
 * `useAsk` runs the request and is told what follows: close the card, then report success in words
 * that depend on whether the two are matched, or report a failure.
 */
import { useController } from 'react-hook-form';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';

import { respondToPulse } from '../../api/endpoints/plans';
import { Button } from '../../Components/Buttons/Button';
import { CardInput } from '../../Components/inputs/CardInput';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { notSaved } from '../../foundation/errors';
import { PULSE_TEXT_LIMIT } from '../../foundation/limits';
import { palette } from '../../foundation/theme';
import { sentence } from '../../foundation/wording';
import { useSelectPeep } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useRecordForm } from '../../hooks/useRecordForm';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { getMatchId } from '../../state/relations';

/** Answers somebody's pulse. */
export default function PulseResponseModal({ route }: ScreenProps<'pulseResponseModal'>) {
  const { pulseId, peepId } = route.params;
  const peep = useSelectPeep(peepId);
  // Falls back to an empty string both when the peep is not in the store and when it has no first
  // name, so "undefined" does not end up in the texts.
  const name = peep?.first_name ?? '';
  const close = useCloseScreen();
  // The pulse's key goes along because the subject alone would be the same for answers to two
  // different pulses.
  const { control, keepUntilSaved } = useRecordForm({
    about: 'pulse response',
    pk: pulseId,
    values: { text: '' },
  });
  // Ties the form's `text` to a plain controlled input, which needs to know nothing of the form.
  const { value: text, onChange: setText } = useController({ control, name: 'text' }).field;
  const [respond, isSending] = useAsk(respondToPulse, {
    done: close,
    // With a match id the conversation can already go on, so the short line is enough; without one
    // the user is told that it depends on the other accepting.
    next() {
      const line = getMatchId(peep)
        ? `You responded to ${name}'s Pulse!`
        : `You responded to ${name}'s Pulse, you'll be able to continue the convo if they accept!`;
      // The same sentence serves as the body of the success modal and as the bare `line`.
      return { show: () => navigate('tutorialModal', { title: 'Success', text: line }), line };
    },
    failed: notSaved('Your response', 'sent'),
  });
  // Blank input does not count: three spaces trim to nothing and keep the button disabled. The
  // trimming is for this check, and the text goes out as typed.
  const canSend = text.trim() !== '';
  const send = () => void keepUntilSaved(respond({ pulsePk: pulseId, text }));

  // The keyboard's send key goes past the button's `disabled`, so it checks `canSend` itself.
  // `submitBehavior="submit"` keeps the field focused after that key, and `box-none` lets touches
  // beside the card reach what lies beneath.
  return (
    <KeyboardAvoidingView behavior="padding" pointerEvents="box-none" style={styles.screen}>
      <ModalCard
        title={sentence`Respond to ${name}'s Pulse`}
        titleColor={palette.pulse}
        width="90%"
        style={styles.card}
      >
        <CardInput
          autoFocus
          value={text}
          onChangeText={setText}
          onSubmitEditing={() => canSend && send()}
          placeholder="Add your response here"
          maxLength={PULSE_TEXT_LIMIT}
          color={palette.pulse}
          returnKeyType="send"
          style={styles.answer}
          submitBehavior="submit"
        />
        <Button text="send" color={palette.pulse} disabled={!canSend} loading={isSending} onPress={send} />
        <Button text="CLOSE" mode="text" color={palette.icon} onPress={close} />
      </ModalCard>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
  card: { maxWidth: 420, marginTop: 120 },
  answer: { fontSize: 17 },
});
