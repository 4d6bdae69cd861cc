/*
 * Holds two independent lists of gathering keys and the flags for their requests and for an
 * invitation. Each successful answer replaces its list whole, while a failure lowers the flag and
 * keeps the former list. Inviting someone touches neither list.
 */
import { EMPTY_ARRAY } from '../../foundation/frozen';
import type { Pk } from '../records';
import {
  fetchInvitableGatheringsConf,
  fetchRecommendedGatheringsConf,
  invitePeepToGatheringConf,
} from '../requestConfs';
import { slice } from '../slice';

export interface GatheringsState {
  isFetchingInvitableGatherings: boolean;
  isFetchingRecommendedGatherings: boolean;
  isInvitingPeep: boolean;
  invitableGatherings: Pk[];
  recommendedGatherings: Pk[];
}

/**
 * Fields named in a row are checked before its change runs: a request for invitable gatherings
 * without peepId throws, and the state stays as it was.
 */
export const gatherings = slice<GatheringsState>(
  {
    isFetchingInvitableGatherings: false,
    isFetchingRecommendedGatherings: false,
    isInvitingPeep: false,
    invitableGatherings: EMPTY_ARRAY,
    recommendedGatherings: EMPTY_ARRAY,
  },
  (on, during) => [
    during(fetchRecommendedGatheringsConf, 'isFetchingRecommendedGatherings'),
    on(fetchRecommendedGatheringsConf.successAction, ['response'], (state, { response }) => ({
      ...state,
      recommendedGatherings: response.result,
    })),
    during(fetchInvitableGatheringsConf, 'isFetchingInvitableGatherings', ['peepId']),
    on(fetchInvitableGatheringsConf.successAction, ['response'], (state, { response }) => ({
      ...state,
      invitableGatherings: response.result,
    })),
    during(invitePeepToGatheringConf, 'isInvitingPeep', ['peepId', 'gatheringPk']),
  ],
);
