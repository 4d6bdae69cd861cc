import { useEffect, useLayoutEffect, useRef, type RefObject } from 'react';
import { Platform, type FlatList } from 'react-native';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';

import { useIsInSight } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { MessageRow } from '../../state/selectors/messages';
import { CATCHES_UP_MS } from '../lists/useReturnedPlace';
import { AT_NEWEST, rowKey } from './rowsContract';

/** Longer than a list takes to show its next row. */
const RISES_MS = 500;
/** A finger that has let go still moves the list for a moment. */
const GLIDES_MS = 1000;

type List = RefObject<Pick<FlatList, 'scrollToOffset'> | null>;

/** What a list's scrolling tells beside the app's own work. */
interface Scrolled {
  offset: SharedValue<number>;
  /** When a finger last let go; for ever while one drags. */
  draggedUntil: SharedValue<number>;
}

interface Place {
  newest: string;
  oldest: string;
  /** None where the newest messages show. */
  toOldest?: number;
}

const keyOf = (row?: MessageRow) => (row ? rowKey(row) : '');

/**
 * Phones show the next message to whoever reads the newest. One that comes while the list still rises, such as the words
 * to a photo, would stop it halfway.
 */
function useRise(list: List, newest: string, { offset, draggedUntil }: Scrolled) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const startedAt = useRef(0);
  useLayoutEffect(() => {
    if (!timer.current && offset.get() > AT_NEWEST) return;
    if (!timer.current) startedAt.current = Date.now();
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      timer.current = undefined;
      if (offset.get() > 1 && draggedUntil.get() < startedAt.current - GLIDES_MS)
        list.current?.scrollToOffset({ offset: 0, animated: true });
    }, RISES_MS);
  }, [draggedUntil, list, newest, offset]);
  useEffect(() => () => clearTimeout(timer.current), []);
}

/**
 * While new messages arrive, phones keep in place what somebody reads further back. Under another page Android doesn't:
 * whoever returns from one is as far from the oldest message as they were. An iPhone needs no such help, which is only
 * about right, as rows out of sight have a guessed height. But its list may not reach the newest message there.
 */
function useReturn(list: List, rows: readonly MessageRow[], { offset }: Scrolled) {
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
      else if (Platform.OS === 'android' && place.oldest === oldest) {
        const y = height.current - place.toOldest;
        setTimeout(() => list.current?.scrollToOffset({ offset: y, animated: false }), CATCHES_UP_MS);
      }
    }
  });
  useEffect(() => turn(), [isInSight]);
  return (_: number, contentHeight: number) => {
    height.current = contentHeight;
  };
}

/** Keeps a chat where its reader expects it. */
export function useHeldPlace(list: List, rows: readonly MessageRow[]) {
  const scrolled = { offset: useSharedValue(0), draggedUntil: useSharedValue(0) };
  useRise(list, keyOf(rows[0]), scrolled);
  return { ...scrolled, onContentSizeChange: useReturn(list, rows, scrolled) };
}
