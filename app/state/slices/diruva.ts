import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createReducer, requiring } from '../createReducer';
import type { Pk } from '../records';
import { fetchPcrushesConf } from '../requestConfs';

export interface DiruvaState {
  isFetching: boolean;
  totalCount: number;
  /** People who sent the user a Hey. */
  pcrushes: Pk[];
}

export const diruva = createReducer<DiruvaState>(
  { isFetching: false, totalCount: 0, pcrushes: EMPTY_ARRAY },
  {
    [fetchPcrushesConf.requestActionType]: (state, { clearOnRequest }) => ({
      ...state,
      isFetching: true,
      pcrushes: clearOnRequest ? EMPTY_ARRAY : state.pcrushes,
    }),
    [fetchPcrushesConf.successActionType]: requiring(
      ['response', 'reset', 'count', 'clearOnRequest'],
      (state, { response: { result }, reset, count }) => ({
        isFetching: false,
        totalCount: count,
        pcrushes: reset ? result : [...state.pcrushes, ...result],
      }),
    ),
    [fetchPcrushesConf.failureActionType]: state => ({ ...state, isFetching: false }),
  },
);
