/*
 * Joins the slice reducers into one state tree and puts a single case on top of them, the end of a
 * sign-in. An action first reaches the root reducer, which settles whether the slices see the
 * present state or none, and then the combined reducer, where a slice gets just its own part. The
 * keys of the joined object are the names under which selectors find those parts, such as
 * `state.user` and `state.entities`, so renaming a key breaks its readers.
 */
import { combineReducers } from 'redux';

import { entities } from './entities';
import type { AnyAction } from './slice';
import { appConfig, devSettings } from './slices/appConfig';
import { commentDrafts } from './slices/commentDrafts';
import { contacts } from './slices/contacts';
import { convos } from './slices/convos';
import { decisions } from './slices/decisions';
import { diruva } from './slices/diruva';
import { feedCacheReducer } from './slices/feedCache';
import { formDrafts } from './slices/formDrafts';
import { gatherings } from './slices/gatherings';
import { globalSnacks } from './slices/globalSnacks';
import { huddles } from './slices/huddles';
import { looks } from './slices/looks';
import { navigation } from './slices/navigation';
import { notifications } from './slices/notifications';
import { outgoingComments } from './slices/outgoingComments';
import { peeps } from './slices/peeps';
import { place } from './slices/place';
import { plans } from './slices/plans';
import { postThread } from './slices/postThread';
import { potentials } from './slices/potentials';
import { privateMessages } from './slices/privateMessages';
import { profileEditing } from './slices/profileEditing';
import { friendAdd, ratingPrompt, viewCounts } from './slices/prompts';
import { requestStatusReducers } from './slices/requestStatus';
import { spaceNav, spaceTutorial } from './slices/spaceNav';
import { spaces } from './slices/spaces';
import { resetAll, statePersistenceReducer } from './slices/statePersistence';
import { tutorial } from './slices/tutorial';
import { loginPending, user } from './slices/user';
import { zadavFilter } from './slices/zadavFilter';

/** The whole state tree. */
const reducers = {
  ...requestStatusReducers,
  user,
  navigation,
  statePersistence: statePersistenceReducer,
  peeps,
  loginPending,
  entities,
  potentials,
  decisions,
  postThread,
  commentDrafts,
  outgoingComments,
  formDrafts,
  feedCache: feedCacheReducer,
  notifications,
  privateMessages,
  profileEditing,
  tutorial,
  ratingPrompt,
  friendAdd,
  convos,
  huddles,
  gatherings,
  devSettings,
  diruva,
  spaces,
  spaceTutorial,
  appConfig,
  spaceNav,
  globalSnacks,
  viewCounts,
  zadavFilter,
  place,
  plans,
  contacts,
  looks,
};

/**
 * Hands back the same tree object when no slice has changed. A slice that returns undefined makes
 * it throw, so each needs an initial state.
 */
const combined = combineReducers(reducers);

/**
 * Derived from the reducers, so a slice added above is typed for selectors at once.
 */
export type RootState = ReturnType<typeof combined>;

/** "RESET_ALL" ends a sign-in: every slice starts from nothing and then sees the action. */
export default function rootReducer(state: RootState | undefined, action: AnyAction): RootState {
  // Without a state, `combineReducers` passes undefined to the slices, which makes them fall back
  // to their initial values, just as at the store's first action.
  return combined(action.type === resetAll.type ? undefined : state, action);
}
