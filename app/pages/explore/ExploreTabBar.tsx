/*
 * Draws a scrolling row of tabs with a line under the selected one. Two inputs drive it:
 * selectedIndex marks the tab and scrolls the row, while position, a shared value that may lie
 * between two tabs, fades the labels and moves the line in animated styles, without a new render.
 * The places of the line come from the same widths that size the tabs.
 */
import { useEffect, useMemo, useRef } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  type SharedValue,
} from 'react-native-reanimated';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import type { TopTabBarProps } from '../../Components/frame/TopTabs';
import { sideways } from '../../Components/lists/sideways';
import { LINE_BELOW } from '../../foundation/styles';
import { palette } from '../../foundation/theme';

/**
 * One width for each tab of ExplorePage, in the same order. They add up to 358.98; with the
 * padding the row needs 374.98 and scrolls in anything narrower.
 */
const WIDTHS = [44, 100.33, 78.66, 69.33, 66.66];

/** Where the line below the tabs stands, and how it is stretched, at each of them. */
function linePlaces(widths: readonly number[]) {
  // The line is scaled about its middle, so the shift has to bring the middles together, not the
  // left edges. With the default widths tab 1 starts at 44 and gets the shift 44 + (100.33 - 44) /
  // 2 = 72.165 and the scale 2.28.
  const starts = widths.map((_, index) => widths.slice(0, index).reduce((sum, width) => sum + width, 0));
  return {
    indexes: widths.map((_, index) => index),
    shifts: widths.map((width, index) => starts[index] + (width - widths[0]) / 2),
    scales: widths.map(width => width / widths[0]),
  };
}

const PADDING = 8;

interface LabelProps {
  text: string;
  index: number;
  position: SharedValue<number>;
}

function Label({ text, index, position }: LabelProps) {
  // At position 1.5 labels 1 and 2 both have opacity 0.85; the clamp keeps those further away at
  // 0.7.
  const style = useAnimatedStyle(() => ({
    opacity: interpolate(position.get(), [index - 1, index, index + 1], [0.7, 1, 0.7], Extrapolation.CLAMP),
  }));
  return (
    <Animated.View style={style}>
      <Text style={styles.label} numberOfLines={1} maxFontSizeMultiplier={1.3}>
        {text}
      </Text>
    </Animated.View>
  );
}

interface Props extends TopTabBarProps {
  /** Of the tabs, in their order. */
  widths?: readonly number[];
}

/** Tabs as wide as their labels, in a row that scrolls. */
export function ExploreTabBar({
  tabs,
  selectedIndex,
  position,
  onPress,
  onLongPress,
  widths = WIDTHS,
}: Props) {
  const { indexes, shifts, scales } = useMemo(() => linePlaces(widths), [widths]);
  const row = useRef<ScrollView>(null);
  const { width } = useWindowDimensions();
  // Right edge of the selected tab plus the padding of both sides. For the last default tab it is
  // 374.98, so a window 360 wide scrolls to 14.98; for the first it is 60, and the row stays at 0.
  const end = widths.slice(0, selectedIndex + 1).reduce((sum, each) => sum + each, 2 * PADDING);
  // On narrow screens the last tabs begin out of sight.
  useEffect(() => row.current?.scrollTo({ x: Math.max(0, end - width) }), [end, width]);
  // The shift stands before the scale; the other way round it would be multiplied by it.
  const indicator = useAnimatedStyle(() => ({
    transform: [
      { translateX: interpolate(position.get(), indexes, shifts, Extrapolation.CLAMP) },
      { scaleX: interpolate(position.get(), indexes, scales, Extrapolation.CLAMP) },
    ],
  }));
  return (
    <ScrollView
      ref={row}
      {...sideways}
      directionalLockEnabled
      keyboardDismissMode="on-drag"
      style={styles.bar}
      contentContainerStyle={styles.content}
    >
      <View role="tablist" style={styles.tabs}>
        {tabs.map(({ key, name, title = name }, index) => (
          <PressableOpacity
            key={key}
            role="tab"
            aria-selected={index === selectedIndex}
            onPress={() => onPress(index)}
            onLongPress={() => onLongPress(index)}
            style={[styles.tab, { width: widths[index] }]}
          >
            <Label text={title} index={index} position={position} />
          </PressableOpacity>
        ))}
        <Animated.View style={[styles.indicator, indicator]} pointerEvents="none" />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexGrow: 0,
    backgroundColor: palette.background,
    ...LINE_BELOW,
  },
  content: { paddingHorizontal: PADDING },
  tabs: { flexDirection: 'row' },
  tab: { height: 44, alignItems: 'center', justifyContent: 'center' },
  label: { color: palette.text, fontSize: 13, fontWeight: '500' },
  indicator: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    width: WIDTHS[0],
    height: 3,
    borderRadius: 1.5,
    backgroundColor: palette.primary,
  },
});
