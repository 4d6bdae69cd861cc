import { Platform } from 'react-native';

import type { Pull } from './listContract';
import { VXRefreshControl } from './VXRefreshControl';

/** iOS lists can be pulled beyond their top; Android has a control of its own for it. */
export function usePull({ scrollAnim, pullLength, headerHeight, isEnabled, refreshing, onRelease }: Pull) {
  if (Platform.OS === 'android')
    return {
      refreshControl: (
        <VXRefreshControl refreshing={refreshing} onRefresh={onRelease} progressViewOffset={headerHeight} />
      ),
    };
  return {
    onScrollEndDrag: () => {
      if (isEnabled && -scrollAnim.get() >= pullLength) onRelease();
    },
  };
}
