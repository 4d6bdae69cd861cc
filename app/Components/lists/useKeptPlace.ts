import { useMemo, useState, type RefObject } from 'react';
import type { SharedValue } from 'react-native-reanimated';

import { WINDOW_HEIGHT } from '../../foundation/styles';

type Key<Item> = (item: Item, index: number) => string;

interface Kept {
  key: string;
  place: number;
  above?: Kept;
}

/** The most rows that still follow each other as before. Only the others have moved, up or down. */
export function findUnmoved<Item>(keyOf: Key<Item>, before: readonly Item[], now: readonly Item[]) {
  const places = new Map(before.map((item, i) => [keyOf(item, i), i]));
  // The lowest row of the best run of each length: the higher it stood, the more can follow.
  const runs: Kept[] = [];
  for (const [i, item] of now.entries()) {
    const key = keyOf(item, i);
    const place = places.get(key);
    if (place === undefined) continue;
    const last = runs.findLastIndex(run => run.place < place);
    runs[last + 1] = { key, place, above: runs[last] };
  }
  const unmoved = new Set<string>();
  for (let row = runs.at(-1); row; row = row.above) unmoved.add(row.key);
  return unmoved;
}

/**
 * Rows that come or go above the one that somebody reads don't move it. At a list's beginning they do, or nobody would
 * see the news.
 */
export function useKeptPlace<Item>(
  data: readonly Item[],
  keyOf: Key<Item> | undefined,
  scrollAnim: SharedValue<number>,
  isGoingToTop: RefObject<boolean>,
) {
  const [[before, shown], setShown] = useState([data, data]);
  if (shown !== data) setShown([shown, data]);
  return useMemo(() => {
    // A chat that moves to the top with its new message would take the reader along.
    const unmoved = keyOf && findUnmoved(keyOf, before, data);
    return {
      data: !!keyOf,
      shouldRestorePosition: (item: Item, index: number) =>
        !!unmoved?.has(keyOf?.(item, index) ?? '') &&
        !isGoingToTop.current &&
        scrollAnim.get() > WINDOW_HEIGHT / 2,
    };
  }, [keyOf, scrollAnim, isGoingToTop, before, data]);
}
