import type { LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import type { SharedValue } from 'react-native-reanimated';

export interface Pull {
  list: RefObject<LegendListRef | null>;
  /** How far the list is moved beside its scrolling. */
  drag: SharedValue<number>;
  scrollAnim: SharedValue<number>;
  pullLength: number;
  headerHeight: number;
  isEnabled: boolean;
  refreshing: boolean;
  /** The user has pulled far enough. */
  onRelease: () => void;
}
