import { useMemo, useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';

import { WINDOW_HEIGHT } from '../../foundation/styles';

type Key<Item> = (item: Item, index: number) => string;

/** Whether no row that stood above this one stands below it now: it has kept its place, whatever came or went. */
export function hasNotRisen<Item>(
  keyOf: Key<Item>,
  before: readonly Item[],
  now: readonly Item[],
  index: number,
) {
  const key = keyOf(now[index], index);
  const above = new Set<string>();
  for (const [i, item] of before.entries()) {
    const itsKey = keyOf(item, i);
    if (itsKey === key) break;
    above.add(itsKey);
  }
  return !now.some((item, i) => i > index && above.has(keyOf(item, i)));
}

/**
 * Rows that come or go above the one that somebody reads don't move it. At a list's beginning they do, or nobody would
 * see the news.
 */
export function useKeptPlace<Item>(
  data: readonly Item[],
  keyOf: Key<Item> | undefined,
  scrollAnim: SharedValue<number>,
) {
  const [[before, shown], setShown] = useState([data, data]);
  if (shown !== data) setShown([shown, data]);
  return useMemo(
    () => ({
      data: !!keyOf,
      // A chat that moves to the top with its new message would take the reader along.
      shouldRestorePosition: (_: Item, index: number, now: readonly Item[]) =>
        !!keyOf && scrollAnim.get() > WINDOW_HEIGHT / 2 && hasNotRisen(keyOf, before, now, index),
    }),
    [keyOf, scrollAnim, before],
  );
}
