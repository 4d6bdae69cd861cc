import { memo, type Ref } from 'react';
import { Platform, TextInput, type TextInputProps } from 'react-native';

import { palette } from '../../foundation/theme';
import { useDefaultKeyboardType } from '../../hooks/keyboard';
import { severalLines, useFittingFields } from './severalLines';

interface Props extends TextInputProps {
  ref?: Ref<TextInput>;
}

// The cursor shows where the keyboard is; a browser's box would lie across the rounded frame. Android's own edges would
// cut off the letters of a low field.
const plain: object = Platform.OS === 'web' ? { outlineStyle: 'none' } : { padding: 0 };

/** The app's plain text field. */
export const OkoTextInput = memo(function OkoTextInput({ style, ...props }: Props) {
  const keyboardType = useDefaultKeyboardType();
  useFittingFields(props.value);
  // In what Android takes for a password, "Enter" would put the keyboard away in place of beginning a line.
  const beginsLines = props.multiline && keyboardType === 'visible-password';
  return (
    <TextInput
      placeholderTextColor={palette.placeholder}
      selectionColor={palette.primary}
      keyboardAppearance="dark"
      keyboardType={keyboardType}
      returnKeyType={beginsLines ? 'none' : undefined}
      underlineColorAndroid="transparent"
      {...props}
      style={[plain, props.multiline && severalLines, style]}
    />
  );
});
