/*
 * Writes the crew emblem as nested texts, one for each coloured letter.
 */
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';

import { ZEPHORA_BLUE, ZEPHORA_GREEN, ZEPHORA_PINK, ZEPHORA_YELLOW } from '../../foundation/theme';

/**
 * The S must stay last, since the singular takes the first four entries. Each letter is also the
 * React key, so none may occur twice.
 */
const LETTERS = [
  ['C', ZEPHORA_YELLOW],
  ['R', ZEPHORA_BLUE],
  ['E', ZEPHORA_GREEN],
  ['W', ZEPHORA_PINK],
  ['S', ZEPHORA_BLUE],
] as const;

interface Props {
  plural?: boolean;
  style?: StyleProp<TextStyle>;
}

/** The emblem of crews; it may stand inside of a sentence. */
export const CrewText = ({ plural = false, style }: Props) => (
  <Text style={[styles.word, style]}>
    {LETTERS.slice(0, plural ? 5 : 4).map(([letter, color]) => (
      <Text key={letter} style={{ color }}>
        {letter}
      </Text>
    ))}
  </Text>
);

const styles = StyleSheet.create({ word: { fontWeight: '700' } });
