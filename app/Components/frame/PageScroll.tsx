import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

import { useInBottomSheet } from '../../hooks/useInBottomSheet';

/**
 * Scrolls a page, which may stand in the map's sheet as well: there a plain scroller would never get the finger. The
 * field that somebody writes in stays above the keyboard.
 */
export function PageScroll(props: ScrollViewProps & { children: ReactNode }) {
  const Scroller = useInBottomSheet() ? BottomSheetScrollView : ScrollView;
  return <Scroller automaticallyAdjustKeyboardInsets keyboardShouldPersistTaps="handled" {...props} />;
}
