import { now } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction, prepareAction } from '../../foundation/requestConf';
import { isReworded } from '../isReworded';
import type { Pk } from '../records';
import { patchForumThreadConf, type Answer } from '../requestConfs';
import { hasLostFile } from '../richMessage';
import { slice } from '../slice';
import { rehydrationComplete } from './statePersistence';

/** The forum post that the user is writing. */
export interface PostThreadState {
  isPosting: boolean;
  /** Whether a post that is out already is being changed. */
  isPatching: boolean;
  isMarketplace: boolean;
  notifyOnCreate: boolean;
  albumOnly: boolean;
  inAlbum: boolean;
  showOnTimeline: boolean;
  stagedText: string;
  stagedImageUrl: string | null;
  stagedMovieUrl: string | null;
  stagedMovieType: string | null;
  stagedImageHeight: number | null;
  stagedImageWidth: number | null;
  lastRoutePushOn: number | null;
  lastPostOnMs: number | null;
  lastPostPks: Pk[];
  /** The files of the photos that left from here, by their posts. */
  ownPhotos: Record<Pk, string>;
  /** What was sent and got no answer, and may be out all the same. */
  unanswered: (ThreadDestination & { imageUrl: string | null }) | null;
  /** The switches of a form that was opened while a post is still on its way. */
  nextSwitches: StagedData;
}

const NO_MEDIA = {
  stagedImageUrl: null,
  stagedMovieUrl: null,
  stagedMovieType: null,
  stagedImageHeight: null,
  stagedImageWidth: null,
};

const initialState: PostThreadState = {
  isPosting: false,
  isPatching: false,
  isMarketplace: false,
  notifyOnCreate: false,
  albumOnly: false,
  inAlbum: false,
  showOnTimeline: true,
  stagedText: '',
  ...NO_MEDIA,
  lastRoutePushOn: null,
  lastPostOnMs: null,
  lastPostPks: EMPTY_ARRAY,
  ownPhotos: {},
  unanswered: null,
  nextSwitches: {},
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
  movieType?: string | null;
  width?: number | null;
  height?: number | null;
}

export const updateStagedData = createAction<StagedData>('UPDATE_STAGED_DATA');
export const clearStagedMedia = createAction('CLEAR_STAGED_MEDIA');

export interface ThreadDestination {
  formKey?: string;
  bubbleId?: Pk | null;
  planId?: Pk | null;
  inAlbum?: boolean;
  bubbleSuggestionName?: string;
}
export const postThreadRequest = createAction<ThreadDestination>('POST_THREAD_REQUEST');
export const postThreadSuccess = prepareAction(
  'POST_THREAD_SUCCESS',
  (payload: Answer<Pk> & { keepDraft?: boolean }) => ({ payload: { ...payload, lastPostOnMs: now() } }),
);
export const postThreadFailure = createAction<unknown>('POST_THREAD_FAILURE');

export const setLastThreadRoutePush = createAction<number>('SET_LAST_THREAD_ROUTE_PUSH');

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
  movieType: 'stagedMovieType',
  width: 'stagedImageWidth',
  height: 'stagedImageHeight',
} as const;

function stage(state: PostThreadState, data: StagedData): PostThreadState {
  const next: Record<string, unknown> = { ...state };
  for (const [name, field] of Object.entries(COPIED))
    if (name in data) next[field] = data[name as keyof StagedData];
  for (const [name, field] of Object.entries(COPIED_WHEN_FILLED))
    if (data[name as keyof StagedData]) next[field] = data[name as keyof StagedData];
  // Whoever empties the text, or puts another one in its place at once, writes another post; whoever changes it bit by
  // bit makes one, however it reads in the end.
  const isReplaced = (text: string) => !state.unanswered?.imageUrl && !isReworded(state.stagedText, text);
  if (data.text === '' || (data.text && isReplaced(data.text))) next.unanswered = null;
  return next as unknown as PostThreadState;
}

const endPosting = (draft: PostThreadState, { nextSwitches }: PostThreadState) =>
  stage({ ...draft, isPosting: false, nextSwitches: {} }, nextSwitches);

export const postThread = slice<PostThreadState>(initialState, (on, during) => [
  on(updateStagedData, (state, data) =>
    state.isPosting && !('text' in data)
      ? { ...state, nextSwitches: { ...state.nextSwitches, ...data } }
      : stage(state, data),
  ),
  on(clearStagedMedia, NO_MEDIA),
  // The draft outlives the app, but nothing that was under way.
  on(rehydrationComplete, draft => ({
    ...draft,
    ...(hasLostFile({ imageUri: draft.stagedImageUrl, movieUri: draft.stagedMovieUrl }) && NO_MEDIA),
    isPosting: false,
    isPatching: false,
    lastRoutePushOn: null,
    lastPostOnMs: null,
    lastPostPks: EMPTY_ARRAY,
    ownPhotos: {},
    nextSwitches: {},
  })),
  on(postThreadRequest, (state, sent) => ({
    ...state,
    isPosting: true,
    unanswered: sent.formKey ? { ...sent, imageUrl: state.stagedImageUrl } : state.unanswered,
  })),
  on(postThreadFailure, state => endPosting(state, state)),
  on(postThreadSuccess, (state, { response, lastPostOnMs, keepDraft }) => ({
    // A community suggestion is sent on its own, past a post that may be half written.
    ...endPosting(keepDraft ? state : initialState, state),
    isPatching: state.isPatching,
    lastRoutePushOn: state.lastRoutePushOn,
    lastPostOnMs,
    lastPostPks: [response.result, ...state.lastPostPks],
    ownPhotos:
      state.stagedImageUrl && !keepDraft
        ? { ...state.ownPhotos, [response.result]: state.stagedImageUrl }
        : state.ownPhotos,
  })),
  on(setLastThreadRoutePush, (state, lastRoutePushOn) => ({ ...state, lastRoutePushOn })),
  during(patchForumThreadConf, 'isPatching'),
]);
