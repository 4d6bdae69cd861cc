/*
 * Gathers the counters and times that tell when a prompt may be shown: a score of what the user
 * has done, their answer to the rating prompt, when the friend prompt last appeared, and the views
 * of each bubble. The score grows on success actions that other slices define, so a request alone
 * adds nothing. Times arrive inside the actions, which keeps the reducers free of the clock.
 */
import { createAction } from '../../foundation/requestConf';
import type { Pk } from '../records';
import { postCommentConf } from '../requestConfs';
import { slice } from '../slice';
import { postThreadSuccess } from './postThread';
import { postPrivateMessageSuccess } from './privateMessages';
import { likeObjSuccess } from './requestStatus';

export interface RatingPromptState {
  actionScore: number;
  hasRated: boolean;
  lastPromptedMs: number | null;
}

export const maybeRatingPrompt = createAction('MAYBE_RATING_PROMPT');
export const rateAccept = createAction<{ timeMs: number }>('RATE_ACCEPT');
export const rateDeny = createAction<{ timeMs: number }>('RATE_DENY');

/**
 * Returns a reducer that ignores the payload, so one helper serves actions of different shapes. A
 * liked post and a new thread together give 1 + 3 = 4.
 */
const score = (points: number) => (state: RatingPromptState) => ({
  ...state,
  actionScore: state.actionScore + points,
});

export const ratingPrompt = slice<RatingPromptState>(
  { actionScore: 0, hasRated: false, lastPromptedMs: null },
  on => [
    on(rateAccept, (state, { timeMs }) => ({ ...state, hasRated: true, lastPromptedMs: timeMs })),
    on(rateDeny, (state, { timeMs }) => ({ ...state, hasRated: false, lastPromptedMs: timeMs })),
    on(likeObjSuccess, score(1)),
    on(postPrivateMessageSuccess, score(1)),
    on(postCommentConf.successAction, score(2)),
    on(postThreadSuccess, score(3)),
  ],
);

export const promptFriendAddShown = createAction<{ timeMs: number }>('PROMPT_FRIEND_ADD_SHOWN');
export const friendAdd = slice<{ lastPromptedMs: number | null }>({ lastPromptedMs: null }, on => [
  on(promptFriendAddShown, (_, { timeMs }) => ({ lastPromptedMs: timeMs })),
]);

export const recordBubbleView = createAction<{ bubbleId: Pk }>('RECORD_BUBBLE_VIEW');
/**
 * A bubble without an entry counts from 0, so its first view stores 1 and its second 2.
 */
export const viewCounts = slice<{ bubbleViewCount: Record<Pk, number> }>({ bubbleViewCount: {} }, on => [
  on(recordBubbleView, ({ bubbleViewCount }, { bubbleId }) => ({
    bubbleViewCount: { ...bubbleViewCount, [bubbleId]: (bubbleViewCount[bubbleId] ?? 0) + 1 },
  })),
]);
