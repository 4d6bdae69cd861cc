import type { NativeScrollEvent } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

/** How far a row must be pulled past its end to open the full list. */
export const OVERSCROLL_FOR_MORE_DIST = 10;

export type Scrolled = Pick<NativeScrollEvent, 'contentOffset' | 'contentSize' | 'layoutMeasurement'>;

/** A row that leaves room beside it has its end at the edge. */
export function distancePastEnd({ contentOffset, contentSize, layoutMeasurement: { width } }: Scrolled) {
  'worklet';
  return contentOffset.x + width - Math.max(contentSize.width, width);
}

export interface RowPull {
  /** Follows how far the row is pulled past its end. */
  pastEnd: SharedValue<number>;
  onPullForMore: () => void;
}
