/*
 * Turns drags, taps, arrow keys and screen reader actions into one number from 0 to 1. The shared
 * value holds that number and travel holds the pixels the thumb can move; the thumb's position and
 * the filled part are both derived from them. Drags are computed in a worklet and reported across
 * to the JS side, while the other inputs go through choose. A parent can also set the value
 * through the ref.
 */
import { useImperativeHandle, type Ref } from 'react';
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { clamp, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { Icon } from '../../../Components/media/Icon';
import { palette, withAlpha } from '../../../foundation/theme';

/**
 * Half of it is left free above and below the track, so the thumb's centre runs exactly along the
 * track.
 */
const THUMB = 32;
/**
 * Home and End step by the whole range, so clamping lands them on 0 and 1 from anywhere.
 */
const KEY_STEPS: Record<string, number> = { ArrowUp: 0.1, ArrowDown: -0.1, Home: -1, End: 1 };

export interface SliderHandle {
  /** Moves the thumb, and tells nobody. */
  setValue(value: number): void;
}

interface Props {
  /** From 0 at the bottom to 1 at the top; also told while the finger is still moving. */
  onValueChange: (value: number) => void;
  enabled?: boolean;
  /** What a screen reader calls it. */
  label: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<SliderHandle>;
}

/** A value that is chosen by dragging a thumb up and down, or by a tap on the track. */
export function VerticalSlider({ onValueChange, enabled = true, label, style, ref }: Props) {
  // Height of the slider less the thumb; 0 until the first layout, when drags and taps are ignored
  // because they divide by it.
  const travel = useSharedValue(0);
  const value = useSharedValue(1);
  const startValue = useSharedValue(1);

  // Steps may overshoot: 0.95 plus 0.1 becomes 1, and the listener hears the clamped number.
  const choose = (next: number) => {
    value.set(Math.min(1, Math.max(0, next)));
    onValueChange(value.get());
  };
  // Does not clamp, so the caller must pass 0 to 1. Its silence keeps a value that came from
  // outside from being reported back.
  useImperativeHandle(ref, () => ({ setValue: next => value.set(next) }));

  const drag = Gesture.Pan()
    .enabled(enabled)
    // A finger trembles while it taps, and one that goes sideways flings the panel away.
    .activeOffsetY([-4, 4])
    .maxPointers(1)
    .onStart(() => startValue.set(value.get()))
    .onUpdate(({ translationY }) => {
      if (!travel.get()) return;
      // Measured from where the drag began, as translationY is the whole way so far. Up is
      // negative: from 0.5, with a travel of 200, going up 50 gives 0.5 + 0.25 = 0.75.
      const next = clamp(startValue.get() - translationY / travel.get(), 0, 1);
      value.set(next);
      // The callback lives on the JS side and can't be called directly from a worklet.
      scheduleOnRN(onValueChange, next);
    });
  const tap = Gesture.Tap()
    .runOnJS(true)
    .onEnd(({ y }, isSuccess) => {
      // Puts the thumb's centre under the finger: with a travel of 200 a tap at y = 66 gives 1 -
      // (66 - 16) / 200 = 0.75.
      if (isSuccess && travel.get()) choose(1 - (y - THUMB / 2) / travel.get());
    });

  const onKeyDown = (event: { key: string; preventDefault(): void }) => {
    const step = KEY_STEPS[event.key];
    // Other keys, such as Tab, keep their usual effect; those handled here must not scroll the
    // page as well.
    if (!step) return;
    event.preventDefault();
    choose(value.get() + step);
  };
  const thumbStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: travel.get() * (1 - value.get()) }],
  }));
  // Reaches from the top of the track down to the thumb's centre, the same distance by which the
  // thumb is shifted: at 0.75 and a travel of 200, both are 50.
  const filledStyle = useAnimatedStyle(() => ({ height: travel.get() * (1 - value.get()) }));
  return (
    <GestureDetector gesture={Gesture.Exclusive(drag, tap)} touchAction="none">
      <View
        accessible
        role="slider"
        aria-label={label}
        accessibilityActions={[{ name: 'decrement' }, { name: 'increment' }]}
        onAccessibilityAction={({ nativeEvent }) =>
          choose(value.get() + (nativeEvent.actionName === 'increment' ? 0.1 : -0.1))
        }
        onLayout={({ nativeEvent }) => travel.set(Math.max(0, nativeEvent.layout.height - THUMB))}
        {...(Platform.OS === 'web' && { tabIndex: 0, onKeyDown })}
        style={[styles.slider, style]}
      >
        <View style={styles.track}>
          <Animated.View style={[styles.filled, filledStyle]} />
        </View>
        <Animated.View style={[styles.thumb, thumbStyle]}>
          <Icon name="music-note" size={20} color="black" />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  slider: { width: 44, alignItems: 'center' },
  track: {
    position: 'absolute',
    top: THUMB / 2,
    bottom: THUMB / 2,
    width: 2,
    backgroundColor: withAlpha(palette.primary, 0.7),
  },
  filled: { width: 2, backgroundColor: palette.icon },
  thumb: {
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.icon,
  },
});
