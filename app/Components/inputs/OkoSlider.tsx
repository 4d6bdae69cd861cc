import {
  Platform,
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useSharedValue } from 'react-native-reanimated';

import { palette } from '../../foundation/theme';

const THUMB = 24;
const KEY_STEPS: Record<string, number> = {
  ArrowLeft: -1,
  ArrowDown: -1,
  ArrowRight: 1,
  ArrowUp: 1,
  PageDown: -10,
  PageUp: 10,
  Home: -Infinity,
  End: Infinity,
};

interface Props {
  value: number;
  minimum: number;
  maximum: number;
  /** Also told while the finger is still moving. */
  onChange: (value: number) => void;
  /** What a screen reader calls the slider, and how it reads its value. */
  label: string;
  valueText?: string;
  /** Of the track's filled part. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** Chooses a whole number by dragging, by a tap on the track, or by the arrow keys. */
export function OkoSlider({
  value,
  minimum,
  maximum,
  onChange,
  label,
  valueText,
  color = palette.primary,
  style,
}: Props) {
  const width = useSharedValue(0);
  const choose = (next: number) => {
    const chosen = Math.round(Math.min(maximum, Math.max(minimum, next)));
    if (chosen !== value) onChange(chosen);
  };
  const follow = ({ x }: { x: number }) => {
    const share = (x - THUMB / 2) / (width.get() - THUMB);
    choose(minimum + share * (maximum - minimum));
  };
  const drag = Gesture.Pan().runOnJS(true).minDistance(0).onBegin(follow).onUpdate(follow);

  const onKeyDown = (event: { key: string; preventDefault(): void }) => {
    const step = KEY_STEPS[event.key];
    if (!step) return;
    event.preventDefault();
    choose(value + step);
  };

  const place = `${(100 * (value - minimum)) / (maximum - minimum)}%` as const;
  return (
    <GestureDetector gesture={drag}>
      <View
        accessible
        role="slider"
        aria-label={label}
        aria-valuemin={minimum}
        aria-valuemax={maximum}
        aria-valuenow={value}
        aria-valuetext={valueText}
        accessibilityActions={[{ name: 'decrement' }, { name: 'increment' }]}
        onAccessibilityAction={({ nativeEvent }) =>
          choose(value + (nativeEvent.actionName === 'increment' ? 1 : -1))
        }
        onLayout={({ nativeEvent }: LayoutChangeEvent) => {
          width.set(nativeEvent.layout.width);
        }}
        {...(Platform.OS === 'web' && { tabIndex: 0, onKeyDown })}
        style={[styles.slider, style]}
      >
        <View style={styles.track}>
          <Animated.View style={[styles.filled, growing, { width: place, backgroundColor: color }]} />
          <Animated.View style={[styles.thumb, moving, { left: place }]} />
        </View>
      </View>
    </GestureDetector>
  );
}

const growing = { transitionProperty: 'width', transitionDuration: 100 } as const;
const moving = { transitionProperty: 'left', transitionDuration: 100 } as const;

const styles = StyleSheet.create({
  slider: { height: 44, justifyContent: 'center', paddingHorizontal: THUMB / 2 },
  track: { height: 4, borderRadius: 2, backgroundColor: palette.surfaceTransparent },
  filled: { height: 4, borderRadius: 2 },
  thumb: {
    position: 'absolute',
    top: 2 - THUMB / 2,
    width: THUMB,
    height: THUMB,
    marginLeft: -THUMB / 2,
    borderRadius: THUMB / 2,
    backgroundColor: 'white',
  },
});
