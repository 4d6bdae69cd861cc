/*
 * Draws the chips for the kinds of conversations and, while the list is narrowed, a line about the
 * results with a button to clear them. It holds no state: the parent passes the chosen key and
 * gets the next one through onChangeFilter.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { XButton } from '../../Components/Buttons/OkoIconButton';
import { VXChip } from '../../Components/Buttons/VXChip';
import { sideways } from '../../Components/lists/sideways';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { convoFilters, type ConvoFilterKey } from './convoFilters';

/**
 * ALL has no chip; it is the state in which none is selected.
 */
const CHIPS = ['PEOPLE', 'FRIENDS', 'GROUP_CHAT', 'EVENT_CHAT'] as const;

interface Props {
  filterKey: ConvoFilterKey;
  /**
   * Pressing the selected chip gives ALL. With FRIENDS chosen, a press on FRIENDS leads to ALL and
   * one on PEOPLE to PEOPLE.
   */
  onChangeFilter: (key: ConvoFilterKey) => void;
  /** Says what the list is narrowed to; nothing while it isn't. */
  results?: string;
  onClear: () => void;
}

/** The kinds of conversations to choose from. */
export const ConvoListHeader = ({ filterKey, onChangeFilter, results, onClear }: Props) => (
  <View style={styles.header}>
    <ScrollView {...sideways} alwaysBounceHorizontal={false} contentContainerStyle={styles.chips}>
      {CHIPS.map(key => (
        <VXChip
          key={key}
          selected={key === filterKey}
          onPress={() => onChangeFilter(key === filterKey ? 'ALL' : key)}
          style={styles.chip}
        >
          {convoFilters[key].title}
        </VXChip>
      ))}
    </ScrollView>
    {!!results && (
      <View style={styles.results}>
        <Text role="status" style={styles.text}>
          {results}
        </Text>
        <XButton onPress={onClear} color={palette.textMedium} />
      </View>
    )}
  </View>
);

/**
 * With flexGrow on both the content and the chips, spare width is shared out among them; on narrow
 * screens they keep their size and scroll.
 */
const styles = StyleSheet.create({
  header: { backgroundColor: palette.background },
  chips: { flexGrow: 1, gap: 6, paddingHorizontal: 8, paddingVertical: 4 },
  chip: { flexGrow: 1, paddingHorizontal: 10 },
  results: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12 },
  text: { ...type.detail, flex: 1 },
});
