/*
 * Collects the people who sent a Hey, page by page. A request with clearOnRequest empties the list
 * at once, and the answer then replaces the list or extends it, depending on reset.
 */
import { EMPTY_ARRAY } from '../../foundation/frozen';
import type { Pk } from '../records';
import { fetchPcrushesConf } from '../requestConfs';
import { slice } from '../slice';

export interface DiruvaState {
  isFetching: boolean;
  /**
   * Taken from the answer's count, not from the length of pcrushes, which may hold just the pages
   * loaded so far.
   */
  totalCount: number;
  /** People who sent the user a Hey. */
  pcrushes: Pk[];
}

export const diruva = slice<DiruvaState>(
  { isFetching: false, totalCount: 0, pcrushes: EMPTY_ARRAY },
  (on, during) => [
    during(fetchPcrushesConf, 'isFetching'),
    on(fetchPcrushesConf.requestAction, (state, { clearOnRequest }) =>
      clearOnRequest ? { ...state, pcrushes: EMPTY_ARRAY } : state,
    ),
    on(
      fetchPcrushesConf.successAction,
      ['response', 'reset', 'clearOnRequest'],
      (state, { response: { result, count }, reset }) => ({
        ...state,
        totalCount: count,
        pcrushes: reset ? result : [...state.pcrushes, ...result],
      }),
    ),
  ],
);
