/*
 * Draws a row with a country button and a number field, an error beneath it and the modal for
 * picking a country. The entry belongs to the parent: an edit hands a new entry to onChange, and
 * the row shows it once it comes back as the entry prop. Only the open picker and the focus border
 * are state of its own.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { FieldProblem } from '../../../Components/inputs/FieldProblem';
import { OkoTextInput } from '../../../Components/inputs/OkoTextInput';
import { Icon } from '../../../Components/media/Icon';
import {
  getCountryForCode,
  isHopelessNumber,
  toLatinDigits,
  type CountryCode,
} from '../../../foundation/phoneNumbers';
import { palette, theme } from '../../../foundation/theme';
import { CountryPickerModal } from './CountryPickerModal';

/** A phone number as it was typed, and the country whose dial code stands before it. */
export interface PhoneEntry {
  countryCode: CountryCode;
  text: string;
}

/**
 * Where PhoneVerifyWidget starts when it gets no initialEntry.
 */
export const NO_ENTRY: PhoneEntry = { countryCode: 'US', text: '' };

interface Props {
  entry: PhoneEntry;
  /**
   * Gets the whole entry, not just the half that changed, so the parent can store it as it comes.
   */
  onChange: (entry: PhoneEntry) => void;
  onSubmit: () => void;
  autoFocus?: boolean;
}

export function PhoneNumberInput({ entry, onChange, onSubmit, autoFocus = false }: Props) {
  const [isPicking, setIsPicking] = useState(false);
  const [isFocused, setIsFocused] = useState(false);
  // The optional chaining below allows for a code that has no country; the button then shows no
  // dial code.
  const country = getCountryForCode(entry.countryCode);
  // Worked out at each render from text and country together, so picking another country can raise
  // or clear the error without a keystroke. Whether a code may be sent is a separate question,
  // which PhoneVerifyWidget puts to isValidNumber.
  const isHopeless = isHopelessNumber(entry.text, entry.countryCode);
  return (
    <View>
      <View style={[styles.row, isFocused && styles.focused]}>
        <PressableOpacity
          aria-label={`Country: ${country?.name}, ${country?.dial_code}`}
          onPress={() => setIsPicking(true)}
          style={styles.country}
        >
          <Text style={styles.dialCode}>{country?.dial_code}</Text>
          <Icon name="menu-down" size={16} />
        </PressableOpacity>
        <OkoTextInput
          value={entry.text}
          onChangeText={text => onChange({ ...entry, text: toLatinDigits(text) })}
          onSubmitEditing={onSubmit}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          placeholder="Phone Number"
          aria-label="Phone Number"
          aria-invalid={isHopeless}
          keyboardType="number-pad"
          autoComplete="tel"
          autoFocus={autoFocus}
          style={styles.input}
        />
      </View>
      {isHopeless && <FieldProblem text="Please enter a valid phone number" style={styles.problem} />}
      <CountryPickerModal
        visible={isPicking}
        setVisible={setIsPicking}
        onSelectCountry={({ code }) => {
          setIsPicking(false);
          // The spread keeps the typed digits: with 2025550101 in the field, another country
          // changes only what stands before them.
          onChange({ ...entry, countryCode: code });
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: theme.roundness,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: palette.surfaceAlt,
  },
  focused: { borderColor: palette.text },
  country: {
    minHeight: 52,
    paddingLeft: 16,
    paddingRight: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
  },
  dialCode: { color: palette.text, fontSize: 18 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 52,
    paddingHorizontal: 8,
    color: palette.text,
    fontSize: 18,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  problem: { marginTop: 8 },
});
