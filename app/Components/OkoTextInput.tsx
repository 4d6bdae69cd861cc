import { memo, type Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';

import { palette } from '../foundation/theme';

interface Props extends TextInputProps {
  ref?: Ref<TextInput>;
}

/** The app's plain text field. */
export const OkoTextInput = memo(function OkoTextInput(props: Props) {
  return (
    <TextInput
      placeholderTextColor={palette.placeholder}
      selectionColor={palette.primary}
      keyboardAppearance="dark"
      underlineColorAndroid="transparent"
      {...props}
    />
  );
});
