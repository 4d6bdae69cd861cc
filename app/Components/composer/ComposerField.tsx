import { memo, type RefObject } from 'react';
import { StyleSheet, type TextInput, type TextInputProps } from 'react-native';

import { palette } from '../../foundation/theme';
import { OkoTextInput } from '../inputs/OkoTextInput';
import { cursorIn, sendsOnEnter } from './composerInBrowser';
import { useComposed, type Composition } from './composition';

interface Props extends Pick<TextInputProps, 'placeholder' | 'selectionColor' | 'onFocus' | 'onBlur'> {
  composition: Composition;
  input: RefObject<TextInput | null>;
  onSend: () => void;
}

/** Where the text of a composition is written. */
export const ComposerField = memo(function ComposerField({ composition, input, onSend, ...rest }: Props) {
  const { text, placedCursor } = useComposed(composition, composed => composed);
  return (
    <OkoTextInput
      {...rest}
      ref={input}
      multiline
      value={text}
      selection={placedCursor === undefined ? undefined : { start: placedCursor, end: placedCursor }}
      onChangeText={typed =>
        composition.change({
          text: typed,
          cursor: cursorIn(input) ?? composition.get().cursor,
          placedCursor: undefined,
        })
      }
      onSelectionChange={({ nativeEvent: { selection } }) => {
        const { cursor, placedCursor: placed } = composition.get();
        if (selection.start !== cursor || placed !== undefined)
          composition.change({ cursor: selection.start, placedCursor: undefined });
      }}
      onKeyPress={event => {
        if (sendsOnEnter(event)) onSend();
      }}
      aria-label={rest.placeholder}
      style={styles.input}
    />
  );
});

const styles = StyleSheet.create({
  input: {
    flex: 1,
    minWidth: 0,
    maxHeight: 132,
    paddingTop: 11,
    paddingBottom: 11,
    paddingLeft: 16,
    paddingRight: 4,
    fontSize: 15,
    lineHeight: 20,
    color: palette.text,
  },
});
