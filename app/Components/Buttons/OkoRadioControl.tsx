/*
 * Turns a list of keys and titles into chips with radio roles. It keeps no choice itself: a press
 * reports the key, and the mark moves once the caller passes it back as `selectedKey`.
 */
import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { VXChip } from './VXChip';

interface Props<K extends string> {
  filterConf: readonly { key: K; title: string }[];
  /**
   * Without a match no chip is marked.
   */
  selectedKey?: K | null;
  /** Also told of a press on the chosen chip. */
  onChange: (key: K) => void;
  fontSize?: number;
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * `memo` loses the type parameter, so the export is cast back to keep `onChange` tied to the keys
 * of `filterConf`.
 */
function RadioControl<K extends string>({
  filterConf,
  selectedKey,
  onChange,
  fontSize,
  'aria-label': label,
  style,
}: Props<K>) {
  return (
    <View style={[styles.row, style]} role="radiogroup" aria-label={label}>
      {filterConf.map(({ key, title }) => (
        <VXChip
          key={key}
          role="radio"
          selected={key === selectedKey}
          fontSize={fontSize}
          onPress={() => onChange(key)}
        >
          {title}
        </VXChip>
      ))}
    </View>
  );
}

/** A row of chips of which one is chosen. */
export const OkoRadioControl = memo(RadioControl) as typeof RadioControl;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2, margin: 8 },
});
