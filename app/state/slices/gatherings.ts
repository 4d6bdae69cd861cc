import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createReducer, requiring } from '../createReducer';
import type { Pk } from '../records';
import {
  fetchInvitableGatheringsConf,
  fetchRecommendedGatheringsConf,
  invitePeepToGatheringConf,
} from '../requestConfs';

export interface GatheringsState {
  isFetchingInvitableGatherings: boolean;
  isFetchingRecommendedGatherings: boolean;
  isInvitingPeep: boolean;
  invitableGatherings: Pk[];
  recommendedGatherings: Pk[];
}

const set = (change: Partial<GatheringsState>) => (state: GatheringsState) => ({ ...state, ...change });

export const gatherings = createReducer<GatheringsState>(
  {
    isFetchingInvitableGatherings: false,
    isFetchingRecommendedGatherings: false,
    isInvitingPeep: false,
    invitableGatherings: EMPTY_ARRAY,
    recommendedGatherings: EMPTY_ARRAY,
  },
  {
    [fetchRecommendedGatheringsConf.requestActionType]: set({ isFetchingRecommendedGatherings: true }),
    [fetchRecommendedGatheringsConf.successActionType]: requiring(['response'], (state, { response }) => ({
      ...state,
      isFetchingRecommendedGatherings: false,
      recommendedGatherings: response.result,
    })),
    [fetchRecommendedGatheringsConf.failureActionType]: set({ isFetchingRecommendedGatherings: false }),
    [fetchInvitableGatheringsConf.requestActionType]: requiring(
      ['peepId'],
      set({ isFetchingInvitableGatherings: true }),
    ),
    [fetchInvitableGatheringsConf.successActionType]: requiring(['response'], (state, { response }) => ({
      ...state,
      isFetchingInvitableGatherings: false,
      invitableGatherings: response.result,
    })),
    [fetchInvitableGatheringsConf.failureActionType]: set({ isFetchingInvitableGatherings: false }),
    [invitePeepToGatheringConf.requestActionType]: requiring(
      ['peepId', 'gatheringPk'],
      set({ isInvitingPeep: true }),
    ),
    [invitePeepToGatheringConf.successActionType]: set({ isInvitingPeep: false }),
    [invitePeepToGatheringConf.failureActionType]: set({ isInvitingPeep: false }),
  },
);
