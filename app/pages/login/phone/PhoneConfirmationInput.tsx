/*
 * Draws the field for the code from a text message and, on Android alone, a hint about the wait
 * above it. The field keeps its own text: what is typed goes out through onChangeCode as Latin
 * digits and is not handed back as a value, so a parent can neither fill nor empty it.
 */
import { Platform, StyleSheet, Text, View } from 'react-native';

import { OkoTextInput } from '../../../Components/inputs/OkoTextInput';
import { OkoActivityIndicator } from '../../../Components/lists/OkoActivityIndicator';
import { toLatinDigits } from '../../../foundation/phoneNumbers';
import { palette, theme, withAlpha } from '../../../foundation/theme';
import { type } from '../../../foundation/type';

/**
 * Caps the typing here, and PhoneVerifyWidget starts its check once the code has exactly this
 * length. The Android hint spells the 6 out in words, so the two have to change together.
 */
export const CODE_LENGTH = 6;

interface Props {
  onChangeCode: (code: string) => void;
  loading?: boolean;
}

export const PhoneConfirmationInput = ({ onChangeCode, loading = false }: Props) => (
  <View style={styles.column}>
    {Platform.OS === 'android' && (
      <Text style={styles.text}>
        Enter the 6-digit confirmation code being sent to your phone. It may take up to one minute to receive
        your code
      </Text>
    )}
    <View>
      <OkoTextInput
        onChangeText={text => onChangeCode(toLatinDigits(text))}
        maxLength={CODE_LENGTH}
        placeholder="Enter confirmation code"
        aria-label="Confirmation code"
        keyboardType="number-pad"
        textContentType="oneTimeCode"
        autoComplete={Platform.OS === 'android' ? 'sms-otp' : 'one-time-code'}
        autoFocus
        style={styles.input}
      />
      {loading && <OkoActivityIndicator style={styles.spinner} />}
    </View>
  </View>
);

const styles = StyleSheet.create({
  column: { gap: 12 },
  text: type.detail,
  input: {
    minHeight: 52,
    paddingHorizontal: 16,
    borderRadius: theme.roundness,
    color: palette.text,
    backgroundColor: withAlpha(palette.primary, 0.1),
    fontSize: 18,
  },
  spinner: { position: 'absolute', right: 16, top: 0, bottom: 0 },
});
