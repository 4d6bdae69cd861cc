/*
 * Sends real actions through the whole root reducer and looks at the state that comes out, so the
 * wiring of the slices is tested along with their cases. Each test builds on the same signed-out
 * start, which keeps the tests independent of their order. The answers imitate the server's shape:
 * records under `entities`, with counters beside them or in `peepMeta`.
 */
import { expect, test } from 'vitest';

import { syncEntities } from '../entities';
import type { Peep } from '../records';
import {
  crushPeepConf,
  fetchAppConfigConf,
  fetchNotificationsConf,
  fetchPeepConf,
  fetchPeepMetaConf,
  requestFriendConf,
} from '../requestConfs';
import rootReducer, { type RootState } from '../rootReducer';
import { setDevZadavVisibility } from './appConfig';
import { rehydrationComplete } from './statePersistence';
import {
  loginFailure,
  loginRequest,
  loginSuccess,
  logout,
  patchProfileFailure,
  patchProfileRequest,
  patchProfileSuccess,
  updateCountryCode,
  updateRemoteNotificationStatus,
} from './user';

const start = rootReducer(undefined, { type: '' });
/**
 * Applies the actions from left to right, each to the state that the one before it left.
 */
const after = (...actions: { type: string }[]) => actions.reduce<RootState>(rootReducer, start);
/**
 * The pk 5 has to match the record in `own`, because the reducer finds the user's record by the pk
 * from the sign-in.
 */
const signedIn = loginSuccess('token', 5);

/** An answer that holds the user's own record. */
const own = (peep: Partial<Peep>, more = {}) => ({
  response: {
    entities: { peeps: { 5: { pk: 5, first_name: 'Ida', photos: [], ...peep } } },
    result: 5,
    ...more,
  },
});

test('signing in and out', () => {
  expect(after(loginRequest({ method: 'google' })).loginPending).toBe(true);
  const state = after(loginRequest({ method: 'google' }), signedIn);
  expect(state).toMatchObject({
    loginPending: false,
    user: { authState: 'LOGGED_IN', vxPk: 5, fbToken: 'token', active: true },
  });
  expect(rootReducer(state, logout()).user).toEqual(start.user);
  // Compares the whole state, so a failed sign-in must leave no trace anywhere.
  expect(after(loginRequest({ method: 'google' }), loginFailure())).toEqual(start);
});

test('the push token and the permission change each on its own', () => {
  // The permission is false on purpose: the reducer may fall back to the old value for a missing
  // field, but not for false.
  const told = updateRemoteNotificationStatus({ fcmToken: 'push', notificationsEnabled: false });
  expect(after(told, updateRemoteNotificationStatus({ notificationsEnabled: true })).user).toMatchObject({
    fcmToken: 'push',
    notificationsEnabled: true,
  });
  expect(after(told, updateRemoteNotificationStatus({ fcmToken: 'new' })).user).toMatchObject({
    fcmToken: 'new',
    notificationsEnabled: false,
  });
  // The cast gets the empty payload past the compiler, so that the run-time check for required
  // props is reached.
  expect(() => after(updateCountryCode({} as { countryCode: string }))).toThrow(
    'Action requires props: countryCode',
  );
});

test('the own record brings its switches, its picture and whether the account is finished', () => {
  const photos = [{ pk: 1, image_url: 'a.jpg', image_thumb_url: 'a-small.jpg' }];
  // The sign-in says that the account is not active, so the true expected below can only come from
  // the record.
  const patched = after(
    loginSuccess(undefined, 5, false),
    patchProfileRequest(),
    patchProfileSuccess(own({ active: true, photos, notifications_for_likes: false })),
  );
  // The server's `notifications_for_likes` arrives as notifyForUpvotes. Messages are not mentioned
  // in the record and keep their starting value, true.
  const expected = {
    active: true,
    isPatching: false,
    notifyForUpvotes: false,
    notifyForMessages: true,
    ownPhotoThumbUrl: 'a-small.jpg',
  };
  expect(patched.user).toMatchObject(expected);
  // This record has an empty photo list and no switches, so the thumbnail and the switches from
  // the patch must survive it.
  const fetched = fetchPeepConf.successAction({
    ...own({ space: 9, featured_plan: 7 }, { num_supercrushes_left: 2 }),
    isSelf: true,
  });
  expect(rootReducer(patched, fetched).user).toMatchObject({
    ...expected,
    ownSpaceId: 9,
    ownFeaturedPlan: 7,
    numSuperCrushesLeft: 2,
  });

  const others = fetchPeepConf.successAction({ ...own({ active: false }), isSelf: false });
  // `toBe` asks for the very same object: a profile that isn't the user's own must not even copy
  // the slice.
  expect(rootReducer(patched, others).user).toBe(patched.user);
  // An answer without the user's record only ends the patching.
  const nobody = patchProfileSuccess({ response: { entities: {}, result: 5 } });
  expect(after(signedIn, patchProfileRequest(), nobody).user).toEqual(after(signedIn).user);
});

test('a switch stays as it was flipped until its own request has failed', () => {
  const error = new Error();
  const patch = { notifyForUpvotes: false };
  // Two requests are under way: the first without any switch, the second with the flipped one.
  const flipped = after(signedIn, patchProfileRequest(), patchProfileRequest(patch));
  // This failure names no patch, so it belongs to the first request and must not drop the switch
  // of the second.
  const others = rootReducer(flipped, patchProfileFailure({ error }));
  expect(others.user.unsavedSwitches).toEqual(patch);
  expect(rootReducer(others, patchProfileFailure({ error, patch })).user.unsavedSwitches).toEqual({});
  // Nobody sends it any more after a restart, and only the server's word counts.
  expect(rootReducer(others, rehydrationComplete(true)).user.unsavedSwitches).toEqual({});
});

test('counters come with many answers; what an answer leaves out stays', () => {
  // The message count goes from 4 in `peepMeta` to 0 in the next answer, which proves that zero
  // counts as told. The notification count is left out there and stays 1.
  const state = after(
    signedIn,
    syncEntities({
      response: {
        entities: own({ featured_plan: 7 }).response.entities,
        peepMeta: { new_message_count: 4, new_notif_count: 1 },
      },
    }),
    fetchPeepMetaConf.successAction({ response: { entities: {}, result: 5, new_message_count: 0 } }),
    fetchAppConfigConf.successAction({ response: { num_pcrushes_received_local: 3 } }),
    fetchNotificationsConf.successAction({
      response: { entities: {}, result: [], num_friend_request_pending: 2 },
    }),
    crushPeepConf.successAction({ response: { num_supercrushes_left: 1 } }),
  );
  expect(state.user).toMatchObject({
    newMessageCount: 0,
    newNotifCount: 1,
    numPcrushesReceivedLocal: 3,
    numFriendRequestPending: 2,
    numSuperCrushesLeft: 1,
    ownFeaturedPlan: 7,
  });
  // Here the answer sits beside `peepId` in the payload, and its counter must be found all the
  // same.
  const accepted = { entities: {}, result: 3, num_friend_request_pending: 1 };
  const befriended = rootReducer(state, requestFriendConf.successAction({ peepId: 8, response: accepted }));
  expect(befriended.user.numFriendRequestPending).toBe(1);
  // Nothing in this answer differs from the state, so the slice keeps its identity.
  expect(rootReducer(state, syncEntities(own({}))).user).toBe(state.user);
  // A null story is told and clears the plan, whereas the record above left the field out and
  // changed nothing.
  expect(rootReducer(state, syncEntities(own({ featured_plan: null }))).user.ownFeaturedPlan).toBeNull();
  // Plan 7 is the user's featured plan. Its removal clears the pk although the answer lacks the
  // user's own record.
  const removed = { pk: 7, _model_type: 'Plan', active: false } as const;
  const removal = syncEntities({ response: { entities: { plans: { 7: removed } } } });
  expect(rootReducer(state, removal).user.ownFeaturedPlan).toBeNull();
});

test('each configuration replaces the last one, but the quick answers stay when it has none', () => {
  const config = fetchAppConfigConf.successAction({
    response: { SHOW_ZADAV: true, APP_BUBBLE_NUM_PEEP_CUTOFF: 9 },
  });
  const { appConfig } = after(config);
  expect(appConfig).toMatchObject({ showZadav: true, appBubbleNumPeepCutoff: 9 });
  expect(appConfig.planResponseTextOptions).toHaveLength(5);
  const next = fetchAppConfigConf.successAction({ response: { PLAN_RESPONSE_TEXT_OPTIONS: [] } });
  // The flags of the first configuration are gone, and an empty list counts as given, so it
  // replaces the five default answers.
  expect(after(config, next).appConfig).toEqual({ planResponseTextOptions: [] });
  expect(after(setDevZadavVisibility({ visible: true })).devSettings).toEqual({ zadavIsVisible: true });
});
