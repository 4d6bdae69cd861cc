import { ScrollView, StyleSheet, Text, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  type SharedValue,
} from 'react-native-reanimated';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import type { TopTabBarProps } from '../../Components/frame/TopTabs';
import { palette } from '../../foundation/theme';

const WIDTHS = [44, 100.33, 78.66, 69.33, 66.66];
const STARTS = WIDTHS.map((_, index) => WIDTHS.slice(0, index).reduce((sum, width) => sum + width, 0));
const INDEXES = WIDTHS.map((_, index) => index);
const SHIFTS = WIDTHS.map((width, index) => STARTS[index] + (width - WIDTHS[0]) / 2);
const SCALES = WIDTHS.map(width => width / WIDTHS[0]);
const PADDING = 8;

interface LabelProps {
  text: string;
  index: number;
  position: SharedValue<number>;
}

function Label({ text, index, position }: LabelProps) {
  const style = useAnimatedStyle(() => ({
    opacity: interpolate(position.get(), [index - 1, index, index + 1], [0.7, 1, 0.7], Extrapolation.CLAMP),
  }));
  return (
    <Animated.View style={style}>
      <Text style={styles.label} numberOfLines={1}>
        {text}
      </Text>
    </Animated.View>
  );
}

/** Tabs as wide as their labels, in a row that scrolls. */
export function ExploreTabBar({ tabs, selectedIndex, position, onPress, onLongPress }: TopTabBarProps) {
  const indicator = useAnimatedStyle(() => ({
    transform: [
      { translateX: interpolate(position.get(), INDEXES, SHIFTS, Extrapolation.CLAMP) },
      { scaleX: interpolate(position.get(), INDEXES, SCALES, Extrapolation.CLAMP) },
    ],
  }));
  return (
    <ScrollView
      horizontal
      directionalLockEnabled
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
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
            style={[styles.tab, { width: WIDTHS[index] }]}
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
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: palette.divider,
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
