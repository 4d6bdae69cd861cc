import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useEffect, type ReactNode } from 'react';
import {
  Keyboard,
  KeyboardAvoidingView,
  Platform,
  ScrollView,
  StyleSheet,
  type ScrollViewProps,
} from 'react-native';

import { commonStyles } from '../../foundation/styles';
import { sheetScroller } from '../../hooks/sheetScroller';
import { useFieldInSight } from '../../hooks/useFieldInSight';
import { useInBottomSheet } from '../../hooks/useInBottomSheet';

interface Props extends ScrollViewProps {
  children: ReactNode;
  /** A form rests meanwhile: it closes when it is saved, and what was typed since would be lost. */
  isSaving?: boolean;
}

/**
 * Scrolls a page, which may stand in the map's sheet as well: there a plain scroller would never get the finger. The
 * field that somebody writes in stays above the keyboard.
 */
export function PageScroll({ isSaving = false, contentContainerStyle, ...props }: Props) {
  const isInSheet = useInBottomSheet();
  const inSight = useFieldInSight();
  const Scroller = isInSheet ? BottomSheetScrollView : ScrollView;
  useEffect(() => {
    if (isSaving) Keyboard.dismiss();
  }, [isSaving]);
  const scroller = (
    <Scroller
      {...(isInSheet && sheetScroller)}
      {...inSight}
      automaticallyAdjustKeyboardInsets
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[contentContainerStyle, isSaving && commonStyles.resting]}
      {...props}
    />
  );
  if (Platform.OS !== 'android' || isInSheet) return scroller;
  // Android's keyboard covers the page. A scroller that gets lower brings the field back into view.
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.frame}>
      {scroller}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1 },
});
