import { useCallback, useEffect, useState } from 'react';

import { alertError } from '../../foundation/errors';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { logError, toError } from '../../foundation/log';
import { searchPlaces, type FoundPlace, type GeoPoint, type PlaceSearch } from '../../foundation/places';

export type OutsideRow = FoundPlace & { schema: 'googlePlaceData' };

const tag = (place: FoundPlace): OutsideRow => ({ ...place, schema: 'googlePlaceData' });

const AT_REST = {
  responseData: EMPTY_ARRAY as readonly OutsideRow[],
  nextPageToken: null as string | null,
  failedPageToken: null as string | null,
  isLoading: false,
  isFetchingMore: false,
};

interface Options {
  isOn: boolean;
  text: string;
  point?: GeoPoint | null;
  nearby: boolean;
}

/** The outside place service's search. Only the answer to the latest question is shown. */
export function useOutsidePlaces({ isOn, text, point, nearby }: Options) {
  const [state, setState] = useState(AT_REST);
  const [questions] = useState(() => ({ latest: 0 }));
  const { lat, lng } = point ?? {};

  const ask = useCallback(
    async (search: PlaceSearch, isMore: boolean) => {
      const number = ++questions.latest;
      setState(last => ({
        ...last,
        isLoading: !isMore,
        isFetchingMore: isMore,
        nextPageToken: null,
        failedPageToken: null,
      }));
      try {
        const { results, next_page_token: token } = await searchPlaces(search);
        if (number !== questions.latest) return;
        setState(last => ({
          ...AT_REST,
          responseData: [...(isMore ? last.responseData : []), ...results.map(tag)],
          nextPageToken: token ?? null,
        }));
      } catch (error) {
        if (number !== questions.latest) return;
        const failedPageToken = 'pageToken' in search ? search.pageToken : null;
        setState(last => ({ ...last, failedPageToken, isLoading: false, isFetchingMore: false }));
        if (isMore) logError(error);
        else alertError(error, toError(error).message, 'Selecting place failed');
      }
    },
    [questions],
  );

  const refresh = useCallback(() => {
    const near = lat !== undefined && lng !== undefined ? { lat, lng } : undefined;
    void ask({ text, point: near, nearby }, false);
  }, [ask, lat, lng, nearby, text]);

  useEffect(() => {
    if (!isOn) return undefined;
    // The question goes out after the render that asked for it.
    const timer = setTimeout(refresh, 0);
    return () => {
      clearTimeout(timer);
      // Whatever comes now answers an older question.
      questions.latest++;
    };
  }, [isOn, questions, refresh]);

  const fetchMore = () => {
    const { nextPageToken, isLoading, isFetchingMore } = state;
    if (nextPageToken && !isLoading && !isFetchingMore) void ask({ pageToken: nextPageToken }, true);
  };
  const { failedPageToken } = state;
  const retryMore = failedPageToken ? () => void ask({ pageToken: failedPageToken }, true) : undefined;
  /** What was found before has nothing to say to the next text. */
  const forget = () => setState(AT_REST);
  return { ...state, refresh, fetchMore, retryMore, forget };
}
