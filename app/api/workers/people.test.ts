/*
 * Plays whole requests through the workers: a test dispatches an action, the fake server answers,
 * and once all is settled the store, the opened routes, the dialogs or the server's calls are
 * compared. The order matters where answers cross each other, so some tests dispatch twice before
 * they wait, or dispatch from within an answer. The server is new for each test, and its answer
 * has to be set before settled() is awaited.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { OWN_PK, settled, startWorkers, takeDialogs } from '../../../test/workers';
import { analytics } from '../../platform/analytics';
import { syncEntities } from '../../state/entities';
import {
  blockPeepConf,
  crushPeepConf,
  fetchPotentialsConf,
  limboPeepConf,
  postProfileEditConf,
  requestFriendConf,
} from '../../state/requestConfs';
import { postPhotoRequest } from '../../state/slices/profileEditing';
import { spaceConnect } from '../../state/slices/spaces';
import {
  logout,
  patchProfileRequest,
  postAccountDeletion,
  sendOkoventRequest,
  updateRemoteNotificationStatus,
} from '../../state/slices/user';
import { apiRoot } from '../apiRoot';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));

let server: ReturnType<typeof fakeServer>;

beforeEach(() => {
  server = fakeServer();
  // Takes away dialogs that an earlier test left unread, which would otherwise turn up in the next
  // comparison.
  takeDialogs();
});

const peepId = 8;
/**
 * The superText is there to be missed later: it may go to the server, but not into analytics.
 */
const hey = { peepId, isPositive: true, isSuper: true, superText: 'You dance like the sea' };

test('a Hey that is returned opens the match; what was written stays private', async () => {
  const track = vi.spyOn(analytics.product, 'track');
  server.answerWith({
    results: [{ pk: 70, _model_type: 'Match' }],
    __peep_meta: { num_supercrushes_left: 2 },
  });
  const app = startWorkers(apiRoot);
  app.dispatch(crushPeepConf.requestAction(hey));
  await settled();
  expect(app.ways()).toEqual([['matchModal', { matchId: 70 }]]);
  expect(app.state().user.numSuperCrushesLeft).toBe(2);
  // The parameters are compared as a whole, so a superText that slipped through would fail here.
  expect(track).toHaveBeenCalledWith('crushPeep', { peepId, isPositive: true, isSuper: true });
});

test('in a live room a returned Hey opens no card, but is told', async () => {
  server.answerWith({ results: [{ pk: 70, _model_type: 'Match' }] });
  const app = startWorkers(apiRoot, { peeps: { [peepId]: { pk: peepId, first_name: 'Ada', photos: [] } } });
  app.dispatch(spaceConnect(3));
  // Puts the user into a room, so spaces.currentSpaceId is no longer null and conclude chooses the
  // line over the card.
  app.dispatch(crushPeepConf.requestAction({ peepId, isPositive: true, announces: true }));
  await settled();
  expect(app.ways()).toEqual([]);
  expect(app.state().globalSnacks.snacks).toMatchObject([{ text: 'Ada said Hey, too! Your chat is open.' }]);
});

test('every decision reaches the server', async () => {
  server.answerWith({ __peep_meta: { num_supercrushes_left: 1 } });
  const app = startWorkers(apiRoot);
  // Three different people, since a second decision about the same one would wait for the first.
  for (const pk of [8, 9, 10]) app.dispatch(crushPeepConf.requestAction({ peepId: pk, isPositive: false }));
  await settled();
  expect(server.calls).toHaveLength(3);
  expect(app.types().filter(type => type === 'CRUSH_PEEP_SUCCESS')).toHaveLength(3);
  // The answer names no match, so none of the three may open anything.
  expect(app.ways()).toEqual([]);
});

// The columns are the title, what the store knows before the request, what the answer says about
// the friendship, and the text to expect. Either of the two flags is enough for the first text;
// only false for both gives the second.
test.each([
  ['asked first', true, false, "You're now friends with Ada!"],
  ['asked at the same time', false, true, "You're now friends with Ada!"],
  [
    'has not asked',
    false,
    false,
    "You just added Ada, you'll be notified if they accept your friend request!",
  ],
])('a friend request to somebody who %s says so', async (_, has_incoming_request, is_friend, text) => {
  const ada = { pk: peepId, first_name: 'Ada', photos: [] };
  const app = startWorkers(apiRoot, {
    peeps: { [peepId]: { ...ada, friendship_status: { has_incoming_request } } },
  });
  // The answer carries the peep with its new status. In the second row this alone tells that the
  // two are friends, as the store knew of no request.
  server.answerWith({ pk: 3, peep_from: { ...ada, friendship_status: { is_friend } } });
  app.dispatch(requestFriendConf.requestAction({ peepId }));
  await settled();
  expect(app.state().globalSnacks.snacks).toMatchObject([{ text }]);
  expect(app.state().peeps.requestingFriendPeepIds).toEqual({ [peepId]: 'SUCCESS' });
});

test('who accepts before the answer to the request is here stays a friend', async () => {
  const ada = (friendship_status: object) => ({ pk: peepId, first_name: 'Ada', friendship_status });
  const app = startWorkers(apiRoot, { peeps: { [peepId]: ada({}) } });
  // The acceptance enters the store while the request is still on its way. The answer returned
  // below is older news by then: it says is_friend false, and must not undo what has arrived.
  server.answerBy(() => {
    app.dispatch(syncEntities({ response: { entities: { peeps: { [peepId]: ada({ is_friend: true }) } } } }));
    return { pk: 3, peep_to: ada({ is_friend: false, has_outgoing_request: true }) };
  });
  app.dispatch(requestFriendConf.requestAction({ peepId }));
  await settled();
  expect(app.state().entities.peeps.get(peepId)?.friendship_status).toMatchObject({ is_friend: true });
});

test('somebody blocked is gone, and so is the chat with them', async () => {
  const convos = { 70: { pk: 70, is_member: true, active: true } };
  const app = startWorkers(apiRoot, { peeps: { [peepId]: { pk: peepId, first_name: 'Ada' } }, convos });
  app.dispatch(blockPeepConf.requestAction({ peepId, matchId: 70 }));
  await settled();
  expect(takeDialogs()).toHaveLength(1);
  const { entities } = app.state();
  // Neither record is removed. The peep is marked as inactive and the chat as no longer active.
  expect([entities.peeps.get(peepId)?._inactive, entities.convos.get(70)?.active]).toEqual([true, false]);
});

test('whoever blocks two people in a row hears of both', async () => {
  const app = startWorkers(apiRoot);
  // Both are dispatched before anything settles. Blocking is latest per person, so 8 doesn't
  // cancel 7; with one latest for everybody the first dialog would be missing.
  for (const peep of [7, 8]) app.dispatch(blockPeepConf.requestAction({ peepId: peep }));
  await settled();
  expect(takeDialogs()).toHaveLength(2);
  const { peeps } = app.state().entities;
  // Neither peep was in the store at the start, and the mark is set nevertheless.
  expect([7, 8].map(pk => peeps.get(pk)?._inactive)).toEqual([true, true]);
});

/**
 * The route that inCard in people.ts pushes, as app.ways() lists it.
 */
const modal = (title: string, text: string) => ['tutorialModal', { title, text }];
const location = 'Sorry!: You need to enable location services to access this filter!';

// The columns are the title, the status of the refusal, the request, the dialogs and the routes to
// expect. A refusal shows up in one of the last two at most: blocking and limbo push a card, the
// others open a dialog. People anywhere get neither, because only a local search blames a 403 on
// the location.
test.each<[string, number, { type: string }, string[], unknown[]]>([
  [
    'blocking somebody twice',
    409,
    blockPeepConf.requestAction({ peepId }),
    [],
    [modal("You've already blocked this user", '')],
  ],
  ['blocking', 400, blockPeepConf.requestAction({ peepId }), [], [modal('Error blocking user', 'No.')]],
  ['limbo', 400, limboPeepConf.requestAction({ peepId }), [], [modal('Error placing user in limbo', 'No.')]],
  ['people nearby', 403, fetchPotentialsConf.requestAction({ local: true }), [location], []],
  ['people anywhere', 403, fetchPotentialsConf.requestAction({}), [], []],
  ['a profile', 400, postProfileEditConf.requestAction({}), ['Sorry, something went wrong saving: No.'], []],
])('a refusal of %s with %d is explained', async (_, status, request, texts, ways) => {
  server.answerWith({ detail: 'No.' }, status);
  const app = startWorkers(apiRoot);
  app.dispatch(request);
  await settled();
  expect([takeDialogs(), app.ways()]).toEqual([texts, ways]);
});

test('a profile that is refused without a word opens no empty dialog', async () => {
  // A body without detail leaves the error without a message, and the worker then skips the
  // dialog.
  server.answerWith({}, 400);
  const app = startWorkers(apiRoot);
  app.dispatch(postProfileEditConf.requestAction({}));
  await settled();
  // The failure itself must still reach the store; only the dialog is left out.
  expect(app.types()).toContain('POST_PROFILE_EDIT_FAILURE');
  expect(takeDialogs()).toEqual([]);
});

test('a profile that the server refuses ends the session, once', async () => {
  server.answerWith({ detail: 'No.' }, 403);
  const app = startWorkers(apiRoot);
  app.dispatch(patchProfileRequest());
  await settled();
  expect(app.state().user.authState).toBe('LOGGED_OUT');
  expect(takeDialogs()).toEqual([
    'Sorry 😬: Looks like something went wrong fetching your profile - please log in again.',
  ]);

  // Here the user signs out before the refusal arrives. Nobody is left to be logged out, so the
  // second 403 must pass without a dialog.
  const late = startWorkers(apiRoot);
  late.dispatch(patchProfileRequest());
  late.dispatch(logout());
  await settled();
  expect(takeDialogs()).toEqual([]);
});

test('the push address goes along with every patch', async () => {
  server.answerWith({ pk: OWN_PK, country: 'PT' });
  const app = startWorkers(apiRoot);
  app.dispatch(updateRemoteNotificationStatus({ fcmToken: 'address' }));
  await settled();
  // This change says nothing about the address. It has to come from the store, where the first
  // update left it.
  app.dispatch(updateRemoteNotificationStatus({ notificationsEnabled: false }));
  await settled();
  expect(server.calls.at(-1)?.body).toMatchObject({
    notifications_enabled: false,
    android_fcm_token: 'address',
  });
  // The country takes a detour: the answer to the patch updates the own peep, and syncCountry
  // copies it from there.
  expect(app.state().user.countryCode).toBe('PT');
});

test('who leaves without a word is asked for the reason', async () => {
  const app = startWorkers(apiRoot);
  server.answerWith({ pk: OWN_PK });
  // Only the first one asks for deletion and gives no reason. The second has a reason already, and
  // the third has no deletion date, so there is nothing to ask about.
  const asked = [
    { requestedDeletionOn: '2026-08-01' },
    { requestedDeletionOn: '2026-08-01', reasonText: 'Too much fun' },
    { requestedDeletionOn: null },
  ];
  for (const request of asked) {
    app.dispatch(postAccountDeletion(request));
    // Without this wait the next request would cancel the one before, as only the latest is
    // followed.
    await settled();
  }
  expect(app.ways()).toEqual([['accountDeletionFeedbackModal', undefined]]);
});

test('a deletion request whose answer got lost still shows as received', async () => {
  const received = { pk: OWN_PK, _model_type: 'Peep', requested_deletion_on: '2026-08-01' };
  // The POST fails while any other request brings the peep with the date, as if the server had
  // taken the request and only its answer was lost.
  server.answerBy(line => (line.startsWith('POST') ? 500 : received));
  const app = startWorkers(apiRoot);
  app.dispatch(postAccountDeletion({ requestedDeletionOn: '2026-08-01' }));
  await settled();
  // The date can only come from the profile patch that changeDeletion sends after a failure.
  expect(app.state().entities.peeps.get(OWN_PK)).toMatchObject({ requested_deletion_on: '2026-08-01' });
});

test('photos that are uploaded side by side all arrive', async () => {
  let pk = 0;
  // Each answer has a key of its own, 1 and then 2, so that the two photos can't pass for one.
  server.answerBy(() => ({ pk: ++pk, image_url: 'photo.jpg' }));
  const app = startWorkers(apiRoot);
  app.dispatch(postPhotoRequest({ imageUrl: 'file:a.jpg' }));
  app.dispatch(postPhotoRequest({ imageUrl: 'file:b.jpg' }));
  await settled();
  expect(app.state().profileEditing.photos).toHaveLength(2);
});

test('a photo that failed is told until another one arrives that was chosen after it', async () => {
  const app = startWorkers(apiRoot);
  const choose = (imageUrl: string) => app.dispatch(postPhotoRequest({ imageUrl }));
  // Photo a gets the 500 and b the 200. The list is empty when c asks, and shift() then gives
  // undefined, which counts as success.
  const statuses = [500, 200];
  server.answerBy(() => (statuses.shift() === 500 ? 500 : { pk: 1, image_url: 'photo.jpg' }));
  choose('file:a.jpg');
  choose('file:b.jpg');
  await settled();
  // Photo b arrived, but it was chosen before a had failed, so its success must not wipe out the
  // news about a.
  expect(app.state().profileEditing.failedPhotoUrls).toEqual(['file:a.jpg']);
  choose('file:c.jpg');
  await settled();
  // Photo c was chosen when the failure of a was already on the list, so its arrival clears it.
  expect(app.state().profileEditing.failedPhotoUrls).toEqual([]);
});

test('nobody is reported as active after signing out', async () => {
  const app = startWorkers(apiRoot);
  app.dispatch(logout());
  // Comes right after the logout, when the user has no vxPk any more and reportActivity stops
  // before it calls the server.
  app.dispatch(sendOkoventRequest({ name: 'app_end' }));
  await settled();
  expect(server.calls).toEqual([]);
});
