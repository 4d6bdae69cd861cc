import { useRef } from 'react';
import { Platform, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import type { ListGestures } from './listContract';
import { VXRefreshControl } from './VXRefreshControl';

/** After this the list is not about to be dragged on. */
const REST_MS = 250;

/** iOS lists can be pulled beyond their top; Android has a control of its own for it. */
export function useListGestures(gestures: ListGestures) {
  const { pullLength, isEnabled, refreshing, onRelease, onRest } = gestures;
  const restTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isAndroid = Platform.OS === 'android';
  return {
    onScrollBeginDrag: () => clearTimeout(restTimer.current),
    onScrollEndDrag: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      // By now the list is on its way back.
      if (!isAndroid && isEnabled && -nativeEvent.contentOffset.y >= pullLength) onRelease();
      else if (nativeEvent.velocity?.y === 0) restTimer.current = setTimeout(onRest, REST_MS);
    },
    onMomentumScrollEnd: onRest,
    // The list itself has it begin below the room for a header.
    refreshControl: isAndroid ? (
      <VXRefreshControl refreshing={refreshing} onRefresh={onRelease} />
    ) : undefined,
  };
}
