/*
 * Draws a slider with one thumb or two, moved by touch, keys or a screen reader's actions. Both
 * exported sliders are thin covers over Track, which works on a list of values. Each kind of input
 * becomes a thumb and a target for choose, which rounds and limits it before telling the parent.
 * The parent owns the values, so a thumb moves only when new ones come back.
 */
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
/** How far from the middle of a thumb a finger still finds it, also at the ends of the track. */
const REACH = 22;
/**
 * Counted in steps. The infinite ones overshoot on purpose, and choose cuts them to the nearest
 * limit.
 */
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

interface Look {
  minimum: number;
  maximum: number;
  /** The end can be reached though it is no whole number of steps away. */
  step?: number;
  /** How a screen reader reads the value. */
  valueText?: string;
  /** Of the track's filled part. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

interface TrackProps extends Look {
  /**
   * In ascending order, since each thumb is limited by its neighbours in the list.
   */
  values: readonly number[];
  /**
   * One for each value, and all different, as they are also the keys of the thumbs.
   */
  labels: readonly string[];
  /** Also told while the finger is still moving. */
  onChange: (values: number[]) => void;
}

/** Which of the thumbs a touch is meant for. */
const nearest = (values: readonly number[], target: number) =>
  values.reduce((best, value, index) => {
    // When two thumbs are equally near, the touch's side decides. With both at 50, a touch at 60
    // takes the second and one at 40 the first; the other thumb would be blocked by its neighbour.
    const [distance, shortest] = [Math.abs(value - target), Math.abs(values[best] - target)];
    return distance < shortest || (distance === shortest && target > value) ? index : best;
  }, 0);

function Track({
  values,
  labels,
  minimum,
  maximum,
  step = 1,
  onChange,
  valueText,
  color = palette.primary,
  style,
}: TrackProps) {
  const width = useSharedValue(0);
  // The thumb found when the touch began. It stays the same for the whole drag, even where the
  // thumbs meet, and outlasts the renders that each change causes.
  const held = useSharedValue(0);

  const choose = (thumb: number, target: number) => {
    // The last whole step before the end. From 0 to 10 in steps of 4 it is 8, so a target from 9
    // on gives 10, and 8.9 gives 8.
    const last = minimum + Math.floor((maximum - minimum) / step) * step;
    const isAtEnd = target >= (last + maximum) / 2;
    const next = isAtEnd ? maximum : minimum + Math.round((target - minimum) / step) * step;
    // Thumbs may meet but not pass: with 20 and 40, dragging the first to 50 leaves it at 40.
    const chosen = Math.min(values[thumb + 1] ?? maximum, Math.max(values[thumb - 1] ?? minimum, next));
    if (chosen !== values[thumb]) onChange(values.map((value, index) => (index === thumb ? chosen : value)));
  };
  // The touch area reaches REACH beyond the track on both sides. At a width of 344 the track is
  // 300 long, and x = 172 is its middle.
  const valueAt = (x: number) => minimum + ((x - REACH) / (width.get() - 2 * REACH)) * (maximum - minimum);
  // No minimum distance, so a mere tap chooses too. It runs on the JS thread because choose calls
  // the parent's handler.
  const drag = Gesture.Pan()
    .runOnJS(true)
    .minDistance(0)
    .onBegin(({ x }) => {
      held.set(nearest(values, valueAt(x)));
      choose(held.get(), valueAt(x));
    })
    .onUpdate(({ x }) => choose(held.get(), valueAt(x)));

  const place = (value: number) => `${(100 * (value - minimum)) / (maximum - minimum)}%` as const;
  // The right edge is measured from the right, hence the mirrored value: from 0 to 100, a value of
  // 80 leaves 20% free.
  const filled =
    values.length > 1
      ? { left: place(values[0]), right: place(minimum + maximum - values[1]) }
      : { left: '0%' as const, right: place(minimum + maximum - values[0]) };
  return (
    <GestureDetector gesture={drag}>
      <View
        onLayout={({ nativeEvent }: LayoutChangeEvent) => {
          width.set(nativeEvent.layout.width);
        }}
        style={[styles.slider, style]}
      >
        <View style={styles.track}>
          <Animated.View style={[styles.filled, moving, filled, { backgroundColor: color }]} />
          {values.map((value, thumb) => {
            const onKeyDown = (event: { key: string; preventDefault(): void }) => {
              const steps = KEY_STEPS[event.key];
              // Other keys, such as Tab, keep their usual effect.
              if (!steps) return;
              event.preventDefault();
              choose(thumb, value + steps * step);
            };
            return (
              <Animated.View
                key={labels[thumb]}
                accessible
                role="slider"
                aria-label={labels[thumb]}
                aria-valuemin={values[thumb - 1] ?? minimum}
                aria-valuemax={values[thumb + 1] ?? maximum}
                aria-valuenow={value}
                aria-valuetext={valueText}
                accessibilityActions={[{ name: 'decrement' }, { name: 'increment' }]}
                onAccessibilityAction={({ nativeEvent }) =>
                  choose(thumb, value + (nativeEvent.actionName === 'increment' ? step : -step))
                }
                {...(Platform.OS === 'web' && { tabIndex: 0, onKeyDown })}
                style={[styles.thumb, moving, { left: place(value) }]}
              />
            );
          })}
        </View>
      </View>
    </GestureDetector>
  );
}

interface Props extends Look {
  value: number;
  onChange: (value: number) => void;
  /** What a screen reader calls the slider. */
  label: string;
}

/** Chooses a number by dragging, by a tap on the track, or by the arrow keys. */
export const OkoSlider = ({ value, onChange, label, ...look }: Props) => (
  <Track {...look} values={[value]} labels={[label]} onChange={([next]) => onChange(next)} />
);

interface RangeProps extends Look {
  range: readonly [number, number];
  onChange: (range: readonly [number, number]) => void;
  /** What a screen reader calls the two thumbs. */
  labels: readonly [string, string];
}

/** Chooses a lowest and a highest number. */
export const OkoRangeSlider = ({ range, onChange, ...look }: RangeProps) => (
  <Track {...look} values={range} onChange={([lowest, highest]) => onChange([lowest, highest])} />
);

/**
 * Shared by the thumbs and the filled part, so that they glide together.
 */
const moving = { transitionProperty: ['left' as const, 'right' as const], transitionDuration: 100 };

/**
 * The negative margin (12 - 22 = -10) lets touches reach beyond the slider's place, while the
 * padding insets the track by 12, half a thumb. At either end the thumb is then flush with the
 * edge.
 */
const styles = StyleSheet.create({
  slider: {
    height: 2 * REACH,
    justifyContent: 'center',
    marginHorizontal: THUMB / 2 - REACH,
    paddingHorizontal: REACH,
  },
  track: { height: 4, borderRadius: 2, backgroundColor: palette.surfaceTransparent },
  filled: { position: 'absolute', height: 4, borderRadius: 2 },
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
