import { useCallback, useEffect, useMemo, useState } from 'react';

import { getTzUnawareDateStr } from '../../foundation/dates';
import { boundsToUrlParam, type MapBounds } from '../../foundation/places';
import { useOnLongAbsence } from '../../hooks/appState';
import { useEachMinute, usePresent } from '../../hooks/present';
import { useOnReturn } from '../../hooks/renders';
import { useDebouncedVal } from '../../hooks/timing';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { unionFeedItems } from '../../state/feedItems';
import type { FeedItemKey } from '../../state/records';

const PAGE = 30;
const WANTED = 50;
const WANTED_MORE = 100;
const MOST_KEPT = 300;

/**
 * The plans in a part of the world. Those of earlier parts are kept, so that nothing vanishes from the map while it
 * moves; another filter, city or day begins anew.
 */
export function usePlansInView(visibleBounds: MapBounds | undefined, cityPk: number | null) {
  const settled = useDebouncedVal(visibleBounds, 800, { maxWait: 1500 });
  // A text, as a map that comes to rest where it was asks nothing new.
  const bounds = settled && boundsToUrlParam(settled);
  const { entityType, datePreset, dateStart, dateEnd, onlyOwn, searchText } = useTSelector(
    state => state.zadavFilter,
  );
  // How hot plans look is none of the server's business.
  const filter = useMemo(
    () => ({
      date_preset: datePreset,
      date_start: dateStart ?? undefined,
      date_end: dateEnd ?? undefined,
      only_own: onlyOwn || undefined,
      q: searchText || undefined,
    }),
    [datePreset, dateStart, dateEnd, onlyOwn, searchText],
  );
  const path = `/${entityType ?? 'plans'}`;
  const query = useMemo(() => ({ ...filter, limit: PAGE, include_live: 1, bounds }), [bounds, filter]);
  const feed = useFeedFetch(bounds && path, query, {
    delayInitialCompletion: false,
    useCache: false,
  });
  const { items, hasMoreData, isFetchingMore, refreshing, error, retryMore } = feed;
  const { fetchFeedInitial, fetchFeedNext, renew } = feed;

  // Others have called off events meanwhile, and made new ones.
  useOnReturn(renew);
  useOnLongAbsence(renew);
  // Friends who want to meet leave the map open and wait for one another.
  useEachMinute(renew);

  const [wanted, setWanted] = useState({ path, query, count: WANTED });
  if (wanted.path !== path || wanted.query !== query) setWanted({ path, query, count: WANTED });
  const isFetching = isFetchingMore || refreshing;
  const canFetchMore = hasMoreData && !isFetching;
  // A page that failed would fail again at once; it waits for a press.
  const isShort = items.length < wanted.count && canFetchMore && !retryMore;
  useEffect(() => {
    if (isShort) fetchFeedNext();
  }, [isShort, items, fetchFeedNext]);

  const day = usePresent(getTzUnawareDateStr);
  const [kept, setKept] = useState({ of: items, items, filter, path, cityPk, day });
  const isSame = kept.filter === filter && kept.path === path && kept.cityPk === cityPk && kept.day === day;
  // The new question empties the list, unless there was nothing in it.
  if (kept.of !== items || (!isSame && !items.length)) {
    const earlier: readonly FeedItemKey[] = isSame ? kept.items : [];
    setKept({
      of: items,
      items: unionFeedItems(items, earlier).slice(0, MOST_KEPT),
      filter,
      path,
      cityPk,
      day,
    });
  }

  const refresh = useCallback(() => {
    setWanted(last => ({ ...last, count: WANTED }));
    fetchFeedInitial();
  }, [fetchFeedInitial]);
  const fetchMore = useCallback(() => {
    setWanted(last => ({ ...last, count: last.count + WANTED_MORE }));
    fetchFeedNext();
  }, [fetchFeedNext]);

  const total = hasMoreData ? (feed.totalCount ?? 0) : items.length;
  // An empty map would look as if nothing were going on. The button to ask again stands right above.
  const isFailed = !!error && error.name !== 'AbortError';
  return {
    kept: kept.items,
    countText: `${isFailed ? 'Couldn’t load' : `${items.length}/${total} fetching`}\n${kept.items.length} cached`,
    isFetching,
    refresh,
    fetchMore: canFetchMore ? fetchMore : undefined,
    insertItem: feed.insertItem,
  };
}
