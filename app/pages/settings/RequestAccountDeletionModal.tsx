/*
 * Shows one of two cards, depending on whether the current peep already has a deletion request.
 * Without one, the user types a fixed word to unlock the button, which posts a request dated now.
 * With one, the card lists what will be lost and offers to withdraw it. The choice is made when
 * the modal opens and kept until it closes.
 */
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { CardInput } from '../../Components/inputs/CardInput';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { nowIso } from '../../foundation/clock';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeep } from '../../hooks/lookups';
import { popRoute } from '../../state/navigationActions';
import { postAccountDeletion } from '../../state/slices/user';
import { useDeletionChange } from './useDeletionChange';

/**
 * The typed text must equal this exactly, so "delete" does not unlock the button. Its length also
 * caps the field, at 6 characters, and the placeholder quotes it.
 */
const CONFIRMATION = 'DELETE';
/**
 * Each entry doubles as its React key, so no two may be the same.
 */
const LOSSES = ['Photos and videos', 'Posts and comments', 'Friends and matches'];

function NewRequest() {
  const dispatch = useDispatch();
  const [typed, setTyped] = useState('');
  const close = () => dispatch(popRoute());
  // The card closes first and the request goes out after it. Nothing here waits for an answer, so
  // the card has no loading state.
  const requestDeletion = () => {
    close();
    dispatch(postAccountDeletion({ requestedDeletionOn: nowIso() }));
  };
  // `autoCapitalize` helps with the capitals, but it is just a hint to the keyboard; the
  // comparison with the word is what decides.
  return (
    <ModalCard
      title="Are you sure you want to delete your account permanently?"
      text="This is an irreversible action"
      width={340}
      footer={
        <DialogButtons onCancel={close}>
          <Button
            text="Delete My Account"
            color={palette.primaryLight}
            disabled={typed !== CONFIRMATION}
            onPress={requestDeletion}
          />
        </DialogButtons>
      }
    >
      <CardInput
        value={typed}
        onChangeText={setTyped}
        maxLength={CONFIRMATION.length}
        placeholder={`Must enter "${CONFIRMATION}" to submit`}
        autoCapitalize="characters"
        autoCorrect={false}
      />
    </ModalCard>
  );
}

function PendingRequest() {
  // Unlike a new request, the withdrawal keeps its card up while it is being sent, with the button
  // loading and disabled.
  const [change, isSending] = useDeletionChange('Your deletion request', 'withdrawn');
  // Withdrawing means sending null for the date, and the reason is cleared along with it.
  return (
    <ModalCard
      title="We received your deletion request"
      text="You requested to have your account and data permanently deleted. Once this is complete you will not able to access any of the following:"
      hasCloseButton
      width={340}
    >
      <View style={styles.losses}>
        {LOSSES.map(loss => (
          <Text key={loss} style={styles.loss}>{`• ${loss}`}</Text>
        ))}
      </View>
      <Button
        text="Dont delete my account"
        loading={isSending}
        disabled={isSending}
        onPress={() => change({ requestedDeletionOn: null, reasonText: null })}
      />
    </ModalCard>
  );
}

/** Asks for the account's deletion, or takes that back. */
export default function RequestAccountDeletionModal() {
  const peep = useCurrentPeep();
  // The card leaves when the request is withdrawn, so it must not turn into the other one on its way out.
  const [isPending] = useState(!!peep?.requested_deletion_on);
  // Must stay below the hooks, so that they run in every render.
  if (!peep) return null;
  // `box-none` lets touches beside the card through to what lies beneath.
  return (
    <KeyboardAvoidingView behavior="padding" pointerEvents="box-none" style={styles.screen}>
      {isPending ? <PendingRequest /> : <NewRequest />}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
  losses: { gap: 4 },
  loss: type.body,
});
