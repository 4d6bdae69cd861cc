import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffect, type RefObject } from 'react';
import { Platform, type ScrollView } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { useIsInSight } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';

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
    const scroller = list.current?.getNativeScrollRef() as ScrollView | undefined;
    if (Math.abs(y - scrollAnim.get()) > 1) scroller?.scrollTo({ y, animated: false });
  });
  useEffect(() => {
    if (Platform.OS === 'android' && isInSight) settle();
  }, [isInSight]);
}
