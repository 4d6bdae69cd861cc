/*
 * Tracks requests under way as flags, one small slice for each area, and gathers them in one
 * object of reducers. Most flags are tied to a request configuration through `during`; upvotes
 * instead have three actions of their own, because the choice has to be remembered for each object
 * until its answer comes. The pulse slices also keep what the latest answer carried, and one of
 * them keeps the text until it is saved.
 */
import { LIKABLE_OBJ_TYPE, type LikableObjType } from '../../foundation/likes';
import { prepareAction, type RequestConf } from '../../foundation/requestConf';
import type { Pk } from '../records';
import {
  changeBubbleStatusConf,
  deleteForumThreadConf,
  expirePulseConf,
  fetchArtistBubblesConf,
  fetchCommentsConf,
  fetchLikesConf,
  fetchPulseConf,
  fetchScheduleConf,
  fetchSingleThreadConf,
  fetchSubbleConf,
  postCommentConf,
  savePulseConf,
  updatePeepBubbleAccessLevelConf,
  type Answer,
} from '../requestConfs';
import { slice, type FlagOf } from '../slice';

// Small slices that only say whether a request is under way.

export const changeBubbleStatusRequest = changeBubbleStatusConf.requestAction;
/** @public */
export const fetchCommentsRequest = fetchCommentsConf.requestAction;
/** @public */
export const postCommentRequest = postCommentConf.requestAction;
/** @public */
export const fetchLikesRequest = fetchLikesConf.requestAction;

// Upvotes carry their fields beside the type.
export const likeObjRequest = prepareAction(
  'LIKE_OBJ_REQUEST',
  (likableObjPk: Pk, likableObjType: LikableObjType, isPositive: boolean) => ({
    likableObjPk,
    likableObjType,
    isPositive,
  }),
);
/**
 * The response names the object only by `result`, so its type travels beside it; the reducer needs
 * both to find the flag and the remembered choice.
 */
export const likeObjSuccess = prepareAction(
  'LIKE_OBJ_SUCCESS',
  (response: Answer['response'], likableObjType: LikableObjType) => ({ response, likableObjType }),
);
/**
 * There is no response to read the key from here, so the caller passes it back together with the
 * type.
 */
export const likeObjFailure = prepareAction(
  'LIKE_OBJ_FAILURE',
  (likableObjType: LikableObjType, error: unknown, likableObjPk: Pk) => ({
    likableObjType,
    error,
    likableObjPk,
  }),
);

interface Outcome {
  /** What the latest answer carried, success or not. */
  error: unknown;
}

/**
 * A failure leaves `unsavedText` as the request set it, so the text can be offered again; only a
 * success empties it.
 */
interface PulseStatus extends Outcome {
  isPosting: boolean;
  /** What the user wrote, until the server has it. */
  unsavedText: string;
}

/**
 * Builds a slice with one flag and the latest outcome. Both answers write their payload to
 * `error`, so a success replaces the error of an earlier attempt with its own payload.
 */
const withOutcome = <State extends Outcome, Request, Success>(
  initialState: State,
  flag: FlagOf<State>,
  conf: RequestConf<Request, Success>,
) =>
  slice<State>(initialState, (on, during) => [
    during(conf, flag),
    on(conf.successAction, (state, error) => ({ ...state, error })),
    on(conf.failureAction, (state, error) => ({ ...state, error })),
  ]);

/**
 * Posts and comments have separate flags, so an answer about a post does not end the wait for a
 * comment.
 */
const FLAG_BY_TYPE = {
  [LIKABLE_OBJ_TYPE.THREAD]: 'requestedLikeThread',
  [LIKABLE_OBJ_TYPE.COMMENT]: 'requestedLikeComment',
} as const;
/**
 * The flag names are taken from the table above, so a new likable type also needs an entry there
 * and a starting value in the slice.
 */
interface LikeStatus extends Record<(typeof FLAG_BY_TYPE)[LikableObjType], boolean> {
  /** What the user chose and the server has not answered yet. */
  chosen: Partial<Record<string, boolean>>;
}

/**
 * The type is part of the key because a post and a comment may have the same number: `forumThreads
 * 1` and `forumComments 1` stay apart.
 */
const likeKey = (type: LikableObjType, pk: Pk) => `${type} ${pk}`;
/** What the user has just made of a post or comment; nothing once the server has answered. */
export const selectChosenLike = (state: { likeForumObj: LikeStatus }, type: LikableObjType, pk: Pk) =>
  state.likeForumObj.chosen[likeKey(type, pk)];

/**
 * Serves all three upvote actions. With `isPositive` given, the request has begun; without it, an
 * answer has come and the choice is set to undefined. The test is against undefined because false
 * is a choice too, namely an upvote taken back. The flag is shared by all objects of a type, while
 * `chosen` is kept for each object.
 */
const setLike = (state: LikeStatus, type: LikableObjType, pk: Pk, isPositive?: boolean): LikeStatus => ({
  ...state,
  [FLAG_BY_TYPE[type]]: isPositive !== undefined,
  chosen: { ...state.chosen, [likeKey(type, pk)]: isPositive },
});

/**
 * Several slices start from this same object, so a reducer must replace it and never write to it.
 */
const FETCHING = { isFetching: false };
const POSTING = { isPosting: false };

/**
 * The last list given to `during` names the fields that a success must carry: a
 * `fetchScheduleConf` success with a response but no `bubbleId` throws. The upvote cases read
 * their fields from the third argument, the action itself, since these do not sit in a payload.
 */
export const requestStatusReducers = {
  artistBubbles: slice(FETCHING, (_, during) => [
    during(fetchArtistBubblesConf, 'isFetching', ['bubbleId'], ['response', 'bubbleId']),
  ]),
  bubbles: slice(FETCHING, (_, during) => [during(updatePeepBubbleAccessLevelConf, 'isFetching')]),
  bubbleStatus: slice({ ...POSTING, numChanged: 0 }, (on, during) => [
    during(changeBubbleStatusConf, 'isPosting', ['bubbleId']),
    on(changeBubbleStatusConf.successAction, state => ({ ...state, numChanged: state.numChanged + 1 })),
  ]),
  forumComments: slice({ isSending: false, isFetching: false }, (_, during) => [
    during(postCommentConf, 'isSending', ['forumThreadPk', 'text', 'imageUri'], ['response']),
    during(fetchCommentsConf, 'isFetching', ['forumThreadPk', 'offset'], ['response']),
  ]),
  forumThreads: slice({ requestedSingle: false, requestedDelete: false }, (_, during) => [
    during(fetchSingleThreadConf, 'requestedSingle', ['forumThreadPk'], ['response']),
    during(deleteForumThreadConf, 'requestedDelete'),
  ]),
  likeForumObj: slice<LikeStatus>(
    { requestedLikeThread: false, requestedLikeComment: false, chosen: {} },
    on => [
      on(likeObjRequest, (state, _, { likableObjType, likableObjPk, isPositive }) =>
        setLike(state, likableObjType, likableObjPk, isPositive),
      ),
      on(likeObjSuccess, (state, _, { likableObjType, response }) =>
        setLike(state, likableObjType, response.result as Pk),
      ),
      on(likeObjFailure, (state, _, { likableObjType, likableObjPk }) =>
        setLike(state, likableObjType, likableObjPk),
      ),
    ],
  ),
  likesFetch: slice(FETCHING, (_, during) => [during(fetchLikesConf, 'isFetching')]),
  pulse: slice<PulseStatus>({ ...POSTING, error: null, unsavedText: '' }, (on, during) => [
    during(savePulseConf, 'isPosting'),
    on(savePulseConf.requestAction, (state, { text }) => ({ ...state, unsavedText: text })),
    on(savePulseConf.successAction, (state, error) => ({ ...state, error, unsavedText: '' })),
    on(savePulseConf.failureAction, (state, error) => ({ ...state, error })),
  ]),
  pulseExpire: withOutcome({ ...POSTING, error: null }, 'isPosting', expirePulseConf),
  pulseFetch: withOutcome({ ...FETCHING, error: null }, 'isFetching', fetchPulseConf),
  schedule: slice(FETCHING, (_, during) => [
    during(fetchScheduleConf, 'isFetching', ['bubbleId'], ['response', 'bubbleId']),
  ]),
  subbles: slice(FETCHING, (_, during) => [
    during(fetchSubbleConf, 'isFetching', ['pk'], ['response', 'pk']),
  ]),
};
