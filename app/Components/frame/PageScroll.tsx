import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Platform, ScrollView, StyleSheet, type ScrollViewProps } from 'react-native';

import { useInBottomSheet } from '../../hooks/useInBottomSheet';

/**
 * Scrolls a page, which may stand in the map's sheet as well: there a plain scroller would never get the finger. The
 * field that somebody writes in stays above the keyboard.
 */
export function PageScroll(props: ScrollViewProps & { children: ReactNode }) {
  const isInSheet = useInBottomSheet();
  const Scroller = isInSheet ? BottomSheetScrollView : ScrollView;
  const scroller = (
    <Scroller automaticallyAdjustKeyboardInsets keyboardShouldPersistTaps="handled" {...props} />
  );
  if (Platform.OS !== 'android' || isInSheet) return scroller;
  // Android's keyboard covers the page. A scroller that gets lower brings the field back into view.
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.frame}>
      {scroller}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ frame: { flexGrow: 1, flexShrink: 1 } });
