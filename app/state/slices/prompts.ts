import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { Pk } from '../records';
import { postCommentConf } from '../requestConfs';
import { POST_THREAD_SUCCESS } from './postThread';
import { POST_PRIVATE_MESSAGE_SUCCESS } from './privateMessages';
import { LIKE_OBJ_SUCCESS } from './requestStatus';

export interface RatingPromptState {
  actionScore: number;
  hasRated: boolean;
  lastPromptedMs: number | null;
}

export const MAYBE_RATING_PROMPT = 'MAYBE_RATING_PROMPT';
export const maybeRatingPrompt = createAction(MAYBE_RATING_PROMPT);
export const rateAccept = createAction<{ timeMs: number }>('RATE_ACCEPT');
export const rateDeny = createAction<{ timeMs: number }>('RATE_DENY');

const score = (points: number) => (state: RatingPromptState) => ({
  ...state,
  actionScore: state.actionScore + points,
});

export const ratingPrompt = createReducer<RatingPromptState>(
  { actionScore: 0, hasRated: false, lastPromptedMs: null },
  {
    RATE_ACCEPT: (state, { timeMs }) => ({ ...state, hasRated: true, lastPromptedMs: timeMs }),
    RATE_DENY: (state, { timeMs }) => ({ ...state, hasRated: false, lastPromptedMs: timeMs }),
    [LIKE_OBJ_SUCCESS]: score(1),
    [POST_PRIVATE_MESSAGE_SUCCESS]: score(1),
    [postCommentConf.successActionType]: score(2),
    [POST_THREAD_SUCCESS]: score(3),
  },
);

export const promptFriendAddShown = createAction<{ timeMs: number }>('PROMPT_FRIEND_ADD_SHOWN');
export const friendAdd = createReducer<{ lastPromptedMs: number | null }>(
  { lastPromptedMs: null },
  { PROMPT_FRIEND_ADD_SHOWN: (_, { timeMs }) => ({ lastPromptedMs: timeMs }) },
);

export const RECORD_BUBBLE_VIEW = 'RECORD_BUBBLE_VIEW';
export const recordBubbleView = createAction<{ bubbleId: Pk }>(RECORD_BUBBLE_VIEW);
export const viewCounts = createReducer<{ bubbleViewCount: Record<Pk, number> }>(
  { bubbleViewCount: {} },
  {
    [RECORD_BUBBLE_VIEW]: ({ bubbleViewCount }, { bubbleId }: { bubbleId: Pk }) => ({
      bubbleViewCount: { ...bubbleViewCount, [bubbleId]: (bubbleViewCount[bubbleId] ?? 0) + 1 },
    }),
  },
);
