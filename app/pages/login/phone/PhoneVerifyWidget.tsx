import { useRef, useState } from 'react';
import {
  Keyboard,
  Platform,
  Pressable,
  StyleSheet,
  Text,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../../Components/Buttons/Button';
import { rlog } from '../../../foundation/log';
import { isValidNumber, toInternationalNumber } from '../../../foundation/phoneNumbers';

import { type } from '../../../foundation/type';
import { useCurrentPeep } from '../../../hooks/lookups';
import { useTSelector } from '../../../hooks/useTSelector';
import { identity, type PhoneSnapshot } from '../../../platform/identity';
import { patchProfileRequest } from '../../../state/slices/user';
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
}

/** Proves a phone number by a code that is sent to it, and saves it with the profile. */
export function PhoneVerifyWidget({
  onVerifyComplete,
  explainerText = "Verify your number and sync contacts to find your friends on Zephora! Don't worry, we'll never text or send anything to you or your contacts.",
  initialEntry = NO_ENTRY,
  onChangeEntry,
  style,
}: Props) {
  const dispatch = useDispatch();
  const isVerified = !!useCurrentPeep()?.phone_number;
  const isSaving = useTSelector(state => state.user.isPatching);
  const [entry, setEntry] = useState(initialEntry);
  const [snapshot, setSnapshot] = useState<PhoneSnapshot>({});
  const [code, setCode] = useState('');
  const [isSending, setIsSending] = useState(false);
  const typedCode = useRef('');
  const isLinking = useRef(false);

  const phoneNumber = toInternationalNumber(entry.text, entry.countryCode);
  const isValid = isValidNumber(entry.text, entry.countryCode);

  const changeEntry = (next: PhoneEntry) => {
    setEntry(next);
    onChangeEntry?.(next);
  };

  /** Begins by itself as soon as a code was sent and six digits are there. */
  const maybeLink = async (verificationId: string | undefined, digits: string) => {
    if (isLinking.current || !verificationId || digits.length !== CODE_LENGTH) return;
    isLinking.current = true;
    const linked = await linkPhone(verificationId, phoneNumber, digits, () => setSnapshot({}));
    isLinking.current = false;
    // The next attempt begins when the field, which keeps its text, has six digits again.
    setCode('');
    if (!linked) return;
    dispatch(patchProfileRequest({ phoneNumber: linked }));
    onVerifyComplete?.({ phoneNumber: linked });
  };

  const changeCode = (digits: string, { verificationId } = snapshot) => {
    typedCode.current = digits;
    setCode(digits);
    void maybeLink(verificationId, digits);
  };

  const takeSnapshot = (next: PhoneSnapshot) => {
    setIsSending(false);
    setSnapshot(next);
    // Some phones read the message by themselves.
    changeCode(next.code ?? typedCode.current, next);
  };

  const send = () => {
    if (!isValid) return;
    typedCode.current = '';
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

  const isEnteringNumber = !snapshot.verificationId && !isSending;
  return (
    <Pressable
      // In a browser this would take the focus from a field that was just clicked.
      onPress={Platform.OS === 'web' ? undefined : Keyboard.dismiss}
      accessible={false}
      tabIndex={-1}
      style={[styles.column, style]}
    >
      <Text style={styles.text}>{explainerText}</Text>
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
      {!isVerified && !isEnteringNumber && (
        <>
          <Text style={styles.text}>
            {isSending ? 'Sending a code to' : 'A code was sent to'} {phoneNumber}
          </Text>
          <PhoneConfirmationInput
            onChangeCode={changeCode}
            loading={code.length === CODE_LENGTH || isSaving}
          />
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  text: type.detail,
});
