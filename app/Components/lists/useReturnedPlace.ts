import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffect, type RefObject } from 'react';
import { Platform, type ScrollView } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { useIsInSight } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';

/** Android catches up by itself when one returns from another tab. Both together would go too far. */
export const CATCHES_UP_MS = 50;

interface List extends Pick<LegendListRef, 'getState'> {
  getNativeScrollRef: () => unknown;
}

/**
 * What comes or goes above the row that somebody reads moves the list by as much. Android does so only while the list
 * shows; under another page the list but believes it.
 */
export function useReturnedPlace(list: RefObject<List | null>, scrollAnim: SharedValue<number>) {
  const isInSight = useIsInSight();
  const settle = useEffectEvent(() => {
    const y = list.current?.getState().scroll ?? 0;
    const isElsewhere = () => Math.abs(y - scrollAnim.get()) > 1;
    if (!isElsewhere()) return undefined;
    const timer = setTimeout(() => {
      const scroller = list.current?.getNativeScrollRef() as ScrollView | undefined;
      if (isElsewhere()) scroller?.scrollTo({ y, animated: false });
    }, CATCHES_UP_MS);
    return () => clearTimeout(timer);
  });
  useEffect(() => (Platform.OS === 'android' && isInSight ? settle() : undefined), [isInSight]);
}
