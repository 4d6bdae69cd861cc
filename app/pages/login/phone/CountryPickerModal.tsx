/*
 * Shows the countries in a full list and hands the pressed one to the caller. In a browser, keys
 * typed anywhere in the overlay are gathered into the beginning of a name; the first match is
 * scrolled into view and its row takes the focus. Fixed row heights make that jump possible even
 * for rows that are not rendered yet.
 */
import { useEffect, useRef, useState } from 'react';
import { FlatList, Platform, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { XButton } from '../../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { Overlay } from '../../../Components/overlays/Overlay';
import { getCountries, type Country } from '../../../foundation/phoneNumbers';
import { commonStyles } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';

const ROW_HEIGHT = 50;
const FIRST_ROWS = 20;
const TYPING_PAUSE_MS = 800;

/**
 * Spares the list from measuring, which `scrollToIndex` needs for rows it has not rendered. Row 3,
 * for example, starts at 50 * 3 = 150.
 */
const layoutOf = (_: unknown, index: number) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index });

/** In a browser, typing the beginning of a country's name leads to its row. */
function useTypeAhead(onFind: (index: number) => void) {
  // A ref, since typing must be remembered between keys but changes nothing on the screen by
  // itself.
  const typed = useRef({ text: '', atMs: 0 });
  return (event: Pick<KeyboardEvent, 'key' | 'timeStamp' | 'preventDefault' | 'stopPropagation'>) => {
    const { key, timeStamp } = event;
    // With 'a' at 1000 ms and 'u' at 1500 ms, the gap of 500 continues to 'au'. A next key at 2400
    // ms comes 900 later and starts a new text.
    const isGoingOn = timeStamp - typed.current.atMs < TYPING_PAUSE_MS;
    // Named keys such as 'Enter' or 'Tab' are longer than one character and keep their usual
    // effect. So does a blank that continues no name, which can still press the focused row.
    if (key.length !== 1 || (key === ' ' && !isGoingOn)) return;
    // A blank within a name must not press the row that has the focus by now.
    event.preventDefault();
    event.stopPropagation();
    const text = (isGoingOn ? typed.current.text : '') + key.toLowerCase();
    // Stored even without a match, so after a wrong letter the search finds nothing until the
    // pause has passed.
    typed.current = { text, atMs: timeStamp };
    // Takes the first match in the order of the list. Without one the index is -1, and the focus
    // stays where it is.
    const index = getCountries().findIndex(({ name }) => name.toLowerCase().startsWith(text));
    if (index >= 0) onFind(index);
  };
}

interface RowProps {
  country: Country;
  hasFocus: boolean;
  onPress: () => void;
}

function CountryRow({ country, hasFocus, onPress }: RowProps) {
  const row = useRef<View>(null);
  useEffect(() => {
    // Runs on mount too, which matters for a row that the list renders only after the jump.
    if (hasFocus) row.current?.focus();
  }, [hasFocus]);
  return (
    <PressableOpacity ref={row} onPress={onPress} style={styles.row}>
      <Text numberOfLines={1} style={styles.name}>
        {country.name}
      </Text>
      <Text style={styles.dialCode}>{country.dial_code}</Text>
    </PressableOpacity>
  );
}

interface Props {
  visible: boolean;
  setVisible: (isVisible: boolean) => void;
  /**
   * Picking a country does not close the modal. The caller has to do that through its own state.
   */
  onSelectCountry: (country: Country) => void;
}

export function CountryPickerModal({ visible, setVisible, onSelectCountry }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const list = useRef<FlatList<Country>>(null);
  // Undefined until a typed name matches, so no row takes the focus on opening.
  const [focused, setFocused] = useState<number>();
  // The jump is not animated, so the row is brought in at once and can take the focus when
  // `focused` changes.
  const onKeyDownCapture = useTypeAhead(index => {
    list.current?.scrollToIndex({ index, animated: false });
    setFocused(index);
  });
  const close = () => setVisible(false);

  return (
    <Overlay visible={visible} animationType="slide" onRequestClose={close}>
      <View
        style={[commonStyles.page, { paddingTop: top, paddingBottom: bottom }]}
        {...(Platform.OS === 'web' && { onKeyDownCapture })}
      >
        <View style={styles.heading}>
          <Text role="heading" style={styles.title}>
            Choose a country
          </Text>
          <XButton onPress={close} />
        </View>
        <FlatList
          ref={list}
          data={getCountries()}
          keyExtractor={({ code }) => code}
          getItemLayout={layoutOf}
          initialNumToRender={FIRST_ROWS}
          // The number's field below it has kept the focus.
          keyboardShouldPersistTaps="handled"
          renderItem={({ item, index }) => (
            <CountryRow country={item} hasFocus={index === focused} onPress={() => onSelectCountry(item)} />
          )}
        />
      </View>
    </Overlay>
  );
}

/**
 * `row` has to keep exactly `ROW_HEIGHT`, without margins or separators between rows; otherwise
 * the offsets from `layoutOf` would drift further with every row.
 */
const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 16,
    paddingVertical: 8,
  },
  title: { color: palette.text, fontSize: 22, fontWeight: 'bold' },
  row: {
    height: ROW_HEIGHT,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
  },
  name: { ...type.body, flexShrink: 1, fontWeight: '500' },
  dialCode: { ...type.body, color: palette.textMedium },
});
