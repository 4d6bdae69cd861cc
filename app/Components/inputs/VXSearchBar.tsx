import { memo, useEffect, useRef, useState } from 'react';
import {
  Keyboard,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type TextInput,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';

import { motion } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useLatest } from '../../hooks/useLatest';
import { writeIn } from '../../platform/keyboard';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { Icon } from '../media/Icon';
import { OkoTextInput } from './OkoTextInput';

const DEFAULT_PAUSE_MS = 300;
/** Of an expandable bar that nobody types into. */
export const NARROW_WIDTH = { empty: 44, filled: 112 };

interface Props {
  /** What the screen searches for; it may change this by itself. */
  searchText?: string | number | null;
  /** Told the text once the user has paused. */
  setSearchText: (text: string) => void;
  placeholderText?: string;
  debounceMs?: number;
  /** Lies at the end of its row, and covers the row while somebody types. See `SearchRow`. */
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
  const [openedWith] = useState(given);
  const [isFocused, setIsFocused] = useState(false);
  const input = useRef<TextInput>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const reported = useRef(given);
  const latest = useLatest(setSearchText);
  useEffect(() => () => clearTimeout(timer.current), []);

  useEffect(() => {
    // The screen's answer to our own report comes late, and must not undo what was typed since.
    if (given === reported.current) return;
    reported.current = given;
    clearTimeout(timer.current);
    setText(given);
  }, [given]);

  // A blank behind a name, as keyboards leave it there, is no other search: what was found stays.
  const report = (next: string) => {
    reported.current = next.trim();
    latest.current(reported.current);
  };
  const change = (next: string) => {
    setText(next);
    clearTimeout(timer.current);
    if (debounceMs > 0) timer.current = setTimeout(() => report(next), debounceMs);
    else report(next);
  };
  const clear = () => {
    change('');
    writeIn(input.current);
  };
  // Android's "Back" hides the keyboard and leaves the focus where it is: the bar would go on covering its row.
  useEffect(() => {
    if (Platform.OS !== 'android') return undefined;
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', () => setIsFocused(!!input.current?.isFocused())),
      Keyboard.addListener('keyboardDidHide', () => setIsFocused(false)),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, []);
  const { width } = useWindowDimensions();
  const maxWidth = isFocused ? width : text ? NARROW_WIDTH.filled : NARROW_WIDTH.empty;

  // The first letter takes the place of what was chosen before, not of what one has typed.
  const isChosen = autoFocus && text === openedWith;
  const focus = () => {
    setIsFocused(true);
    // An iPhone selects nothing in a field that has the focus from the start.
    if (Platform.OS === 'ios' && isChosen) input.current?.setSelection(0, text.length);
  };

  const bar = (
    <View style={[styles.bar, style]}>
      <Icon name="magnify" size={20} color={palette.textMedium} style={styles.icon} />
      <OkoTextInput
        ref={input}
        value={text}
        onChangeText={change}
        placeholder={placeholderText}
        role="searchbox"
        aria-label={placeholderText || 'Search'}
        autoFocus={autoFocus}
        selectTextOnFocus={isChosen}
        autoCorrect={false}
        returnKeyType="search"
        onFocus={focus}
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
  if (!expandable) return bar;
  return <Animated.View style={[styles.expandable, growing, { maxWidth }]}>{bar}</Animated.View>;
});

const growing = { transitionProperty: 'maxWidth', transitionDuration: motion.quickMs } as const;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 40,
    borderRadius: 20,
    backgroundColor: palette.surface,
  },
  expandable: {
    position: 'absolute',
    right: 0,
    width: '100%',
    // What it covers must not show beside its round ends.
    backgroundColor: palette.background,
  },
  // The field reaches below the icon, so that a touch of the icon is one of the field.
  icon: { position: 'absolute', left: 12, pointerEvents: 'none' },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingLeft: 40,
    paddingRight: 8,
    fontSize: type.body.fontSize,
    color: palette.text,
  },
  clear: { marginLeft: 0 },
});
