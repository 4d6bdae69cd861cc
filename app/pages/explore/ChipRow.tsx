import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** Chips above a list, as many as there are. */
export const ChipRow = ({ children }: { children: ReactNode }) => (
  <ScrollView
    horizontal
    keyboardShouldPersistTaps="handled"
    showsHorizontalScrollIndicator={false}
    style={styles.row}
    contentContainerStyle={styles.chips}
  >
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  chips: { flexDirection: 'row', gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
});
