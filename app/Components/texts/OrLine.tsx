/*
 * Draws the word "or" between two thin lines.
 */
import { StyleSheet, Text, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

/** Stands between two ways to do the same. */
export const OrLine = () => (
  <View style={styles.or}>
    <View style={styles.line} />
    <Text style={type.caption}>or</Text>
    <View style={styles.line} />
  </View>
);

/**
 * Both lines grow equally, which keeps the word in the middle at any width.
 */
const styles = StyleSheet.create({
  or: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: palette.divider },
});
