import { LIKABLE_OBJ_TYPE, type LikableObjType } from '../../foundation/likes';
import type { RequestConf } from '../../foundation/requestConf';
import { createReducer, requiring } from '../createReducer';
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
  flagContentConf,
  postCommentConf,
  saveBubbleConf,
  savePulseConf,
  updatePeepBubbleAccessLevelConf,
  type Answer,
} from '../requestConfs';

// Small slices that only say whether a request is under way.

export const changeBubbleStatusRequest = changeBubbleStatusConf.requestAction;
export const flagContentRequest = flagContentConf.requestAction;
export const fetchCommentsRequest = fetchCommentsConf.requestAction;
export const postCommentRequest = postCommentConf.requestAction;
export const fetchLikesRequest = fetchLikesConf.requestAction;

// Upvotes carry their fields beside the type.
export const LIKE_OBJ_REQUEST = 'LIKE_OBJ_REQUEST';
export const LIKE_OBJ_SUCCESS = 'LIKE_OBJ_SUCCESS';
export const LIKE_OBJ_FAILURE = 'LIKE_OBJ_FAILURE';
export const likeObjRequest = (likableObjPk: Pk, likableObjType: LikableObjType, isPositive: boolean) => ({
  type: LIKE_OBJ_REQUEST,
  likableObjPk,
  likableObjType,
  isPositive,
});
export const likeObjSuccess = (response: Answer['response'], likableObjType: LikableObjType) => ({
  type: LIKE_OBJ_SUCCESS,
  response,
  likableObjType,
});
export const likeObjFailure = (likableObjType: LikableObjType, error: unknown) => ({
  type: LIKE_OBJ_FAILURE,
  likableObjType,
  error,
});

interface Tracked<Flag extends string> {
  flag: Flag;
  /** Payload fields that the request and the success must carry. */
  request?: string[];
  success?: string[];
}

type Types = Pick<RequestConf, 'requestActionType' | 'successActionType' | 'failureActionType'>;

/** A slice with one flag for each request that it follows: true until the request's next answer. */
function statusSlice<Flag extends string>(...rows: [Types, Tracked<Flag>][]) {
  type Status = Record<Flag, boolean>;
  const set = (flag: Flag, value: boolean, fields: string[] = []) =>
    requiring<Status>(fields, state => ({ ...state, [flag]: value }));
  return createReducer<Status>(
    Object.fromEntries(rows.map(([, { flag }]) => [flag, false])) as Status,
    Object.assign(
      {},
      ...rows.map(([types, { flag, request, success }]) => ({
        [types.requestActionType]: set(flag, true, request),
        [types.successActionType]: set(flag, false, success),
        [types.failureActionType]: set(flag, false),
      })),
    ),
  );
}

/** The same for one request whose latest outcome is kept in `error`. */
function statusSliceWithOutcome<Flag extends string>(types: Types, flag: Flag) {
  type Status = Record<Flag, boolean> & { error: unknown };
  const end = (state: Status, _: unknown, action: { payload?: unknown }): Status => ({
    ...state,
    [flag]: false,
    error: action.payload,
  });
  return createReducer<Status>({ [flag]: false, error: null } as Status, {
    [types.requestActionType]: state => ({ ...state, [flag]: true }),
    [types.successActionType]: end,
    [types.failureActionType]: end,
  });
}

const FLAG_BY_TYPE = {
  [LIKABLE_OBJ_TYPE.THREAD]: 'requestedLikeThread',
  [LIKABLE_OBJ_TYPE.COMMENT]: 'requestedLikeComment',
} as const;
type LikeStatus = Record<(typeof FLAG_BY_TYPE)[LikableObjType], boolean>;
const setLike =
  (value: boolean) =>
  (state: LikeStatus, _: unknown, { likableObjType }: { likableObjType: LikableObjType }): LikeStatus => ({
    ...state,
    [FLAG_BY_TYPE[likableObjType]]: value,
  });

export const requestStatusReducers = {
  artistBubbles: statusSlice([
    fetchArtistBubblesConf,
    { flag: 'isFetching', request: ['bubbleId'], success: ['response', 'bubbleId'] },
  ]),
  bubbleEdit: statusSliceWithOutcome(saveBubbleConf, 'isPosting'),
  bubbles: statusSlice([updatePeepBubbleAccessLevelConf, { flag: 'isFetching' }]),
  bubbleStatus: statusSlice([changeBubbleStatusConf, { flag: 'isPosting', request: ['bubbleId'] }]),
  flags: statusSlice([flagContentConf, { flag: 'isFetching', success: ['response'] }]),
  forumComments: statusSlice<'isSending' | 'isFetching'>(
    [
      postCommentConf,
      { flag: 'isSending', request: ['forumThreadPk', 'text', 'imageUri'], success: ['response'] },
    ],
    [fetchCommentsConf, { flag: 'isFetching', request: ['forumThreadPk', 'offset'], success: ['response'] }],
  ),
  forumThreads: statusSlice<'requestedSingle' | 'requestedDelete'>(
    [fetchSingleThreadConf, { flag: 'requestedSingle', request: ['forumThreadPk'], success: ['response'] }],
    [deleteForumThreadConf, { flag: 'requestedDelete' }],
  ),
  likeForumObj: createReducer<LikeStatus>(
    { requestedLikeThread: false, requestedLikeComment: false },
    {
      [LIKE_OBJ_REQUEST]: setLike(true),
      [LIKE_OBJ_SUCCESS]: setLike(false),
      [LIKE_OBJ_FAILURE]: setLike(false),
    },
  ),
  likesFetch: statusSlice([fetchLikesConf, { flag: 'isFetching' }]),
  pulse: statusSliceWithOutcome(savePulseConf, 'isPosting'),
  pulseExpire: statusSliceWithOutcome(expirePulseConf, 'isPosting'),
  pulseFetch: statusSliceWithOutcome(fetchPulseConf, 'isFetching'),
  schedule: statusSlice([
    fetchScheduleConf,
    { flag: 'isFetching', request: ['bubbleId'], success: ['response', 'bubbleId'] },
  ]),
  subbles: statusSlice([
    fetchSubbleConf,
    { flag: 'isFetching', request: ['pk'], success: ['response', 'pk'] },
  ]),
};
