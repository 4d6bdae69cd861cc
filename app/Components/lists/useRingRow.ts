import { useScrollToTop } from '@react-navigation/native';
import { useImperativeHandle, useMemo, useRef, type Ref } from 'react';
import type { FlatList } from 'react-native';

import type { Feed } from '../../hooks/useFeedFetch';
import type { Pk } from '../../state/records';

const AWAITED_AT_FIRST = 5;

export interface RingRowHandle {
  reload: () => void;
  scrollToTop: () => void;
}

/** A feed of people's rings, side by side above another list. */
export function useRingRow(feed: Feed, ref?: Ref<RingRowHandle>) {
  const { totalCount, error, refreshing, isFetchingMore, fetchFeedInitial } = feed;
  const list = useRef<FlatList<Pk>>(null);
  const handle = useMemo(() => {
    const scrollToTop = () => list.current?.scrollToOffset({ offset: 0, animated: true });
    return { scrollToTop, reload: () => fetchFeedInitial(scrollToTop) };
  }, [fetchFeedInitial]);
  useImperativeHandle(ref, () => handle, [handle]);
  useScrollToTop(useRef(handle));

  // The rows below must not drop once the first answer is asked for.
  const isFirstPage = refreshing || (totalCount === null && !error);
  return { list, numAwaited: isFirstPage ? AWAITED_AT_FIRST : isFetchingMore ? 1 : 0 };
}
