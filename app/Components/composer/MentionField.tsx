import { useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import { handleAtSelectionIndex, hasHandleStartSymbolAtSelection } from '../../foundation/handles';
import { type } from '../../foundation/type';
import { useDebouncedVal } from '../../hooks/timing';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { OkoTextInput } from '../inputs/OkoTextInput';
import { cursorIn, isInsideOf, keepsFocus } from './composerInBrowser';
import { HandleAutocompleter } from './HandleAutocompleter';

interface Props {
  text: string;
  onChangeText: (text: string) => void;
  placeholder: string;
  autoFocus?: boolean;
  /** Stands between the text and the button that begins a mention. */
  children?: ReactNode;
}

/** A long text in which people can be mentioned. */
export function MentionField({ text, onChangeText, placeholder, autoFocus, children }: Props) {
  const box = useRef<View>(null);
  const input = useRef<TextInput>(null);
  const [cursor, setCursor] = useState<number>();
  const handle = handleAtSelectionIndex(text, cursor);
  const searchedHandle = useDebouncedVal(handle);
  const isTagging = !!searchedHandle || !!handle || hasHandleStartSymbolAtSelection(text, cursor);

  const change = (typed: string) => {
    onChangeText(typed);
    setCursor(cursorIn(input) ?? cursor);
  };
  const insert = (chosen: string) => {
    if (cursor === undefined) return;
    const before = `${text.slice(0, cursor - handle.length)}${chosen} `;
    onChangeText(before + text.slice(cursor));
    setCursor(before.length);
    input.current?.focus();
  };
  const beginMention = () => {
    const next = `${text}${text && !text.endsWith(' ') ? ' ' : ''}@`;
    onChangeText(next);
    setCursor(next.length);
    input.current?.focus();
  };

  return (
    <View ref={box}>
      <OkoTextInput
        ref={input}
        multiline
        autoFocus={autoFocus}
        value={text}
        placeholder={placeholder}
        aria-label={placeholder}
        onChangeText={change}
        onSelectionChange={({ nativeEvent: { selection } }) => setCursor(selection.start)}
        onBlur={event => {
          if (!isInsideOf(box, event)) setCursor(undefined);
        }}
        style={styles.input}
      />
      {isTagging && (
        <View {...keepsFocus}>
          <HandleAutocompleter searchText={searchedHandle} onSelectHandle={insert} style={styles.people} />
        </View>
      )}
      <View style={styles.tools}>
        <View style={styles.rest}>{children}</View>
        <OkoIconButton icon="tag" label="Mention somebody" onPress={beginMention} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  input: { ...type.body, minHeight: 96, maxHeight: 320, paddingVertical: 12 },
  people: { height: 200 },
  tools: { flexDirection: 'row', alignItems: 'flex-end' },
  rest: { flex: 1 },
});
