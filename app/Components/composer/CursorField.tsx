/*
 * Draws a controlled field from a text, a cursor and, for a moment, a placed cursor. Changes of
 * text or cursor go out through onWrite; the owner has to keep them and pass them back as written.
 */
import type { RefObject } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

import { OkoTextInput } from '../inputs/OkoTextInput';
import { cursorIn } from './composerInBrowser';
import type { Written } from './composition';

interface Props extends Omit<
  TextInputProps,
  'value' | 'selection' | 'multiline' | 'onChangeText' | 'onSelectionChange'
> {
  written: Written;
  onWrite: (changes: Partial<Written>) => void;
  input: RefObject<TextInput | null>;
}

/** A field of several lines that tells where its cursor stands, and has it placed. */
export const CursorField = ({ written, onWrite, input, ...rest }: Props) => {
  const { text, cursor, placedCursor } = written;
  return (
    <OkoTextInput
      {...rest}
      ref={input}
      multiline
      value={text}
      selection={placedCursor === undefined ? undefined : { start: placedCursor, end: placedCursor }}
      onChangeText={typed =>
        onWrite({ text: typed, cursor: cursorIn(input) ?? cursor, placedCursor: undefined })
      }
      onSelectionChange={({ nativeEvent: { selection } }) => {
        // A report that changes nothing is dropped. One after a placement is passed on even from
        // the same spot, because it ends the placement and lets the field move its cursor again.
        if (selection.start !== cursor || placedCursor !== undefined)
          onWrite({ cursor: selection.start, placedCursor: undefined });
      }}
      aria-label={rest.placeholder}
    />
  );
};
