/*
 * Dresses OkoTextInput for a card and remembers whether it has the focus, to colour its border.
 * Everything else a caller passes goes straight through to the inner field. Its placeholder also
 * names it to screen readers, unless the caller gives a label.
 */
import { useState, type Ref } from 'react';
import { StyleSheet, type TextInput, type TextInputProps } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { OkoTextInput } from './OkoTextInput';

/**
 * The component needs both handlers for its border and sets them after the passed props, so a
 * caller's would be lost.
 */
interface Props extends Omit<TextInputProps, 'onFocus' | 'onBlur'> {
  /** Of its border and cursor while it is typed in. */
  color?: string;
  ref?: Ref<TextInput>;
}

/** A text field on a card. */
export function CardInput({ color = palette.primary, style, ...rest }: Props) {
  const [isFocused, setIsFocused] = useState(false);
  return (
    <OkoTextInput
      aria-label={rest.placeholder}
      selectionColor={color}
      {...rest}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      style={[styles.input, isFocused && { borderColor: color }, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 48,
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: palette.outline,
    borderRadius: 8,
    // Its border shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
    color: palette.text,
    backgroundColor: palette.surfaceAlt,
    fontSize: type.body.fontSize,
  },
});
