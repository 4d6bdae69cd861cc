import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { AlertText } from '../texts/AlertText';

/** What is wrong with the field above it. The error colour is too dark for the app's own surfaces. */
export const FieldProblem = ({ text, style }: { text: string; style?: StyleProp<TextStyle> }) => (
  <AlertText style={[styles.problem, style]}>{text}</AlertText>
);

const styles = StyleSheet.create({
  problem: {
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 4,
    overflow: 'hidden',
    color: palette.error,
    backgroundColor: '#ffe1e7',
    fontSize: 15,
    fontWeight: '500',
  },
});
