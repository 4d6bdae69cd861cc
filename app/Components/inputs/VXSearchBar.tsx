import { memo, useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type StyleProp, type TextInput, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { Icon } from '../media/Icon';
import { OkoTextInput } from './OkoTextInput';

const DEFAULT_PAUSE_MS = 300;

interface Props {
  /** What the screen searches for; it may change this by itself. */
  searchText?: string | number | null;
  /** Told the text once the user has paused. */
  setSearchText: (text: string) => void;
  placeholderText?: string;
  debounceMs?: number;
  /** Shares its row: the bar is narrow until it is used. */
  expandable?: boolean;
  autoFocus?: boolean;
  style?: StyleProp<ViewStyle>;
}

const asText = (value: Props['searchText']) => (value === null || value === undefined ? '' : String(value));

/** The search field above a list. */
export const VXSearchBar = memo(function VXSearchBar({
  searchText,
  setSearchText,
  placeholderText,
  debounceMs = DEFAULT_PAUSE_MS,
  expandable = false,
  autoFocus = false,
  style,
}: Props) {
  const given = asText(searchText);
  const [text, setText] = useState(given);
  const [isFocused, setIsFocused] = useState(false);
  const input = useRef<TextInput>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const reported = useRef(given);
  const latest = useRef(setSearchText);
  useEffect(() => {
    latest.current = setSearchText;
  });
  useEffect(() => () => clearTimeout(timer.current), []);

  useEffect(() => {
    // The screen's answer to our own report comes late, and must not undo what was typed since.
    if (given === reported.current) return;
    reported.current = given;
    clearTimeout(timer.current);
    setText(given);
  }, [given]);

  const report = (next: string) => {
    reported.current = next;
    latest.current(next);
  };
  const change = (next: string) => {
    setText(next);
    clearTimeout(timer.current);
    if (debounceMs > 0) timer.current = setTimeout(() => report(next), debounceMs);
    else report(next);
  };
  const clear = () => {
    change('');
    input.current?.focus();
  };
  const isNarrow = expandable && !isFocused && !text;

  return (
    <View style={[styles.bar, isNarrow && styles.narrow, style]}>
      <Icon name="magnify" size={20} color={palette.textMedium} />
      <OkoTextInput
        ref={input}
        value={text}
        onChangeText={change}
        placeholder={placeholderText}
        role="searchbox"
        aria-label={placeholderText || 'Search'}
        autoFocus={autoFocus}
        autoCorrect={false}
        returnKeyType="search"
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={styles.input}
      />
      {!!text && (
        <OkoIconButton
          icon="close-circle"
          label="Clear search"
          size={18}
          iconColor={palette.textMedium}
          onPress={clear}
          style={styles.clear}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 40,
    paddingLeft: 12,
    borderRadius: 20,
    backgroundColor: palette.surface,
  },
  narrow: { maxWidth: 112 },
  input: { flex: 1, minWidth: 0, height: '100%', paddingHorizontal: 8, fontSize: 16, color: palette.text },
  clear: { marginLeft: 0 },
});
