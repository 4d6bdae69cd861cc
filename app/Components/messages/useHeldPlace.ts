import { useEffect, useRef, type RefObject } from 'react';
import type { FlatList } from 'react-native';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';

import { useIsInSight } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { MessageRow } from '../../state/selectors/messages';
import { rowKey } from './rowsContract';

/** Whoever reads the newest messages sees the next ones, too. */
export const AT_NEWEST = 60;

interface Place {
  newest: string;
  oldest: string;
  /** None where the newest messages show. */
  toOldest?: number;
}

const keyOf = (row?: MessageRow) => (row ? rowKey(row) : '');

/**
 * While new messages arrive, phones keep in place what somebody reads further back, and else show the next one. Under
 * another page Android does neither, and an iPhone's list may not reach its end. Whoever returns from one is as far from
 * the oldest message as they were, or reads the newest.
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
    const [newest, oldest] = [keyOf(rows[0]), keyOf(rows.at(-1))];
    const place = left.current;
    if (!isInSight) {
      const y = offset.get();
      left.current = { newest, oldest, toOldest: y > AT_NEWEST ? height.current - y : undefined };
    } else if (place && place.newest !== newest) {
      if (place.toOldest === undefined) list.current?.scrollToOffset({ offset: 0, animated: false });
      else if (place.oldest === oldest)
        list.current?.scrollToOffset({ offset: height.current - place.toOldest, animated: false });
    }
  });
  useEffect(() => turn(), [isInSight]);
  return {
    offset,
    onContentSizeChange: (_, contentHeight) => {
      height.current = contentHeight;
    },
  };
}
