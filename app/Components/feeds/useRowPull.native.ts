import { Platform, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { useAnimatedScrollHandler } from 'react-native-reanimated';

import { distancePastEnd, OVERSCROLL_FOR_MORE_DIST, type RowPull, type Scrolled } from './rowPull';

/** A flick counts for as far as it goes in this time. */
const FLICK_MS = 125;

/** Whether letting go of the row here asks for more. */
export function isPulledForMore(end: Scrolled & Pick<NativeScrollEvent, 'velocity'>) {
  // Android reports the finger's velocity, the others the content's.
  const towardsEnd = (end.velocity?.x ?? 0) * (Platform.OS === 'android' ? -1 : 1);
  return distancePastEnd(end) + FLICK_MS * towardsEnd > OVERSCROLL_FOR_MORE_DIST;
}

/** Phones pull a row past its end by themselves. */
export const useRowPull = ({ pastEnd, onPullForMore }: RowPull) => ({
  onScroll: useAnimatedScrollHandler(event => pastEnd.set(distancePastEnd(event))),
  onScrollEndDrag({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    if (isPulledForMore(nativeEvent)) onPullForMore();
  },
});
