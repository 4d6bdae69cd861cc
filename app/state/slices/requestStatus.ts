import { LIKABLE_OBJ_TYPE, type LikableObjType } from '../../foundation/constants';
import { createAction, type RequestConf } from '../../foundation/requestConf';
import { createReducer, requiring } from '../createReducer';
import type { AccessLevel, JoinedStatus } from '../../foundation/constants';
import type { Pk } from '../records';
import {
  deleteForumThreadConf,
  expirePulseConf,
  fetchArtistBubblesConf,
  fetchPulseConf,
  fetchScheduleConf,
  fetchSingleThreadConf,
  fetchSubbleConf,
  saveBubbleConf,
  savePulseConf,
  updatePeepBubbleAccessLevelConf,
  type Answer,
} from '../requestConfs';

// Small slices that only say whether a request is under way.

export const CHANGE_BUBBLE_STATUS_REQUEST = 'CHANGE_BUBBLE_STATUS_REQUEST';
export const CHANGE_BUBBLE_STATUS_SUCCESS = 'CHANGE_BUBBLE_STATUS_SUCCESS';
export const CHANGE_BUBBLE_STATUS_FAILURE = 'CHANGE_BUBBLE_STATUS_FAILURE';
export interface BubbleStatusChange {
  bubbleId: Pk;
  joinedStatus?: JoinedStatus;
  accessLevel?: AccessLevel;
  notificationsEnabled?: boolean;
  [field: string]: unknown;
}
export const changeBubbleStatusRequest = createAction<BubbleStatusChange>(CHANGE_BUBBLE_STATUS_REQUEST);
export const changeBubbleStatusSuccess = createAction<Answer>(CHANGE_BUBBLE_STATUS_SUCCESS);
export const changeBubbleStatusFailure = createAction<unknown>(CHANGE_BUBBLE_STATUS_FAILURE);

export const FLAG_CONTENT_REQUEST = 'FLAG_CONTENT_REQUEST';
export const FLAG_CONTENT_SUCCESS = 'FLAG_CONTENT_SUCCESS';
export const FLAG_CONTENT_FAILURE = 'FLAG_CONTENT_FAILURE';
export const flagContentRequest = createAction<Record<string, unknown>>(FLAG_CONTENT_REQUEST);
export const flagContentSuccess = createAction<{ response: unknown }>(FLAG_CONTENT_SUCCESS);
export const flagContentFailure = createAction<unknown>(FLAG_CONTENT_FAILURE);

export const FETCH_COMMENTS_REQUEST = 'FETCH_COMMENTS_REQUEST';
export const FETCH_COMMENTS_SUCCESS = 'FETCH_COMMENTS_SUCCESS';
export const FETCH_COMMENTS_FAILURE = 'FETCH_COMMENTS_FAILURE';
export const fetchCommentsRequest = createAction<{ forumThreadPk: Pk; offset: number; limit?: number }>(
  FETCH_COMMENTS_REQUEST,
);
export const fetchCommentsSuccess = createAction<Answer>(FETCH_COMMENTS_SUCCESS);
export const fetchCommentsFailure = createAction<unknown>(FETCH_COMMENTS_FAILURE);

export const POST_COMMENT_REQUEST = 'POST_COMMENT_REQUEST';
export const POST_COMMENT_SUCCESS = 'POST_COMMENT_SUCCESS';
export const POST_COMMENT_FAILURE = 'POST_COMMENT_FAILURE';
export const postCommentRequest = createAction<{
  forumThreadPk: Pk;
  text: string;
  imageUri: string | null;
  parentCommentPk?: Pk;
}>(POST_COMMENT_REQUEST);
export const postCommentSuccess = createAction<Answer>(POST_COMMENT_SUCCESS);
export const postCommentFailure = createAction<unknown>(POST_COMMENT_FAILURE);

export const FETCH_LIKES_REQUEST = 'FETCH_LIKES_REQUEST';
export const FETCH_LIKES_SUCCESS = 'FETCH_LIKES_SUCCESS';
export const FETCH_LIKES_FAILURE = 'FETCH_LIKES_FAILURE';
export const fetchLikesRequest = createAction<{ likableObjPk: Pk; likableObjType: LikableObjType }>(
  FETCH_LIKES_REQUEST,
);
export const fetchLikesSuccess = createAction<Answer>(FETCH_LIKES_SUCCESS);
export const fetchLikesFailure = createAction<unknown>(FETCH_LIKES_FAILURE);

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

const typesOf = (name: string): Types => ({
  requestActionType: `${name}_REQUEST`,
  successActionType: `${name}_SUCCESS`,
  failureActionType: `${name}_FAILURE`,
});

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
  bubbleStatus: statusSlice([typesOf('CHANGE_BUBBLE_STATUS'), { flag: 'isPosting', request: ['bubbleId'] }]),
  flags: statusSlice([typesOf('FLAG_CONTENT'), { flag: 'isFetching', success: ['response'] }]),
  forumComments: statusSlice<'isSending' | 'isFetching'>(
    [
      typesOf('POST_COMMENT'),
      { flag: 'isSending', request: ['forumThreadPk', 'text', 'imageUri'], success: ['response'] },
    ],
    [
      typesOf('FETCH_COMMENTS'),
      { flag: 'isFetching', request: ['forumThreadPk', 'offset'], success: ['response'] },
    ],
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
  likesFetch: statusSlice([typesOf('FETCH_LIKES'), { flag: 'isFetching' }]),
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
