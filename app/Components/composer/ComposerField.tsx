/*
 * Connects a composition to the text field: what it holds is handed down as written, and edits go
 * back through its change method.
 */
import { memo, type RefObject } from 'react';
import { Platform, StyleSheet, type TextInput, type TextInputProps } from 'react-native';

import { palette } from '../../foundation/theme';
import { sendsOnEnter } from './composerInBrowser';
import { useComposed, type Composition } from './composition';
import { CursorField } from './CursorField';

/**
 * These props are spread before the field's own ones, so they can't replace its value, key handler
 * or style.
 */
interface Props extends Pick<TextInputProps, 'placeholder' | 'selectionColor' | 'onFocus' | 'onBlur'> {
  composition: Composition;
  input: RefObject<TextInput | null>;
  onSend: () => void;
}

/** Where the text of a composition is written. */
export const ComposerField = memo(function ComposerField({ composition, input, onSend, ...rest }: Props) {
  const written = useComposed(composition, composed => composed);
  return (
    <CursorField
      {...rest}
      written={written}
      onWrite={composition.change}
      input={input}
      onKeyPress={event => {
        // The key event itself decides whether to send; for other keys nothing is done here.
        if (sendsOnEnter(event)) onSend();
      }}
      style={styles.input}
    />
  );
});

/**
 * Of the 132 at most, the paddings take 22. The remaining 110 hold five and a half lines of 20.
 */
const styles = StyleSheet.create({
  input: {
    flex: 1,
    minWidth: 0,
    maxHeight: 132,
    paddingTop: 11,
    paddingBottom: 11,
    paddingLeft: 16,
    paddingRight: 4,
    // An iPhone's browser enlarges the page for a field with smaller letters.
    fontSize: Platform.OS === 'web' ? 16 : 15,
    lineHeight: 20,
    color: palette.text,
  },
});
