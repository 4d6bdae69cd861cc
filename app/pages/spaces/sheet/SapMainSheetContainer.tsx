/*
 * Wraps the content of a room's main sheet and keeps the sheet in step with mainSheetVisible in
 * the store. A change of that flag moves the sheet through its ref, while dragging it down or
 * pressing "back" sets the flag to false. The children stay mounted while the sheet is closed, so
 * they and the header are made inert for that time.
 */
import { BottomSheetView } from '@gorhom/bottom-sheet';
import { useEffect, useMemo, useRef, type ReactNode } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { SteadySheet } from '../../../Components/overlays/SteadySheet';
import type { SheetHandle } from '../../../foundation/contexts';
import { springs } from '../../../foundation/motion';
import { withAlpha } from '../../../foundation/theme';
import { useBackButton } from '../../../hooks/useBackButton';
import { useInert } from '../../../hooks/useInert';
import { useTSelector } from '../../../hooks/useTSelector';
import { setMainSheetVisible } from '../../../state/slices/spaceNav';
import { SapMainSheetHeader, SHEET_HEADER_HEIGHT } from './SapMainSheetHeader';

/** Of the room, which stays in sight. */
const ROOM_ABOVE = 84;

interface Props {
  children: ReactNode;
  /** Tells whether "back" has led anywhere within the sheet, which then stays open. */
  goBackInside?: () => boolean;
}

/**
 * Defined outside the container and reading the store itself, so the sheet gets the same component
 * on every render and does not mount the header anew.
 */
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
  // Follows the window, so turning the device gives the sheet a new snap point and its content a
  // new height.
  const height = useWindowDimensions().height - ROOM_ABOVE;
  const close = () => dispatch(setMainSheetVisible(false));
  // Without goBackInside, or when it returns false, "back" closes the sheet.
  useBackButton(isVisible, () => {
    if (!goBackInside?.()) close();
  });
  // Index 0 is the only snap point and -1 is closed. The keyboard must go too, since a field in
  // the sheet may still have the focus.
  useEffect(() => {
    sheet.current?.snapToIndex(isVisible ? 0 : -1);
    if (!isVisible) Keyboard.dismiss();
  }, [isVisible]);
  return (
    <SteadySheet
      ref={sheet}
      index={-1}
      snapPoints={useMemo(() => [height], [height])}
      enableDynamicSizing={false}
      enablePanDownToClose
      enableContentPanningGesture={false}
      animationConfigs={springs.sheet}
      handleComponent={Header}
      backgroundStyle={styles.background}
      onClose={close}
      containerStyle={styles.layer}
    >
      {/* The sheet's own frame is as tall as its content. */}
      <BottomSheetView style={{ height: height - SHEET_HEADER_HEIGHT }}>
        <View {...useInert(!isVisible)} style={styles.content}>
          <SafeAreaInsetsContext value={{ ...insets, top: 0 }}>{children}</SafeAreaInsetsContext>
        </View>
      </BottomSheetView>
    </SteadySheet>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 7 },
  background: {
    backgroundColor: withAlpha('black', 0.85),
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
  },
  content: { flex: 1 },
});
