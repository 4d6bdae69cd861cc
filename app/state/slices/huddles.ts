/*
 * Keeps recommended huddles, a separate list for featured ones, and the text of the latest search.
 * The request stores the text; the answer fills the lists.
 */
import { EMPTY_ARRAY } from '../../foundation/frozen';
import type { Pk } from '../records';
import { fetchRecommendedHuddlesConf } from '../requestConfs';
import { slice } from '../slice';

export interface HuddlesState {
  isFetchingRecommendedHuddles: boolean;
  recommendedHuddles: Pk[];
  recommendedSafeHuddles: Pk[];
  /**
   * A request without a text sets this back to the default, so it doesn't outlive its search.
   */
  searchText: string;
}

/**
 * Without reset, a page is merged through a Set, which keeps the order and drops repeats: [1, 2]
 * and [2, 3] give [1, 2, 3]. A featured answer goes into both lists, but replaces the safe one
 * whole.
 */
export const huddles = slice<HuddlesState>(
  {
    isFetchingRecommendedHuddles: false,
    recommendedHuddles: EMPTY_ARRAY,
    recommendedSafeHuddles: EMPTY_ARRAY,
    searchText: '',
  },
  (on, during) => [
    during(fetchRecommendedHuddlesConf, 'isFetchingRecommendedHuddles'),
    on(
      fetchRecommendedHuddlesConf.requestAction,
      ['limit', 'onlyFeatured', 'reset'],
      (state, { searchText = '' }) => ({ ...state, searchText }),
    ),
    on(
      fetchRecommendedHuddlesConf.successAction,
      ['response', 'reset', 'onlyFeatured'],
      (state, { response: { result }, reset, onlyFeatured }) => ({
        ...state,
        recommendedHuddles: reset ? result : [...new Set([...state.recommendedHuddles, ...result])],
        recommendedSafeHuddles: onlyFeatured ? result : state.recommendedSafeHuddles,
      }),
    ),
  ],
);
