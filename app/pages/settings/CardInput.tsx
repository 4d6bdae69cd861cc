/*
 * Styles the app's text input for use on a card. The placeholder doubles as its accessibility
 * label unless the caller gives one, and the caller's style comes last and so wins over the one
 * here.
 */
import { StyleSheet, type TextInput, type TextInputProps } from 'react-native';
import type { Ref } from 'react';

import { OkoTextInput } from '../../Components/OkoTextInput';
import { palette } from '../../foundation/theme';

interface Props extends TextInputProps {
  /**
   * Arrives as an ordinary prop and travels on to the input with the rest.
   */
  ref?: Ref<TextInput>;
}

/** A text field on a card. */
export const CardInput = ({ style, ...rest }: Props) => (
  <OkoTextInput aria-label={rest.placeholder} {...rest} style={[styles.input, style]} />
);

const styles = StyleSheet.create({
  input: {
    minHeight: 48,
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderRadius: 8,
    color: palette.text,
    backgroundColor: palette.surfaceAlt,
    fontSize: 16,
  },
});
