/*
 * Puts a text field, the panel of people and a button that begins a mention into one view. The
 * text belongs to the parent, while cursor and placement are kept here. Typing, choosing a person
 * and the button all go through write, which splits a change between the two.
 */
import { useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import {
  handleAtSelectionIndex,
  hasHandleStartSymbolAtSelection,
  insertHandle,
  type HandleChosen,
} from '../../foundation/handles';
import { type } from '../../foundation/type';
import { writeIn } from '../../platform/keyboard';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { isInsideOf } from './composerInBrowser';
import { endOf, type Written } from './composition';
import { CursorField } from './CursorField';
import { MentionPanel } from './MentionPanel';

interface Props {
  text: string;
  onChangeText: (text: string) => void;
  placeholder: string;
  autoFocus?: boolean;
  /** Offers people from the "@" on, and not only from the first letter. */
  offersAtOnce?: boolean;
  /** Stands between the text and the button that begins a mention. */
  children?: ReactNode;
}

/** A long text in which people can be mentioned. */
export function MentionField({
  text,
  onChangeText,
  placeholder,
  autoFocus,
  offersAtOnce = false,
  children,
}: Props) {
  const box = useRef<View>(null);
  const input = useRef<TextInput>(null);
  // Starts behind the text it is given, so "Hello" places the cursor at 5; an empty text needs no
  // placement.
  const [place, setPlace] = useState<Omit<Written, 'text'>>({ placedCursor: endOf(text) });
  const { cursor } = place;

  // The new place replaces the old one whole: a cursor or placement that is left out is gone. The
  // parent hears only of a text that differs, not of mere cursor moves.
  const write = ({ text: next = text, ...moved }: Partial<Written>) => {
    if (next !== text) onChangeText(next);
    setPlace(moved);
  };
  const insert: HandleChosen = (...choice) => {
    if (cursor === undefined) return;
    write(insertHandle(text, cursor, ...choice));
    writeIn(input.current);
  };
  // Goes to the end of the text wherever the cursor was, with a blank before the "@" where one is
  // missing: "Hi" becomes "Hi @" with the cursor at 4, an empty text becomes "@" with the cursor
  // at 1.
  const beginMention = () => {
    const next = `${text}${text && !text.endsWith(' ') ? ' ' : ''}@`;
    write({ text: next, cursor: next.length, placedCursor: next.length });
    writeIn(input.current);
  };

  const handle = handleAtSelectionIndex(text, cursor);
  const hasStarted = offersAtOnce && hasHandleStartSymbolAtSelection(text, cursor);
  return (
    <View ref={box}>
      <CursorField
        written={{ text, ...place }}
        onWrite={write}
        input={input}
        autoFocus={autoFocus}
        placeholder={placeholder}
        onBlur={event => {
          // Focus that only moves to a control inside the box keeps the cursor, which insert can't
          // do without.
          if (!isInsideOf(box, event)) setPlace({});
        }}
        style={[styles.input, (!!handle || hasStarted) && styles.low]}
      />
      <MentionPanel handle={handle} hasStarted={hasStarted} onSelectHandle={insert} />
      <View style={styles.tools}>
        <View style={styles.rest}>{children}</View>
        <OkoIconButton icon="tag" label="Mention somebody" onPress={beginMention} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  input: { ...type.body, minHeight: 96, maxHeight: 320, paddingVertical: 12 },
  // Above a keyboard, a long text would leave no room for the people below it.
  low: { maxHeight: 120 },
  tools: { flexDirection: 'row', alignItems: 'flex-end' },
  rest: { flex: 1 },
});
