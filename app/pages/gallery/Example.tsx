import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { type } from '../../foundation/type';

interface Props {
  /** The part's name, and the state that it is shown in. */
  title: string;
  /** Side by side instead of one below the other. */
  row?: boolean;
  children: ReactNode;
}

export const Example = ({ title, row = false, children }: Props) => (
  <View style={styles.example}>
    <Text style={styles.title}>{title}</Text>
    <View style={row ? styles.row : styles.column}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  example: { gap: 8 },
  title: type.caption,
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  column: { gap: 8 },
});
