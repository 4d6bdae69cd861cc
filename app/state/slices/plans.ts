/*
 * Tracks the joining of plans by plan id, and when the story creation prompt was last shown. The
 * actions of joinPlanConf write one status per plan, the latest one winning. After rehydration,
 * settled joins and the prompt time stay, and only entries still at REQUESTING go.
 */
import { createAction } from '../../foundation/requestConf';
import type { Pk } from '../records';
import { joinPlanConf } from '../requestConfs';
import { slice } from '../slice';
import type { RequestStatus } from './peeps';
import { rehydrationComplete } from './statePersistence';

export interface PlansState {
  requestingJoinPlanIds: Record<Pk, RequestStatus>;
  /**
   * Comes from the timeMs of the action, so the reducer reads no clock; null until the prompt has
   * been shown once.
   */
  lastPromptedMs: number | null;
}

export type PromptModal = 'friendAddModal' | 'planStoryCreator';

export const maybePromptModals = createAction<{ modalTypes: PromptModal[] }>('MAYBE_PROMPT_MODALS');
export const planStoryCreationPromptShown = createAction<{ timeMs: number }>(
  'PLAN_STORY_CREATION_PROMPT_SHOWN',
);

/**
 * Spreads the state first, so that a join leaves lastPromptedMs alone.
 */
const mark =
  (status: RequestStatus) =>
  (state: PlansState, { planId }: { planId: Pk }): PlansState => ({
    ...state,
    requestingJoinPlanIds: { ...state.requestingJoinPlanIds, [planId]: status },
  });

export const plans = slice<PlansState>({ requestingJoinPlanIds: {}, lastPromptedMs: null }, on => [
  on(joinPlanConf.requestAction, mark('REQUESTING')),
  on(joinPlanConf.successAction, mark('SUCCESS')),
  on(joinPlanConf.failureAction, mark('FAILED')),
  on(planStoryCreationPromptShown, (state, { timeMs }) => ({ ...state, lastPromptedMs: timeMs })),
  // A join that ran when the app was closed is over, and nobody knows how it ended.
  on(rehydrationComplete, state => ({
    ...state,
    requestingJoinPlanIds: Object.fromEntries(
      Object.entries(state.requestingJoinPlanIds).filter(([, status]) => status !== 'REQUESTING'),
    ),
  })),
]);
