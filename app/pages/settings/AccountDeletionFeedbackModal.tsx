/*
 * Collects a reason from a user who asks for deletion and sends it together with the date of that
 * request. The text is kept in this component alone, so it is gone once the card closes.
 */
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { CardInput } from '../../Components/inputs/CardInput';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { DELETION_REQUEST_CHAR_LIMIT } from '../../foundation/limits';
import { useCurrentPeep } from '../../hooks/lookups';
import { useDeletionChange } from './useDeletionChange';

/** Asks those who leave why they do. */
export default function AccountDeletionFeedbackModal() {
  const peep = useCurrentPeep();
  const [text, setText] = useState('');
  const [change, isSending] = useDeletionChange('Your feedback', 'sent');
  // Comes after the hooks, since React needs the same hooks to run in every render, with or
  // without a peep.
  if (!peep) return null;
  // Holds back a second press while the first is being sent.
  const canSubmit = !!text && !isSending;
  // The date is passed back as it stands, so that sending feedback does not change the request
  // itself; a missing one goes as null. The button's look follows the text alone, so it stays
  // filled while sending.
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      <ModalCard
        title="Submit feedback"
        text="Please let us know how we can improve."
        hasCloseButton
        width={340}
      >
        <CardInput
          autoFocus
          multiline
          value={text}
          onChangeText={setText}
          maxLength={DELETION_REQUEST_CHAR_LIMIT}
          placeholder="I ❤️  Zephora but..."
          style={styles.input}
        />
        <Button
          text="Submit"
          mode={text ? 'filled' : 'outlined'}
          disabled={!canSubmit}
          loading={isSending}
          onPress={() =>
            change({ requestedDeletionOn: peep.requested_deletion_on ?? null, reasonText: text })
          }
          style={styles.submit}
        />
      </ModalCard>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
  input: { minHeight: 120, maxHeight: 240 },
  submit: { alignSelf: 'center' },
});
