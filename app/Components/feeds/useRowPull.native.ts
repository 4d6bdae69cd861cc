import { Platform, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { OVERSCROLL_FOR_MORE_DIST, type RowPull } from './rowPull';

/** A flick counts for as far as it goes in this time. */
const FLICK_MS = 125;

type ScrollEnd = Pick<NativeScrollEvent, 'contentOffset' | 'contentSize' | 'layoutMeasurement' | 'velocity'>;

/** Whether letting go of the row here asks for more. */
export function isPulledForMore({ contentOffset, contentSize, layoutMeasurement, velocity }: ScrollEnd) {
  // Android reports the finger's velocity, the others the content's.
  const towardsEnd = (velocity?.x ?? 0) * (Platform.OS === 'android' ? -1 : 1);
  const pastEnd = contentOffset.x + layoutMeasurement.width - contentSize.width;
  return pastEnd + FLICK_MS * towardsEnd > OVERSCROLL_FOR_MORE_DIST;
}

/** Phones pull a row past its end by themselves. */
export const useRowPull = ({ onPullForMore }: RowPull) => ({
  onScrollEndDrag({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    if (isPulledForMore(nativeEvent)) onPullForMore();
  },
});
