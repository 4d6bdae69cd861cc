import { useEffect, useRef, type RefObject } from 'react';
import { Platform, type FlatList } from 'react-native';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';

import { useIsInSight } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { MessageRow } from '../../state/selectors/messages';
import { rowKey } from './rowsContract';

/** Whoever reads the newest messages sees the next ones, too. */
export const AT_NEWEST = 60;

interface Place {
  toOldest: number;
  oldest: string;
}

/**
 * While new messages arrive, Android keeps in place what somebody reads further back, but not under another page.
 * Whoever returns from one is as far from the oldest message as they were.
 */
export function useHeldPlace(
  list: RefObject<Pick<FlatList, 'scrollToOffset'> | null>,
  rows: readonly MessageRow[],
): { offset: SharedValue<number>; onContentSizeChange: (width: number, height: number) => void } {
  const offset = useSharedValue(0);
  const height = useRef(0);
  const left = useRef<Place>(null);
  const isInSight = useIsInSight();
  const turn = useEffectEvent(() => {
    const last = rows.at(-1);
    const oldest = last ? rowKey(last) : '';
    const place = left.current;
    const isReadingBack = !isInSight && offset.get() > AT_NEWEST;
    left.current = isReadingBack ? { toOldest: height.current - offset.get(), oldest } : null;
    if (isInSight && place?.oldest === oldest)
      list.current?.scrollToOffset({ offset: height.current - place.toOldest, animated: false });
  });
  useEffect(() => {
    if (Platform.OS === 'android') turn();
  }, [isInSight]);
  return {
    offset,
    onContentSizeChange: (_, contentHeight) => {
      height.current = contentHeight;
    },
  };
}
