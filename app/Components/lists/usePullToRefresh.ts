import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { useDerivedValue, useSharedValue, withTiming } from 'react-native-reanimated';

import { triggerHaptic } from '../../foundation/haptics';
import { useThrottle } from '../../hooks/timing';
import type { ListGestures } from './listContract';
import { useListGestures } from './useListGestures';

const REFRESH_PAUSE_MS = 500;
/** An owner who never says that it refreshes gets its list back after this. */
const SHORTEST_HOLD_MS = 300;

interface Options extends Omit<ListGestures, 'drag' | 'isEnabled' | 'onRelease'> {
  onRefresh?: () => void;
  isFirstLoad: boolean;
}

/**
 * Refreshes a list that is pulled far enough. While the user waits for a refresh of theirs, or for a first page, the list
 * stays down, so that the logo can be seen turning. Android has a control of its own for all this.
 */
export function usePullToRefresh({ onRefresh, isFirstLoad, ...list }: Options) {
  const { scrollAnim, pullLength, refreshing } = list;
  const [isHeld, setIsHeld] = useState(false);
  const refresh = useThrottle(() => onRefresh?.(), REFRESH_PAUSE_MS);
  const onRelease = () => {
    triggerHaptic('impactLight');
    if (!onRefresh) return;
    refresh();
    setIsHeld(true);
  };
  useEffect(() => {
    if (!isHeld || refreshing) return undefined;
    const timer = setTimeout(() => setIsHeld(false), SHORTEST_HOLD_MS);
    return () => clearTimeout(timer);
  }, [isHeld, refreshing]);

  const isLogoOut = (isHeld || isFirstLoad) && Platform.OS !== 'android';
  const drag = useSharedValue(0);
  const hold = useSharedValue(0);
  useEffect(() => {
    hold.set(withTiming(isLogoOut ? pullLength : 0));
  }, [hold, isLogoOut, pullLength]);

  return {
    gestures: useListGestures({ ...list, drag, isEnabled: !refreshing, onRelease }),
    /** How far the list is down. */
    pulled: useDerivedValue(() => Math.max(0, -scrollAnim.get()) + drag.get() + hold.get()),
    isLogoOut,
  };
}
