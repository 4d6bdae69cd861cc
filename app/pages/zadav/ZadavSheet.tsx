import { ANIMATION_SOURCE, KEYBOARD_STATUS, useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState, type ReactNode, type Ref } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useAnimatedReaction, useDerivedValue, type SharedValue } from 'react-native-reanimated';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { SteadySheet } from '../../Components/overlays/SteadySheet';
import { BottomSheetAnimValueContext, type SheetHandle } from '../../foundation/contexts';
import { springs } from '../../foundation/motion';
import { ZADAV_SHEET_SNAP_ARRAY } from '../../foundation/places';
import { CLIP } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useComponentHeight } from '../../hooks/layout';
import { barDrop } from '../../hooks/mapSheet';
import { useSheetPulling } from '../../hooks/sheetScroller';
import { ZadavSheetBackdrop } from './ZadavSheetBackdrop';
import { HANDLE_HEIGHT, ZadavSheetHandle } from './ZadavSheetHandle';

/**
 * A sheet's content is as tall as the open sheet, and a phone's finger lifts the sheet before it scrolls the content.
 * A browser's doesn't: there the content ends where the sheet does, or its last rows would be out of reach.
 */
const isCut = Platform.OS === 'web';

const heightAt = (index: number, roomHeight: number) => {
  const snapPoint = ZADAV_SHEET_SNAP_ARRAY[index];
  return typeof snapPoint === 'number' ? snapPoint : (parseFloat(snapPoint) * roomHeight) / 100;
};

/** Tells the app's banners where the bar of a page in the sheet is, whose buttons are needed. */
function useBarDrop(drop: number) {
  const isInFront = useIsFocused();
  useEffect(() => {
    if (!isInFront) return undefined;
    barDrop.set(drop);
    return () => barDrop.set(0);
  }, [drop, isInFront]);
}

/** Counts in snap points: a sheet that moves because the window's height has changed tells nobody. */
function useVisiblePart(position: SharedValue<number>) {
  const [shown, setShown] = useState(0);
  const [rest, setRest] = useState(0);
  const [height, onLayout] = useComponentHeight(0);
  const restTop = height - heightAt(rest, height);
  // Nor does one that is called back before it has arrived somewhere else.
  useAnimatedReaction(
    () => position.get() === restTop,
    (isAtRest, wasAtRest) => {
      if (isCut && isAtRest && wasAtRest === false) scheduleOnRN(setShown, rest);
    },
    [position, rest, restTop],
  );
  useBarDrop(rest === FULL ? restTop + HANDLE_HEIGHT : 0);
  return {
    onLayout,
    visible: isCut ? { height: heightAt(shown, height) - HANDLE_HEIGHT } : styles.all,
    moves: {
      onAnimate: (from: number, to: number) => {
        if (to > from) setShown(to);
      },
      onChange: (to: number) => {
        setShown(to);
        setRest(to);
      },
    },
  };
}

/**
 * Android's tabs leave when its keyboard comes, and the sheet grows by their height. By then its package has reckoned how
 * much of it the keyboard covers, and would leave the field that one writes in behind that.
 */
function StaysAboveKeyboard() {
  const { animatedLayoutState, animatedKeyboardState, animateToPosition } = useBottomSheetInternal();
  useAnimatedReaction(
    () => animatedLayoutState.get().containerOffset.bottom,
    heightBelow => {
      const { status, height } = animatedKeyboardState.get();
      if (status !== KEYBOARD_STATUS.SHOWN) return;
      animatedKeyboardState.set(state => ({ ...state, heightWithinContainer: height - heightBelow }));
      animateToPosition(0, ANIMATION_SOURCE.KEYBOARD);
    },
    [animatedKeyboardState, animatedLayoutState, animateToPosition],
  );
  return null;
}

interface Props {
  /** Kept at the sheet's upper edge. */
  sheetAnimatedPosition: SharedValue<number>;
  children: ReactNode;
  ref?: Ref<SheetHandle>;
}

/** The map's sheet, with all screens that open from there. */
export function ZadavSheet({ sheetAnimatedPosition, children, ref }: Props) {
  const insets = useSafeAreaInsets();
  const insetsInside = useMemo(() => ({ ...insets, top: 0 }), [insets]);
  // The sheet's frame begins below the status bar, what the package tells is counted from the top of the screen.
  const top = useDerivedValue(() => sheetAnimatedPosition.get() - insets.top);
  const { visible, moves, onLayout } = useVisiblePart(top);
  return (
    <View style={styles.frame} pointerEvents="box-none" onLayout={onLayout}>
      <SteadySheet
        ref={ref}
        index={0}
        snapPoints={SNAP_POINTS}
        enableDynamicSizing={false}
        animatedPosition={sheetAnimatedPosition}
        animationConfigs={springs.sheet}
        topInset={insets.top}
        activeOffsetY={DRAG_FROM}
        failOffsetX={SWIPE_FROM}
        enableContentPanningGesture={!isCut}
        gestureEventsHandlersHook={useSheetPulling}
        keyboardBehavior="interactive"
        backdropComponent={ZadavSheetBackdrop}
        handleComponent={ZadavSheetHandle}
        backgroundStyle={styles.background}
        {...moves}
      >
        {Platform.OS === 'android' && <StaysAboveKeyboard />}
        <SafeAreaInsetsContext value={insetsInside}>
          <BottomSheetAnimValueContext value={isCut ? null : top}>
            <View style={visible}>{children}</View>
          </BottomSheetAnimValueContext>
        </SafeAreaInsetsContext>
      </SteadySheet>
    </View>
  );
}

const SNAP_POINTS = [...ZADAV_SHEET_SNAP_ARRAY];
const FULL = SNAP_POINTS.length - 1;
const DRAG_FROM: [number, number] = [-5, 5];
const SWIPE_FROM: [number, number] = [-25, 25];

const styles = StyleSheet.create({
  all: { flex: 1 },
  /** A browser would scroll to what the closed sheet hides below the screen. */
  frame: { ...StyleSheet.absoluteFill, overflow: CLIP },
  background: isCut
    ? { top: HANDLE_HEIGHT, backgroundColor: palette.background }
    : { backgroundColor: 'transparent' },
});
