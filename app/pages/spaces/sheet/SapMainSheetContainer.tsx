import { BottomSheetView } from '@gorhom/bottom-sheet';
import { useEffect, useRef, type ReactNode } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { SteadySheet } from '../../../Components/overlays/SteadySheet';
import type { SheetHandle } from '../../../foundation/contexts';
import { springs } from '../../../foundation/motion';
import { SPACE_MAIN_SHEET_HEIGHT } from '../../../foundation/styles';
import { withAlpha } from '../../../foundation/theme';
import { useBackButton } from '../../../hooks/useBackButton';
import { useInert } from '../../../hooks/useInert';
import { useTSelector } from '../../../hooks/useTSelector';
import { setMainSheetVisible } from '../../../state/slices/spaceNav';
import { SapMainSheetHeader, SHEET_HEADER_HEIGHT } from './SapMainSheetHeader';

interface Props {
  children: ReactNode;
  /** Tells whether "back" has led anywhere within the sheet, which then stays open. */
  goBackInside?: () => boolean;
}

const Header = () => (
  <View {...useInert(!useTSelector(({ spaceNav }) => spaceNav.mainSheetVisible))}>
    <SapMainSheetHeader />
  </View>
);

/** The sheet over a room, with what concerns all of it. */
export function SapMainSheetContainer({ children, goBackInside }: Props) {
  const dispatch = useDispatch();
  const sheet = useRef<SheetHandle>(null);
  const insets = useSafeAreaInsets();
  const isVisible = useTSelector(({ spaceNav }) => spaceNav.mainSheetVisible);
  const close = () => dispatch(setMainSheetVisible(false));
  useBackButton(isVisible, () => {
    if (!goBackInside?.()) close();
  });
  useEffect(() => {
    sheet.current?.snapToIndex(isVisible ? 0 : -1);
    if (!isVisible) Keyboard.dismiss();
  }, [isVisible]);
  return (
    <SteadySheet
      ref={sheet}
      index={-1}
      snapPoints={SNAP_POINTS}
      enableDynamicSizing={false}
      enablePanDownToClose
      enableContentPanningGesture={false}
      animationConfigs={springs.sheet}
      handleComponent={Header}
      backgroundStyle={styles.background}
      onClose={close}
      containerStyle={styles.layer}
    >
      <BottomSheetView style={styles.frame}>
        <View {...useInert(!isVisible)} style={styles.content}>
          <SafeAreaInsetsContext value={{ ...insets, top: 0 }}>{children}</SafeAreaInsetsContext>
        </View>
      </BottomSheetView>
    </SteadySheet>
  );
}

const SNAP_POINTS = [SPACE_MAIN_SHEET_HEIGHT];

const styles = StyleSheet.create({
  layer: { zIndex: 7 },
  background: {
    backgroundColor: withAlpha('black', 0.85),
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
  },
  // The sheet's own frame is as tall as its content.
  frame: { height: SPACE_MAIN_SHEET_HEIGHT - SHEET_HEADER_HEIGHT },
  content: { flex: 1 },
});
