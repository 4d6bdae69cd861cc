import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import type { ScrollViewProps } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

export interface ListGestures {
  list: RefObject<LegendListRef | null>;
  /** How far the list is moved beside its scrolling. */
  drag: SharedValue<number>;
  scrollAnim: SharedValue<number>;
  pullLength: number;
  isEnabled: boolean;
  refreshing: boolean;
  /** The user has pulled far enough. */
  onRelease: () => void;
  /** Nothing moves the list any more. */
  onRest: () => void;
}

type KeyboardSettings = 'keyboardDismissMode' | 'keyboardShouldPersistTaps';

export interface ScrollTrackedListProps<Item> extends Omit<
  LegendListProps<Item>,
  'refScrollView' | KeyboardSettings
> {
  keyboard: Pick<ScrollViewProps, KeyboardSettings>;
  /** Follows the list's offset. */
  scrollAnim: SharedValue<number>;
  ref: RefObject<LegendListRef | null>;
}
