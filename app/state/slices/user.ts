/*
 * Keeps what the app knows about the user: session, tokens, notification switches, counters,
 * places and the times of some prompts. Server answers arrive as success actions, and a few copy
 * functions take from them what they tell and leave the rest as it was. A flipped switch waits in
 * `unsavedSwitches` beside the last known server value until an answer agrees or its request
 * fails. loginSuccess has to come first, because most copying finds the user's record by the
 * `vxPk` that it sets. Whether a sign-in is running is told by a small reducer of its own.
 */
import { PEEP_META_NUM_SUPERCRUSHES_LEFT, PEEP_META_STORE_KEY_TO_PARAM } from '../../foundation/peepMeta';
import type { GeoPoint } from '../../foundation/places';
import { createAction, prepareAction } from '../../foundation/requestConf';
import { AUTH_STATES, type AuthState, type OkoventName } from '../../foundation/session';
import { syncEntities } from '../entities';
import type { Entities, Peep, Pk } from '../records';
import {
  crushPeepConf,
  fetchAppConfigConf,
  fetchNotificationsConf,
  fetchPeepConf,
  fetchPeepMetaConf,
  fetchPotentialsConf,
  postProfileEditConf,
  requestFriendConf,
  type Answer,
} from '../requestConfs';
import { slice, type AnyAction } from '../slice';
import { rehydrationComplete } from './statePersistence';

export type SignInMethod = 'facebook' | 'google' | 'apple' | 'phone';

/** The server's notification switches, by the names that the app gives them. */
export const NOTIFICATION_SWITCHES = {
  notifyForMessages: 'notifications_for_messages',
  notifyForComments: 'notifications_for_comments',
  notifyForUpvotes: 'notifications_for_likes',
  notifyForTrending: 'notifications_for_trending',
  notifyForFriendActivity: 'notifications_for_friend_activity',
  notifyForCrushes: 'notifications_for_crushes',
  notifyForHuddleMessages: 'notifications_for_huddle_messages',
} as const satisfies Record<string, keyof Peep>;
/**
 * Derived from the map, so a switch added there also reaches the state, the patches and the
 * copying. The compiler then asks for its starting value in initialState.
 */
export type NotificationSwitch = keyof typeof NOTIFICATION_SWITCHES;

type Counter = keyof typeof PEEP_META_STORE_KEY_TO_PARAM;

/**
 * The count of supercrushes is taken out of the inherited counters because it may be null, and an
 * interface can't widen a field that it inherits.
 */
export interface UserState
  extends Record<NotificationSwitch, boolean>, Record<Exclude<Counter, 'numSuperCrushesLeft'>, number> {
  /** Null until the server has told it. */
  numSuperCrushesLeft: number | null;
  authState: AuthState;
  /** Credentials: no log line carries them, and `fbToken` is stored only in the secure store. */
  fbToken: string | null;
  /**
   * Changes apart from the permission in `notificationsEnabled`: an update that names one of them
   * leaves the other.
   */
  fcmToken: string | null;
  countryCode: string | null;
  /**
   * The user's own pk. While it is null, peepIn finds no record, so copyOwnPeep and copyPeepMeta
   * take nothing from the user's record.
   */
  vxPk: Pk | null;
  currentZadavPk: Pk | null;
  okoMatchPk: Pk | null;
  /**
   * One flag for all patches, not a count: any success or failure of a patch ends it.
   */
  isPatching: boolean;
  /** As the user has just flipped them, until the server has agreed. */
  unsavedSwitches: Partial<Record<NotificationSwitch, boolean>>;
  /**
   * False before sign-in. Later it comes from loginSuccess, then from the user's record whenever
   * that tells it.
   */
  active: boolean;
  notificationsEnabled: boolean;
  ownSpaceId: Pk | null;
  /**
   * Set on the device's side by setCurrentLocation, independently of what a patch has told the
   * server.
   */
  currentLocation: GeoPoint | null;
  /** Where the server knows the user to be. */
  toldLocation: GeoPoint | null;
  isContactsAuthorized: boolean;
  ownPhotoThumbUrl: string | null;
  ownFeaturedPlan: Pk | null;
  /**
   * Null until the first time. The action brings the time, so the reducer never reads a clock.
   */
  lastPromptPhoneVerifyMs: number | null;
  lastAcceptNsfwHuddleMs: number | null;
}

/**
 * Logging out returns to these values, so each must suit a state without a user. Switches start as
 * on, which is also what they show until the server tells otherwise.
 */
const initialState: UserState = {
  authState: AUTH_STATES.LOGGED_OUT,
  fbToken: null,
  countryCode: null,
  vxPk: null,
  currentZadavPk: null,
  fcmToken: null,
  okoMatchPk: null,
  isPatching: false,
  unsavedSwitches: {},
  active: false,
  notificationsEnabled: true,
  notifyForMessages: true,
  notifyForComments: true,
  notifyForUpvotes: true,
  notifyForTrending: true,
  notifyForFriendActivity: true,
  notifyForCrushes: true,
  notifyForHuddleMessages: true,
  numSuperCrushesLeft: null,
  numPcrushesReceivedLocal: 0,
  newMessageCount: 0,
  newNotifCount: 0,
  numFriendRequestPending: 0,
  ownSpaceId: null,
  currentLocation: null,
  toldLocation: null,
  isContactsAuthorized: false,
  ownPhotoThumbUrl: null,
  ownFeaturedPlan: null,
  lastPromptPhoneVerifyMs: null,
  lastAcceptNsfwHuddleMs: null,
};

export const loginRequest = createAction<{ method: SignInMethod }>('LOGIN_REQUEST');
/**
 * `active` is true unless the caller says otherwise. A sign-in without a token is allowed, and the
 * reducer then stores null.
 */
export const loginSuccess = prepareAction(
  'LOGIN_SUCCESS',
  (fbToken: string | undefined, vxPk: Pk, active: boolean = true) => ({ fbToken, vxPk, active }),
);
export const loginFailure = createAction('LOGIN_FAILURE');
export const logout = createAction('LOGOUT');

/**
 * A field that is left out keeps its value, so this action can't clear the push token; logging out
 * does.
 */
export const updateRemoteNotificationStatus = createAction<{
  fcmToken?: string;
  notificationsEnabled?: boolean;
}>('UPDATE_REMOTE_NOTIFICATION_STATUS');
export const updateCountryCode = createAction<{ countryCode: string }>('UPDATE_COUNTRY_CODE');

/**
 * Only the switches are held as unsaved by the reducer. Other fields, such as the handle, pass
 * through without a mark in the state.
 */
export type ProfilePatch = Partial<Record<NotificationSwitch, boolean>> & {
  notificationsEnabled?: boolean;
  phoneNumber?: string;
  email?: string;
  handle?: string;
};
/**
 * Without a payload the request still counts as patching, but marks no switch as unsaved.
 */
export const patchProfileRequest = createAction<ProfilePatch | undefined>('PATCH_PROFILE_REQUEST');
export const patchProfileSuccess = createAction<Answer<Pk> & { position?: GeoPoint | null }>(
  'PATCH_PROFILE_SUCCESS',
);
/**
 * `patch` should be what the failed request carried: the reducer drops the unsaved switches whose
 * values equal it. Without it none is dropped.
 */
export const patchProfileFailure = createAction<{ error: unknown; patch?: ProfilePatch }>(
  'PATCH_PROFILE_FAILURE',
);

export const setOkoMatchPk = createAction<{ matchPk: Pk }>('SET_OKO_MATCH_PK');
export const sendOkoventRequest = createAction<{ name: OkoventName }>('SEND_OKOVENT_REQUEST');

export const postAccountDeletion = createAction<{ requestedDeletionOn: string | null; reasonText?: string }>(
  'POST_ACCOUNT_DELETION',
);
export const postAccountDeletionSuccess = createAction<Answer<Pk>>('POST_ACCOUNT_DELETION_SUCCESS');
export const postAccountDeletionFailure = createAction<unknown>('POST_ACCOUNT_DELETION_FAILURE');

export const setCurrentZadavPk = createAction<{ pk: Pk | null }>('SET_CURRENT_ZADAV_PK');
export const setCurrentLocation = createAction<{ location: GeoPoint | null }>('SET_CURRENT_LOCATION');
export const setIsContactsAuthorized = createAction<{ isContactsAuthorized: boolean }>(
  'SET_IS_CONTACTS_AUTHORIZED',
);
export const didPromptPhoneVerify = createAction<{ timeMs: number }>('DID_PROMPT_PHONE_VERIFY');
export const didAcceptNsfwHuddle = createAction<{ timeMs: number }>('DID_ACCEPT_NSFW_HUDDLE');

/** An answer with the user's counters, in a field of their own or among its own fields. */
interface Response {
  entities?: Partial<Entities>;
  peepMeta?: object;
  /**
   * Counters lie under the server's names with unknown types, so the readers below cast the values
   * without checking them.
   */
  [counter: string]: unknown;
}

/**
 * Gives undefined for a missing answer, a falsy pk or an absent record, so callers need just one
 * check.
 */
const peepIn = (response: Response | undefined, pk: unknown): Peep | undefined =>
  pk ? response?.entities?.peeps?.[pk as Pk] : undefined;

const switchNames = Object.keys(NOTIFICATION_SWITCHES) as NotificationSwitch[];
/** The switches as the server has them; one that it doesn't tell stays as it is. */
const switchesOf = (state: UserState, peep: Peep) =>
  Object.fromEntries(switchNames.map(name => [name, peep[NOTIFICATION_SWITCHES[name]] ?? state[name]]));

/**
 * Takes only switches that are really present, so a missing one doesn't turn up as undefined. From
 * a patch with `notifyForUpvotes: false` and a handle, only the switch is left.
 */
const pickSwitches = (
  fields: Partial<Record<string, unknown>>,
  isWanted: (name: NotificationSwitch, isOn: unknown) => boolean,
): UserState['unsavedSwitches'] =>
  Object.fromEntries(
    switchNames
      .filter(name => name in fields && isWanted(name, fields[name]))
      .map(name => [name, fields[name]]),
  );

/**
 * Uses the first photo. With an empty list, or none, the former thumbnail stays.
 */
const thumbOf = (state: UserState, peep: Peep) => peep.photos?.[0]?.image_thumb_url ?? state.ownPhotoThumbUrl;

/**
 * Settles a saved profile. An unsaved switch is dropped once the server's value equals it: with
 * false waiting, an answer of false removes it, while true leaves it waiting for its own request.
 */
function copyOwnPeep(state: UserState, { response }: { response?: Response }): UserState {
  const peep = peepIn(response, state.vxPk);
  // Without the user's record there is nothing to compare, so only the patching ends and the
  // unsaved switches stay.
  if (!peep) return { ...state, isPatching: false };
  const switches = switchesOf(state, peep);
  return {
    ...state,
    ...switches,
    // The answer to an earlier change knows nothing of a later one.
    unsavedSwitches: pickSwitches(state.unsavedSwitches, (name, isOn) => isOn !== switches[name]),
    active: peep.active ?? state.active,
    isPatching: false,
    ownPhotoThumbUrl: thumbOf(state, peep),
    ...storyOf(peep),
  };
}

/** An answer that doesn't tell the weekly story leaves it as it is. */
const storyOf = (peep: Peep) =>
  'featured_plan' in peep ? { ownFeaturedPlan: peep.featured_plan ?? null } : {};

/**
 * Handles any fetched profile. The supercrush count is taken in either case, the other fields only
 * from the user's own. Patching and unsaved switches are left alone, since a fetch settles no
 * change.
 */
function copyOwnProfile(
  state: UserState,
  { response, isSelf }: { response: Response; isSelf?: boolean },
): UserState {
  // The rest builds on `next`, not on `state`; otherwise the new count would be lost.
  const next = copySuperCrushes(state, { response });
  // The record is found by the answer's `result`, not by `vxPk`; `isSelf` vouches that it is the
  // user's.
  const peep = isSelf ? peepIn(response, response.result) : undefined;
  if (!peep) return next;
  return {
    ...next,
    ...switchesOf(next, peep),
    active: peep.active ?? next.active,
    ownSpaceId: peep.space ?? next.ownSpaceId,
    ownPhotoThumbUrl: thumbOf(next, peep),
    ...storyOf(peep),
  };
}

function copySuperCrushes(state: UserState, { response }: { response?: Response }): UserState {
  const left = response?.[PEEP_META_NUM_SUPERCRUSHES_LEFT];
  // Undefined means that the answer doesn't tell the count; zero is a value like any other. When 2
  // meets 2, the same object comes back.
  return left === undefined || left === state.numSuperCrushesLeft
    ? state
    : { ...state, numSuperCrushesLeft: left as number };
}

/** The counters that an answer carries, and what it says about the user. Unchanged values keep the slice. */
function copyPeepMeta(state: UserState, { response }: { response?: Response }): UserState {
  if (!response) return state;
  // Once `peepMeta` is there, counters beside it are not read.
  const counters = (response.peepMeta ?? response) as Record<string, unknown>;
  const peep = peepIn(response, state.vxPk);
  const changes: Partial<UserState> = peep
    ? {
        ownPhotoThumbUrl: thumbOf(state, peep),
        ...storyOf(peep),
      }
    : {};
  // Only an explicit false clears the story. A plan that comes without `active` leaves it.
  if (response.entities?.plans?.[state.ownFeaturedPlan ?? 0]?.active === false)
    changes.ownFeaturedPlan = null;
  // `in` rather than a truth test, so that a count of 0 replaces a former 4.
  for (const [field, param] of Object.entries(PEEP_META_STORE_KEY_TO_PARAM))
    if (param in counters) changes[field as Counter] = counters[param] as number;
  // Comparing by identity is enough because all these values are plain numbers, strings or null.
  // An object or array among them would look changed each time and renew the slice.
  const changed = Object.entries(changes).some(([field, value]) => state[field as keyof UserState] !== value);
  return changed ? { ...state, ...changes } : state;
}

/**
 * loginSuccess keeps the fields that it doesn't name, so it is logout that clears what belonged to
 * the former user. After a saved patch `toldLocation` moves only if the action carries a position;
 * otherwise the server is still taken to know the old one.
 */
export const user = slice<UserState>(initialState, on => [
  on(loginSuccess, (state, _, { fbToken, vxPk, active }) => ({
    ...state,
    authState: AUTH_STATES.LOGGED_IN,
    fbToken: fbToken ?? null,
    vxPk,
    active,
  })),
  on(loginFailure, { authState: AUTH_STATES.LOGGED_OUT }),
  on(logout, initialState),
  on(updateRemoteNotificationStatus, (state, { fcmToken, notificationsEnabled }) => ({
    ...state,
    fcmToken: fcmToken ?? state.fcmToken,
    notificationsEnabled: notificationsEnabled ?? state.notificationsEnabled,
  })),
  on(updateCountryCode, ['countryCode'], (state, { countryCode }) => ({ ...state, countryCode })),
  on(patchProfileRequest, (state, patch = {}) => ({
    ...state,
    isPatching: true,
    unsavedSwitches: { ...state.unsavedSwitches, ...pickSwitches(patch, () => true) },
  })),
  on(patchProfileSuccess, (state, answer) => ({
    ...copyOwnPeep(state, answer),
    toldLocation: answer.position ?? state.toldLocation,
  })),
  on(patchProfileFailure, (state, { patch = {} }) => ({
    ...state,
    isPatching: false,
    // Those that wait behind it may still be saved.
    unsavedSwitches: pickSwitches(state.unsavedSwitches, (name, isOn) => isOn !== patch[name]),
  })),
  on(postProfileEditConf.successAction, copyOwnPeep),
  on(setOkoMatchPk, ['matchPk'], (state, { matchPk }) => ({ ...state, okoMatchPk: matchPk })),
  on(setCurrentZadavPk, (state, { pk }) => ({ ...state, currentZadavPk: pk })),
  on(setCurrentLocation, (state, { location }) => ({ ...state, currentLocation: location })),
  on(setIsContactsAuthorized, (state, { isContactsAuthorized }) => ({ ...state, isContactsAuthorized })),
  on(didPromptPhoneVerify, (state, { timeMs }) => ({ ...state, lastPromptPhoneVerifyMs: timeMs })),
  on(didAcceptNsfwHuddle, (state, { timeMs }) => ({ ...state, lastAcceptNsfwHuddleMs: timeMs })),
  on(fetchPeepConf.successAction, copyOwnProfile),
  on(fetchPeepMetaConf.successAction, copyPeepMeta),
  on(fetchAppConfigConf.successAction, copyPeepMeta),
  on(fetchNotificationsConf.successAction, copyPeepMeta),
  on(requestFriendConf.successAction, copyPeepMeta),
  on(syncEntities, copyPeepMeta),
  on(fetchPotentialsConf.successAction, copySuperCrushes),
  on(crushPeepConf.successAction, copySuperCrushes),
  // A request that ran when the app was closed is over.
  on(rehydrationComplete, { isPatching: false, unsavedSwitches: {} }),
]);

/** Whether a sign-in is running. */
export function loginPending(state = false, action: AnyAction): boolean {
  // From here it stays true through all other actions until the sign-in succeeds or fails.
  if (action.type === loginRequest.type) return true;
  return action.type === loginSuccess.type || action.type === loginFailure.type ? false : state;
}
