import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createReducer, requiring } from '../createReducer';
import type { Pk } from '../records';
import { createHuddleConf, fetchRecommendedHuddlesConf, joinHuddleConf } from '../requestConfs';

export interface HuddlesState {
  isJoining: boolean;
  isFetchingRecommendedHuddles: boolean;
  recommendedHuddles: Pk[];
  recommendedSafeHuddles: Pk[];
  searchText: string;
}

export const DEACTIVATE_HUDDLE_MESSAGE = 'DEACTIVATE_HUDDLE_MESSAGE';

const joining = (isJoining: boolean) => (state: HuddlesState) => ({ ...state, isJoining });

export const huddles = createReducer<HuddlesState>(
  {
    isJoining: false,
    isFetchingRecommendedHuddles: false,
    recommendedHuddles: EMPTY_ARRAY,
    recommendedSafeHuddles: EMPTY_ARRAY,
    searchText: '',
  },
  {
    [fetchRecommendedHuddlesConf.requestActionType]: requiring(
      ['limit', 'onlyFeatured', 'reset'],
      (state, { searchText }) => ({
        ...state,
        isFetchingRecommendedHuddles: true,
        searchText: searchText ?? '',
      }),
    ),
    [fetchRecommendedHuddlesConf.successActionType]: requiring(
      ['response', 'reset', 'onlyFeatured'],
      (state, { response: { result }, reset, onlyFeatured }) => ({
        ...state,
        isFetchingRecommendedHuddles: false,
        recommendedHuddles: reset ? result : [...new Set([...state.recommendedHuddles, ...result])],
        recommendedSafeHuddles: onlyFeatured ? result : state.recommendedSafeHuddles,
      }),
    ),
    [fetchRecommendedHuddlesConf.failureActionType]: state => ({
      ...state,
      isFetchingRecommendedHuddles: false,
    }),
    [createHuddleConf.requestActionType]: joining(true),
    [createHuddleConf.successActionType]: joining(false),
    [createHuddleConf.failureActionType]: joining(false),
    [joinHuddleConf.requestActionType]: joining(true),
    [joinHuddleConf.successActionType]: joining(false),
    [joinHuddleConf.failureActionType]: joining(false),
  },
);
