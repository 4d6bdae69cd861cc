import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { Pk } from '../records';
import { joinPlanConf } from '../requestConfs';
import type { RequestStatus } from './peeps';

export interface PlansState {
  requestingJoinPlanIds: Record<Pk, RequestStatus>;
  lastPromptedMs: number | null;
}

export type PromptModal = 'friendAddModal' | 'planStoryCreator';

export const MAYBE_PROMPT_MODALS = 'MAYBE_PROMPT_MODALS';
export const maybePromptModals = createAction<{ modalTypes: PromptModal[] }>(MAYBE_PROMPT_MODALS);
export const PLAN_STORY_CREATION_PROMPT_SHOWN = 'PLAN_STORY_CREATION_PROMPT_SHOWN';
export const planStoryCreationPromptShown = createAction<{ timeMs: number }>(
  PLAN_STORY_CREATION_PROMPT_SHOWN,
);

const mark =
  (status: RequestStatus) =>
  (state: PlansState, { planId }: { planId: Pk }): PlansState => ({
    ...state,
    requestingJoinPlanIds: { ...state.requestingJoinPlanIds, [planId]: status },
  });

export const plans = createReducer<PlansState>(
  { requestingJoinPlanIds: {}, lastPromptedMs: null },
  {
    [joinPlanConf.requestActionType]: mark('REQUESTING'),
    [joinPlanConf.successActionType]: mark('SUCCESS'),
    [joinPlanConf.failureActionType]: mark('FAILED'),
    [PLAN_STORY_CREATION_PROMPT_SHOWN]: (state, { timeMs }) => ({ ...state, lastPromptedMs: timeMs }),
    // A join that ran when the app was closed is over, and nobody knows how it ended.
    REHYDRATION_COMPLETE: state => ({
      ...state,
      requestingJoinPlanIds: Object.fromEntries(
        Object.entries(state.requestingJoinPlanIds).filter(([, status]) => status !== 'REQUESTING'),
      ),
    }),
  },
);
