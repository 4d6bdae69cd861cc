import { useMemo } from 'react';
import { Platform } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

const FULL_SWIPE = -90;
const AVATAR_SIZE = 36;
/**
 * A swipe ends what else the finger does, and no finger taps or holds without moving a little. After 10 points an iPhone
 * takes it for the one that leads back.
 */
const START = Platform.OS === 'ios' ? -5 : -30;

const useShift = (swipe: { get(): number }, atRest: number, atFull: number) =>
  useAnimatedStyle(() => ({
    transform: [
      { translateX: interpolate(swipe.get(), [FULL_SWIPE, 0], [atFull, atRest], Extrapolation.CLAMP) },
    ],
  }));

/** Pulling the whole list to the left shows when each message was sent. */
export function useSideSwipe() {
  const swipe = useSharedValue(0);
  // All rows share these, so a row costs nothing more.
  const others = useShift(swipe, 0, -AVATAR_SIZE);
  const own = useShift(swipe, 0, -55);
  const time = useShift(swipe, 90, 10);
  const gesture = useMemo(
    () =>
      Gesture.Pan()
        .maxPointers(1)
        .activeOffsetX([START, 999])
        .failOffsetY([-12, 12])
        .onUpdate(({ translationX }) => swipe.set(translationX))
        .onFinalize(() => swipe.set(withTiming(0))),
    [swipe],
  );
  return { gesture, shifts: useMemo(() => ({ others, own, time }), [others, own, time]) };
}

export type SideShifts = ReturnType<typeof useSideSwipe>['shifts'];
