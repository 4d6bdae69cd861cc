import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { NARROW_WIDTH, VXSearchBar } from './VXSearchBar';

interface Props extends Omit<ComponentProps<typeof VXSearchBar>, 'expandable' | 'style'> {
  /** The views or filters of the list; they get all of the room that the search leaves. */
  children: ReactNode;
}

/** The collapsible row above a list. Its search lies over the rest while somebody types. */
export const SearchRow = ({ children, ...search }: Props) => (
  <View style={styles.row}>
    <View style={styles.line}>
      <View style={styles.views}>{children}</View>
      <View style={{ width: NARROW_WIDTH[search.searchText ? 'filled' : 'empty'] }} />
      <VXSearchBar {...search} expandable />
    </View>
  </View>
);

export const SEARCH_ROW_HEIGHT = 52;

const styles = StyleSheet.create({
  row: {
    height: SEARCH_ROW_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: 8,
    backgroundColor: palette.background,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  views: { flex: 1 },
});
