import type { SharedValue } from 'react-native-reanimated';

/** How far a row must be pulled past its end to open the full list. */
export const OVERSCROLL_FOR_MORE_DIST = 10;

export interface RowPull {
  /** Follows how far the row is pulled past its end. */
  pastEnd: SharedValue<number>;
  onPullForMore: () => void;
}
