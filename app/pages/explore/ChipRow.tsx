/*
 * Lays its children out in one row that scrolls sideways, inside GoesFirst; the chips bring their
 * own state and handlers.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { GoesFirst } from '../../Components/lists/GoesFirst';
import { sideways } from '../../Components/lists/sideways';

/** Chips above a list, as many as there are. */
export const ChipRow = ({ children }: { children: ReactNode }) => (
  <GoesFirst>
    <ScrollView {...sideways} style={styles.row} contentContainerStyle={styles.chips}>
      {children}
    </ScrollView>
  </GoesFirst>
);

/**
 * A ScrollView grows by default. Without this 0 the row would take a share of the free height that
 * belongs to the list below.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  chips: { flexDirection: 'row', gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
});
