/*
 * Searches the outside place service and keeps the results as a feed with first page, further
 * pages and retry. Each change of the search while it is on schedules a new first page, and both
 * kinds of request run through one function that numbers them. An answer or failure whose number
 * is no longer the latest is dropped, so a slow reply can't overwrite a newer one.
 */
import { useCallback, useEffect, useState } from 'react';

import { searchPlaces, type FoundPlace, type PlaceSearch } from '../../api/outsidePlaces';
import { alertError, ownWords } from '../../foundation/errors';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { logError, toError } from '../../foundation/log';
import type { GeoPoint } from '../../foundation/places';

export type OutsideRow = FoundPlace & { schema: 'googlePlaceData' };

const tag = (place: FoundPlace): OutsideRow => ({ ...place, schema: 'googlePlaceData' });

/**
 * The state before any search, and the base of each successful answer, which thereby clears the
 * flags, the error and the failed token.
 */
const AT_REST = {
  items: EMPTY_ARRAY as readonly OutsideRow[],
  nextPageToken: null as string | null,
  failedPageToken: null as string | null,
  refreshing: false,
  isFetchingMore: false,
  error: null as Error | null,
};

interface Options {
  isOn: boolean;
  text: string;
  point?: GeoPoint | null;
  nearby: boolean;
}

/** The outside place service's search, as a feed. Only the answer to the latest question is shown. */
export function useOutsidePlaces({ isOn, text, point, nearby }: Options) {
  const [state, setState] = useState(AT_REST);
  // A mutable object held in state: it stays the same for the life of the hook, and counting it up
  // causes no render.
  const [questions] = useState(() => ({ latest: 0 }));
  // Taken apart so that a new point object with the same coordinates doesn't change
  // fetchFeedInitial and start the search again.
  const { lat, lng } = point ?? {};

  const ask = useCallback(
    async (search: PlaceSearch, isMore: boolean) => {
      const number = ++questions.latest;
      // Items stay in sight while the request runs, but both tokens go, so the same page can't be
      // asked for twice.
      setState(last => ({
        ...last,
        refreshing: !isMore,
        isFetchingMore: isMore,
        error: null,
        nextPageToken: null,
        failedPageToken: null,
      }));
      try {
        const { results, next_page_token: token } = await searchPlaces(search);
        // If question 1 answers after question 2 was sent, 1 is not 2 and the answer is dropped.
        if (number !== questions.latest) return;
        setState(last => ({
          ...AT_REST,
          items: [...(isMore ? last.items : []), ...results.map(tag)],
          nextPageToken: token ?? null,
        }));
      } catch (caught) {
        if (number !== questions.latest) return;
        const error = toError(caught);
        // Only a request for a further page carries a token. Keeping it is what makes retryMore
        // available, as nextPageToken was cleared when the request began.
        const failedPageToken = 'pageToken' in search ? search.pageToken : null;
        setState(last => ({
          ...last,
          // With places in sight, the alert or the button for more says enough.
          error: last.items.length > 0 ? null : error,
          failedPageToken,
          refreshing: false,
          isFetchingMore: false,
        }));
        if (isMore) logError(error);
        else alertError(error, ownWords(error), 'Selecting place failed');
      }
    },
    [questions],
  );

  const fetchFeedInitial = useCallback(() => {
    // The comparison is with undefined, so a coordinate of 0 still counts.
    const near = lat !== undefined && lng !== undefined ? { lat, lng } : undefined;
    void ask({ text, point: near, nearby }, false);
  }, [ask, lat, lng, nearby, text]);

  useEffect(() => {
    if (!isOn) return undefined;
    // The question goes out after the render that asked for it.
    const timer = setTimeout(fetchFeedInitial, 0);
    // Runs when the search changes, is switched off or the component unmounts. Clearing the timer
    // stops a question not yet sent, and the raised number discards one already on its way.
    return () => {
      clearTimeout(timer);
      // Whatever comes now answers an older question.
      questions.latest++;
    };
  }, [isOn, questions, fetchFeedInitial]);

  const fetchFeedNext = () => {
    const { nextPageToken, refreshing, isFetchingMore } = state;
    if (nextPageToken && !refreshing && !isFetchingMore) void ask({ pageToken: nextPageToken }, true);
  };
  const { failedPageToken } = state;
  const retryMore = failedPageToken ? () => void ask({ pageToken: failedPageToken }, true) : undefined;
  /** What was found before has nothing to say to the next text. */
  const forget = () => setState(AT_REST);
  return { ...state, fetchFeedInitial, fetchFeedNext, retryMore, forget };
}
