/*
 * Shows which of several pages is current, as dots or as thin bars. Both components keep no state:
 * they go through the page numbers from pages and ask colorOf for each colour, so they mark pages
 * by the same rule.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette, withAlpha, ZEPHORA_COLORS } from '../../foundation/theme';

const OTHER_PAGES_ALPHA = 0.55;

interface Props {
  /**
   * Counts from 0. A number outside the pages marks none of them.
   */
  currentPage: number;
  pageCount: number;
  tintColor?: string;
  /** The current page takes the brand colours in turn. */
  multicolored?: boolean;
  style?: StyleProp<ViewStyle>;
}

interface DotProps extends Props {
  itemSize?: number;
  itemSizeSelected?: number;
  hasShadow?: boolean;
  /** Lies over its parent and lets every touch through. */
  absoluteContainer?: boolean;
}

/**
 * The brand colours go round by page number, so the first page after the last colour takes the
 * first one again. The other pages keep a paler tintColor even when multicolored is set.
 */
function colorOf(page: number, { currentPage, tintColor = palette.icon, multicolored }: Props) {
  if (page !== currentPage) return withAlpha(tintColor, OTHER_PAGES_ALPHA);
  return multicolored ? ZEPHORA_COLORS[currentPage % ZEPHORA_COLORS.length] : tintColor;
}

/**
 * A count of 0 gives an empty list, and so an empty row.
 */
const pages = (count: number) => Array.from({ length: count }, (_, page) => page);

/** A row of dots, one for each page. */
export function PageControl(props: DotProps) {
  const {
    currentPage,
    pageCount,
    itemSize = 9,
    itemSizeSelected = 11,
    hasShadow,
    absoluteContainer,
    style,
  } = props;
  // The label counts from 1: currentPage 0 of 3 reads as page 1 of 3.
  return (
    <View
      style={[styles.dots, absoluteContainer && styles.overlay, style]}
      pointerEvents={absoluteContainer ? 'none' : undefined}
      accessibilityLabel={`Page ${currentPage + 1} of ${pageCount}`}
    >
      {pages(pageCount).map(page => {
        // With one larger dot at a time, the row keeps its width as pages change: five dots
        // measure 4 × 9 + 11 = 47 points, plus their margins.
        const size = page === currentPage ? itemSizeSelected : itemSize;
        const dot = {
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: colorOf(page, props),
        };
        return <View key={page} style={[styles.dot, dot, hasShadow && styles.shadow]} />;
      })}
    </View>
  );
}

/** The same as thin bars that share the row's width. */
export function PageBarControl(props: Props) {
  // The bars have no width of their own, so the row must get one. In 300 points, three bars are 98
  // wide each, with a margin of 1 on either side.
  return (
    <View style={[styles.bars, props.style]} pointerEvents="none">
      {pages(props.pageCount).map(page => (
        <View key={page} style={[styles.bar, { backgroundColor: colorOf(page, props) }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', padding: 8 },
  overlay: StyleSheet.absoluteFill,
  dot: { marginHorizontal: 5 },
  shadow: {
    shadowColor: 'black',
    shadowOffset: { width: 1, height: 1 },
    shadowOpacity: 0.5,
    shadowRadius: 2,
  },
  bars: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  bar: { flex: 1, height: 4, borderRadius: 2, marginHorizontal: 1 },
});
