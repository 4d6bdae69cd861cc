/*
 * Takes a new email address, asks the user to confirm it and hands it to `updateFirebaseEmail`.
 * The address sits in a record form, which is told to forget it once the update reports success.
 * The change is complete only when the user has followed the link in the mail, so nothing here
 * writes the new address to the current peep.
 */
import { useState } from 'react';
import { useController } from 'react-hook-form';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { CardInput } from '../../Components/inputs/CardInput';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { confirm } from '../../foundation/alert';
import { useCurrentPeep } from '../../hooks/lookups';
import { useRecordForm } from '../../hooks/useRecordForm';
import { isValidEmail, updateFirebaseEmail } from './updateEmail';

/** Changes the address by which the user gets back into a lost account. */
export default function EmailConfirmationModal() {
  // Serves as the placeholder and is not filled in, so the user types the new address from
  // nothing.
  const currentEmail = useCurrentPeep()?.email;
  const { control, forget } = useRecordForm({ about: 'email', values: { email: '' } });
  const { value: email, onChange: setEmail } = useController({ control, name: 'email' }).field;
  const [isLoading, setIsLoading] = useState(false);
  // Guards both ways of submitting, the button and the keyboard's key.
  const canUpdate = isValidEmail(email) && !isLoading;

  const update = async () => {
    const isSure = await confirm({
      title: 'Are you sure you want to update your email?',
      text: 'A confirmation link will be sent to your email. After confirming, your email will be updated.',
      confirm: 'Confirm',
    });
    // The loading state is set after this point, so a refusal leaves the form as it was, without a
    // spinner.
    if (!isSure) return;
    setIsLoading(true);
    // Outer spaces are cut off before sending. If the update reports no success, the form keeps
    // the address and the user can try again without retyping it.
    if (await updateFirebaseEmail(email.trim())) forget();
    // Runs for either result, so that the form can be used again after a failed update.
    setIsLoading(false);
  };

  // The label is given outright because the placeholder may be the current address, which would
  // not tell what the field is for. The button's look follows the address alone, so it stays
  // filled while the update runs, though it is disabled.
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      <ModalCard
        title="Change your email"
        text="Keeping your email address up-to-date allows you to recover your account if you ever get locked out."
        hasCloseButton
        width={340}
      >
        <View>
          <CardInput
            autoFocus
            value={email}
            onChangeText={setEmail}
            onSubmitEditing={() => canUpdate && void update()}
            placeholder={currentEmail || 'Enter your email'}
            aria-label="Email"
            keyboardType="email-address"
            textContentType="emailAddress"
            autoComplete="email"
            autoCapitalize="none"
            autoCorrect={false}
          />
          {isLoading && <OkoActivityIndicator style={styles.spinner} />}
        </View>
        <Button
          text="Update email"
          mode={isValidEmail(email) ? 'filled' : 'outlined'}
          disabled={!canUpdate}
          onPress={() => void update()}
          style={styles.update}
        />
      </ModalCard>
    </KeyboardAvoidingView>
  );
}

/**
 * The spinner lies over the right end of the field, so the card does not change its height when it
 * appears.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
  spinner: { position: 'absolute', right: 12, top: 0, bottom: 0 },
  update: { alignSelf: 'center' },
});
