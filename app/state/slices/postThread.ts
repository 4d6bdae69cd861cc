import { now } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { Pk } from '../records';
import { patchForumThreadConf, type Answer } from '../requestConfs';

/** The forum post that the user is writing. */
export interface PostThreadState {
  isPosting: boolean;
  isMarketplace: boolean;
  notifyOnCreate: boolean;
  albumOnly: boolean;
  inAlbum: boolean;
  showOnTimeline: boolean;
  stagedText: string;
  stagedImageUrl: string | null;
  stagedMovieUrl: string | null;
  stagedImageHeight: number | null;
  stagedImageWidth: number | null;
  lastRoutePushOn: number | null;
  lastPostOnMs: number | null;
  lastPostPks: Pk[];
}

const initialState: PostThreadState = {
  isPosting: false,
  isMarketplace: false,
  notifyOnCreate: false,
  albumOnly: false,
  inAlbum: false,
  showOnTimeline: true,
  stagedText: '',
  stagedImageUrl: null,
  stagedMovieUrl: null,
  stagedImageHeight: null,
  stagedImageWidth: null,
  lastRoutePushOn: null,
  lastPostOnMs: null,
  lastPostPks: EMPTY_ARRAY,
};

export interface StagedData {
  text?: string;
  isMarketplace?: boolean;
  notifyOnCreate?: boolean;
  showOnTimeline?: boolean;
  albumOnly?: boolean;
  inAlbum?: boolean;
  imageUrl?: string | null;
  movieUrl?: string | null;
  width?: number | null;
  height?: number | null;
}

export const UPDATE_STAGED_DATA = 'UPDATE_STAGED_DATA';
export const updateStagedData = createAction<StagedData>(UPDATE_STAGED_DATA);
export const CLEAR_STAGED_MEDIA = 'CLEAR_STAGED_MEDIA';
export const clearStagedMedia = createAction(CLEAR_STAGED_MEDIA);

export interface ThreadDestination {
  bubbleId?: Pk | null;
  planId?: Pk | null;
  inAlbum?: boolean;
  bubbleSuggestionName?: string;
}
export const POST_THREAD_REQUEST = 'POST_THREAD_REQUEST';
export const POST_THREAD_SUCCESS = 'POST_THREAD_SUCCESS';
export const POST_THREAD_FAILURE = 'POST_THREAD_FAILURE';
export const postThreadRequest = createAction<ThreadDestination>(POST_THREAD_REQUEST);
export const postThreadSuccess = (payload: Answer & { keepDraft?: boolean }) => ({
  type: POST_THREAD_SUCCESS,
  payload: { ...payload, lastPostOnMs: now() },
});
export const postThreadFailure = createAction<unknown>(POST_THREAD_FAILURE);

export const SET_LAST_THREAD_ROUTE_PUSH = 'SET_LAST_THREAD_ROUTE_PUSH';
export const setLastThreadRoutePush = createAction<number>(SET_LAST_THREAD_ROUTE_PUSH);

const COPIED = {
  text: 'stagedText',
  isMarketplace: 'isMarketplace',
  notifyOnCreate: 'notifyOnCreate',
  showOnTimeline: 'showOnTimeline',
  albumOnly: 'albumOnly',
  inAlbum: 'inAlbum',
} as const;
// Media leave the draft only by being cleared, so an empty value says nothing.
const COPIED_WHEN_FILLED = {
  imageUrl: 'stagedImageUrl',
  movieUrl: 'stagedMovieUrl',
  width: 'stagedImageWidth',
  height: 'stagedImageHeight',
} as const;

function stage(state: PostThreadState, data: StagedData): PostThreadState {
  const next: Record<string, unknown> = { ...state };
  for (const [name, field] of Object.entries(COPIED))
    if (name in data) next[field] = data[name as keyof StagedData];
  for (const [name, field] of Object.entries(COPIED_WHEN_FILLED))
    if (data[name as keyof StagedData]) next[field] = data[name as keyof StagedData];
  return next as unknown as PostThreadState;
}

const posting = (isPosting: boolean) => (state: PostThreadState) => ({ ...state, isPosting });

export const postThread = createReducer<PostThreadState>(initialState, {
  [UPDATE_STAGED_DATA]: stage,
  [CLEAR_STAGED_MEDIA]: state => ({
    ...state,
    stagedImageUrl: null,
    stagedMovieUrl: null,
    stagedImageHeight: null,
    stagedImageWidth: null,
  }),
  [POST_THREAD_REQUEST]: posting(true),
  [POST_THREAD_FAILURE]: posting(false),
  [POST_THREAD_SUCCESS]: (state, { response, lastPostOnMs, keepDraft }) => ({
    // A community suggestion is sent on its own, past a post that may be half written.
    ...(keepDraft ? state : initialState),
    isPosting: false,
    lastRoutePushOn: state.lastRoutePushOn,
    lastPostOnMs,
    lastPostPks: [response.result, ...state.lastPostPks],
  }),
  [SET_LAST_THREAD_ROUTE_PUSH]: (state, _, { payload }) => ({ ...state, lastRoutePushOn: payload }),
  [patchForumThreadConf.requestActionType]: posting(true),
  [patchForumThreadConf.successActionType]: posting(false),
  [patchForumThreadConf.failureActionType]: posting(false),
});
