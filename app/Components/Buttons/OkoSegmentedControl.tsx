/*
 * Draws equal segments over a thumb that slides to the chosen one. The caller owns the choice: a
 * press only reports an index, and the thumb moves when `selectedIndex` comes back changed. The
 * thumb lies in a track beneath the titles that takes no touches.
 */
import { memo, useEffect } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { motion } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { PressableOpacity } from './PressableOpacity';

/**
 * Shared by the control's padding and the track, so that thumb and segments line up.
 */
const INSET = 2;
/**
 * Only above and below, as the segments touch at their sides.
 */
const HIT_SLOP = { top: 4, bottom: 4 };
const LETTER_WIDTH = 8.2;
const SPACE_AROUND = 8;

interface SegmentChange {
  nativeEvent: { selectedSegmentIndex: number; value: string };
}

interface Props {
  /**
   * Titles serve as keys, so no two may be the same.
   */
  values: readonly string[];
  /** Nothing is chosen while it is -1 or absent. */
  selectedIndex?: number;
  /**
   * Not called for the segment that is already chosen.
   */
  onChange?: (event: SegmentChange) => void;
  enabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Two to five titles side by side of which one is chosen. */
export const OkoSegmentedControl = memo(function OkoSegmentedControl({
  values,
  selectedIndex = -1,
  onChange,
  enabled = true,
  style,
}: Props) {
  // An estimate from the window's width, not a measurement. With three titles on a width of 390
  // each has 390 / 3 − 8 = 122: 14 letters take 114.8 and fit, 15 take 123 and make all titles
  // small.
  const room = useWindowDimensions().width / values.length - SPACE_AROUND;
  const isTight = values.some(({ length }) => length * LETTER_WIDTH > room);
  // Starts at the choice, so nothing slides when the control first appears.
  const position = useSharedValue(selectedIndex);
  useEffect(() => {
    // A thumb that wasn't there has no place to slide from.
    const isShown = position.get() >= 0 && selectedIndex >= 0;
    // From 0 to 2 the thumb slides; from -1 to 2 it appears in place, and back to -1 it vanishes
    // at once.
    position.set(isShown ? withTiming(selectedIndex, { duration: motion.quickMs }) : selectedIndex);
  }, [position, selectedIndex]);
  // The shift is a percentage of the slot's own width, which is one segment: index 2 moves it by
  // 200%, two segments along.
  const thumbStyle = useAnimatedStyle(() => ({
    opacity: position.get() < 0 ? 0 : 1,
    transform: [{ translateX: `${100 * position.get()}%` }],
  }));

  return (
    <View style={[styles.control, !enabled && styles.disabled, style]} role="tablist">
      <View style={styles.track} pointerEvents="none">
        <Animated.View style={[styles.slot, { width: `${100 / values.length}%` }, thumbStyle]}>
          <View style={styles.thumb} />
        </Animated.View>
      </View>
      {values.map((value, index) => (
        <PressableOpacity
          key={value}
          role="tab"
          aria-selected={index === selectedIndex}
          disabled={!enabled}
          hitSlop={HIT_SLOP}
          onPress={() =>
            index !== selectedIndex && onChange?.({ nativeEvent: { selectedSegmentIndex: index, value } })
          }
          style={styles.segment}
        >
          <Text
            numberOfLines={1}
            style={[styles.label, index === selectedIndex && styles.chosen, isTight && styles.small]}
          >
            {value}
          </Text>
        </PressableOpacity>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  control: {
    flexDirection: 'row',
    minHeight: 36,
    padding: INSET,
    borderRadius: 10,
    backgroundColor: palette.surface,
  },
  disabled: { opacity: 0.5 },
  track: { position: 'absolute', top: INSET, bottom: INSET, left: INSET, right: INSET },
  slot: { height: '100%' },
  thumb: { flex: 1, borderRadius: 8, backgroundColor: palette.text },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 2 },
  label: { ...type.caption, fontSize: 13, fontWeight: '500', color: palette.text },
  chosen: { fontWeight: '600', color: palette.onPrimary },
  small: { fontSize: 11, fontWeight: '500' },
});
