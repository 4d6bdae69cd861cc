/*
 * Draws the sheet's handle as two short bars which tilt against each other, and resizes the sheet
 * on a tap. Bars and corners both derive from animatedIndex on the UI thread, so they follow a
 * drag continuously, while the tap reads the same value once and moves the sheet through the ref
 * from the outer context.
 */
import type { BottomSheetHandleProps } from '@gorhom/bottom-sheet';
import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  type SharedValue,
} from 'react-native-reanimated';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { BottomSheetOuterContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';

export const HANDLE_HEIGHT = 19;
const HEIGHTS = [0, 1, 2, 3];
const MID = 2;
const TILT = 8;

const useTilt = (animatedIndex: SharedValue<number>, side: -1 | 1) =>
  useAnimatedStyle(() => {
    // Index 0 gives 1 and tilts the bars by 8 degrees into a peak, 0.5 gives 4 degrees, 1 to 2
    // lies flat, and 3 gives -1, a trough. Clamping holds these limits when the index leaves the
    // range.
    const tilt = interpolate(animatedIndex.get(), HEIGHTS, [1, 0, 0, -1], Extrapolation.CLAMP);
    return {
      transform: [{ translateY: -tilt }, { rotate: `${side * TILT * tilt}deg` }, { translateY: tilt }],
    };
  });

/** An arrow up while the sheet is low, a line between, an arrow down at the top. A tap does what it shows. */
export function ZadavSheetHandle({ animatedIndex }: BottomSheetHandleProps) {
  const sheet = useContext(BottomSheetOuterContext);
  const corners = useAnimatedStyle(() => {
    // The corners are round up to index 1 and square from 2 on; halfway, at 1.5, the radius is 10.
    const radius = interpolate(animatedIndex.get(), [1, 2], [20, 0], Extrapolation.CLAMP);
    return { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  });
  const left = useTilt(animatedIndex, -1);
  const right = useTilt(animatedIndex, 1);
  // Rounding settles a tap during a movement: 1.4 counts as 1 and raises the sheet to 2, 1.5
  // counts as 2 and lowers it to 0.
  const toggle = () => sheet?.current?.snapToIndex(Math.round(animatedIndex.get()) < MID ? MID : 0);
  return (
    <Animated.View style={[styles.handle, corners]}>
      <PressableOpacity aria-label="Resize the sheet" onPress={toggle} hitSlop={HIT_SLOP} style={styles.bars}>
        <Animated.View style={[styles.bar, styles.leftBar, left]} />
        <Animated.View style={[styles.bar, styles.rightBar, right]} />
      </PressableOpacity>
    </Animated.View>
  );
}

// The sheet's own content begins right below.
const HIT_SLOP = { top: 16, bottom: 4 };

const styles = StyleSheet.create({
  handle: { backgroundColor: palette.background },
  bars: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', height: HANDLE_HEIGHT },
  bar: { width: 10, height: 3, backgroundColor: palette.surfaceAlt },
  leftBar: { borderTopLeftRadius: 2, borderBottomLeftRadius: 2 },
  rightBar: { borderTopRightRadius: 2, borderBottomRightRadius: 2 },
});
