/*
 * Leads from a phone number through a code to a saved profile. A request for a code yields a
 * verification id; once that id and a full code are both there, an effect has the number linked,
 * and the linked number is then saved with patchProfile. Only phone_number of the current peep
 * makes the widget count as verified. Which part is drawn follows from that, the id, isSending and
 * unsavedNumber, and dropping the id leads back to the number field.
 */
import { useEffect, useState } from 'react';
import {
  Keyboard,
  Platform,
  Pressable,
  StyleSheet,
  Text,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { patchProfile } from '../../../api/endpoints/people';
import { Button } from '../../../Components/Buttons/Button';
import { FieldProblem } from '../../../Components/inputs/FieldProblem';
import { rlog } from '../../../foundation/log';
import { isValidNumber, toInternationalNumber } from '../../../foundation/phoneNumbers';
import { type } from '../../../foundation/type';
import { useCurrentPeep } from '../../../hooks/lookups';
import { useAsk } from '../../../hooks/useAsk';
import { useEffectEvent } from '../../../hooks/useEffectEvent';
import { identity, type PhoneSnapshot } from '../../../platform/identity';
import { handlePhoneVerifyError, linkPhone } from './linkPhone';
import { CODE_LENGTH, PhoneConfirmationInput } from './PhoneConfirmationInput';
import { NO_ENTRY, PhoneNumberInput, type PhoneEntry } from './PhoneNumberInput';

interface Props {
  onVerifyComplete?: (verified: { phoneNumber: string }) => void;
  explainerText?: string;
  /** What was typed here before. */
  initialEntry?: PhoneEntry;
  onChangeEntry?: (entry: PhoneEntry) => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** Proves a phone number by a code that is sent to it, and saves it with the profile. */
export function PhoneVerifyWidget({
  onVerifyComplete,
  explainerText = "Verify your number and sync contacts to find your friends on Zephora! Don't worry, we'll never text or send anything to you or your contacts.",
  initialEntry = NO_ENTRY,
  onChangeEntry,
  style,
  textStyle,
}: Props) {
  const isVerified = !!useCurrentPeep()?.phone_number;
  // A number that was linked but not saved. While it is set, the save button replaces the code
  // field, so another try repeats the save alone and needs no new code.
  const [unsavedNumber, setUnsavedNumber] = useState('');
  const [save, isSaving] = useAsk(patchProfile, { failed: () => {} });
  const [entry, setEntry] = useState(initialEntry);
  const [verificationId, setVerificationId] = useState<string>();
  const [code, setCode] = useState('');
  // The code of the latest check. Comparing it with the current code keeps a failed one from being
  // sent over and over.
  const [triedCode, setTriedCode] = useState('');
  const [isSending, setIsSending] = useState(false);
  const [isLinking, setIsLinking] = useState(false);

  const phoneNumber = toInternationalNumber(entry.text, entry.countryCode);
  const isValid = isValidNumber(entry.text, entry.countryCode);

  const changeEntry = (next: PhoneEntry) => {
    setEntry(next);
    onChangeEntry?.(next);
  };

  const finish = async (linked: string) => {
    if (await save({ phoneNumber: linked })) onVerifyComplete?.({ phoneNumber: linked });
    else setUnsavedNumber(linked);
  };

  // As an effect event it reads the code and number of the latest render, though the effect that
  // calls it depends on neither.
  const link = useEffectEvent(async (sentId: string) => {
    setTriedCode(code);
    setIsLinking(true);
    // The callback runs when this code can't be used any more. Without an id the number field
    // returns, still filled, and another code can be asked for.
    const linked = await linkPhone(sentId, phoneNumber, code, () => setVerificationId(undefined));
    // After a success isLinking stays true on purpose of the flow: canLink remains false, so the
    // same code isn't sent again while the number is being saved or waits for another save.
    if (linked) await finish(linked);
    else setIsLinking(false);
  });
  const isComplete = code.length === CODE_LENGTH;
  // With 123456 typed and triedCode empty, canLink is true. During the check both hold 123456 and
  // isLinking keeps both flags false; after a failure hasFailed turns true and the button for
  // another try appears.
  const hasFailed = isComplete && code === triedCode && !isLinking;
  const canLink = isComplete && !hasFailed && !isLinking;
  // Begins by itself as soon as a code was sent and six digits are there.
  useEffect(() => {
    // Emptying triedCode is enough for a retry: canLink goes from false to true, and that change
    // runs the effect.
    if (verificationId && canLink) void link(verificationId);
  }, [verificationId, canLink]);

  /** The same digits, typed again, are another try. */
  const changeCode = (digits: string) => {
    setCode(digits);
    setTriedCode('');
  };

  const takeSnapshot = (sent: PhoneSnapshot) => {
    setIsSending(false);
    // The id and a code that came along are set together, so the check starts by itself, although
    // the code field doesn't show those digits.
    setVerificationId(sent.verificationId);
    // Some phones read the message by themselves.
    if (sent.code) changeCode(sent.code);
  };

  const send = () => {
    // The keyboard can submit as well, so the disabled button alone would not stop an invalid
    // number.
    if (!isValid) return;
    // Digits left from an earlier attempt would otherwise be checked against the new id as soon as
    // it arrives.
    changeCode('');
    setIsSending(true);
    identity.verifyPhoneNumber(phoneNumber, {
      onVerified: takeSnapshot,
      onSent: takeSnapshot,
      onError(error) {
        rlog.error(`Error verifying phone number: ${phoneNumber}, error: ${error.message}`);
        setIsSending(false);
        handlePhoneVerifyError(error);
      },
    });
  };

  // The code field is already there while the code is being sent. Digits typed that early wait in
  // the state until the id comes.
  const isEnteringNumber = !verificationId && !isSending;
  return (
    <Pressable
      // In a browser this would take the focus from a field that was just clicked.
      onPress={Platform.OS === 'web' ? undefined : Keyboard.dismiss}
      accessible={false}
      tabIndex={-1}
      style={[styles.column, style]}
    >
      <Text style={[type.detail, textStyle]}>{explainerText}</Text>
      {!isVerified && isEnteringNumber && (
        <>
          <PhoneNumberInput entry={entry} onChange={changeEntry} onSubmit={send} autoFocus />
          <Button
            text="Send code"
            mode={isValid ? 'filled' : 'outlined'}
            disabled={!isValid}
            onPress={send}
          />
        </>
      )}
      {!isVerified && !!unsavedNumber && (
        <>
          <FieldProblem text="Your number is verified, but it couldn’t be saved." />
          <Button text="Save my number" loading={isSaving} onPress={() => void finish(unsavedNumber)} />
        </>
      )}
      {!isVerified && !isEnteringNumber && !unsavedNumber && (
        <>
          <Text style={[type.detail, textStyle]}>
            {isSending ? 'Sending a code to' : 'A code was sent to'} {phoneNumber}
          </Text>
          <PhoneConfirmationInput onChangeCode={changeCode} loading={isComplete && !hasFailed} />
          {hasFailed && <Button text="Try again" mode="outlined" onPress={() => setTriedCode('')} />}
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
});
