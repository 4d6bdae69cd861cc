/*
 * Runs the endpoints against a fake server and checks both directions: the request line and body
 * they send, and the records they make of an answer. A large table covers the requests, one row
 * per call; the tests after it set an answer with server.answerWith, call an endpoint as user 5
 * and look at the entities, the result or the error. The device, the identity and the alert are
 * mocked, so the outcome depends on the payload and the answer alone. Each test starts with a new
 * server and a cleared alert mock.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { HttpError } from '../../foundation/errors';
import type { Endpoint } from '../endpoint';
import {
  changeBubbleStatus,
  fetchArtistBubbles,
  fetchBubbleSingle,
  fetchSchedule,
  saveBubble,
} from './bubbles';
import {
  createHuddle,
  deactivateHuddleMessage,
  fetchNotifications,
  fetchPrivateMessages,
  fetchRecommendedHuddles,
  fetchSingleConvo,
  joinHuddle,
  markNoteSeen,
  patchHuddle,
  postPrivateMessage,
} from './chat';
import { fetchSingleThread, likeForumThread, patchThread, postComment, postThread } from './forum';
import { crushPeep, fetchPotentials, flagContent, updatePeepBlock } from './friends';
import { applyToGathering, createCrew, saveGathering } from './gatherings';
import {
  fetchPeep,
  fetchPeepByHandle,
  getAppConfig,
  getOrCreatePeep,
  instagramDisconnect,
  patchProfile,
  postAccountDeletion,
  postProfileEdit,
  sendOkovent,
} from './people';
import { deletePlan, fetchPulse, joinPlan, savePlan } from './plans';

/**
 * Vitest moves vi.mock calls above the imports, so a mock used inside a factory has to be hoisted
 * with them; a plain const would not be initialized yet.
 */
const showAlert = vi.hoisted(() => vi.fn());
vi.mock('../../foundation/alert', () => ({ showAlert }));
vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
// These fixed values turn up in expected bodies, such as timezone UTC. A profile patch with
// notificationsEnabled false has to win over the true given here.
vi.mock('../deviceInfo', () => ({
  getDeviceInfo: async () => ({ timezone: 'UTC', notifications_enabled: true }),
  getFCMToken: async () => '',
  pushTokenField: (token?: string) => (token ? { ios_fcm_token: token } : {}),
  versionRecord: () => ({}),
}));

/**
 * The requester of the calls below. Its 5 is the number in paths such as /peeps/5/messages, and
 * asking for peep 5 takes the path of the own profile, while peep 7 does not.
 */
const ME = { vxPk: 5, fbToken: null };
let server: ReturnType<typeof fakeServer>;

beforeEach(() => {
  server = fakeServer();
  // The mock is shared by the whole file, so without this the count of alerts would include those
  // of earlier tests.
  showAlert.mockClear();
  // Keeps the logging of the requests out of the test output.
  vi.spyOn(console, 'info').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
});

/**
 * The line is method, path and query in one string. The body is undefined where none is sent, null
 * for a literal null, an object for JSON and a list of name and value pairs for a multipart form.
 */
type Row = [line: string, body: unknown, ask: () => Promise<unknown>];
/**
 * Returns a function instead of calling at once, because the table is built before beforeEach has
 * made a server. The type parameter ties each payload to its endpoint.
 */
const asking =
  <P>(endpoint: Endpoint<P, unknown>, payload: P) =>
  () =>
    endpoint(ME, payload);

/**
 * With as const the joinReqType keeps its literal type, but bubbleIds becomes a readonly tuple, so
 * the rows put in an array of their own.
 */
const HUDDLE = {
  name: 'Tents',
  description: '',
  isPrivate: false,
  joinReqType: 'NONE',
  joinReqText: '',
  bubbleIds: [],
} as const;
const THREAD = { text: 'Hi', isMarketplace: false, notifyOnCreate: true, showOnTimeline: true };
/**
 * Flags that were not asked for appear as 0. The parameters stand in alphabetical order, so a row
 * can simply append mark_seen.
 */
const BUBBLE_QUERY = 'include_friends=0&include_num_friends=0&include_num_pcrushes_received=0';

// Rows show the edge cases of the conversions. A handle with a slash and a question mark is
// escaped, so it stays one path segment. For potentials, 250 miles become 402 kilometres and the
// age range splits into age_min and age_max. Missing fields are absent from the expected body, but
// false, null and empty lists that count as changes are there: a plan patched with times null
// sends null, while a new container with a null picture sends an empty object.
test.each<Row>([
  // People
  ['GET /peeps/5/profile?include_space=true', undefined, asking(fetchPeep, { peepId: '5' })],
  ['GET /peeps/7?__peep_meta=num_supercrushes_left', undefined, asking(fetchPeep, { peepId: 7 })],
  [
    'GET /peeps/handle/..%2Fa%3Fb?__peep_meta=num_supercrushes_left',
    undefined,
    asking(fetchPeepByHandle, '../a?b'),
  ],
  [
    'PATCH /peeps/5/profile',
    { timezone: 'UTC', notifications_enabled: false, notifications_for_likes: true, ios_fcm_token: 'push' },
    asking(patchProfile, { notificationsEnabled: false, notifyForUpvotes: true, fcmToken: 'push' }),
  ],
  [
    'POST /peeps',
    {
      timezone: 'UTC',
      notifications_enabled: true,
      firebase_id_token: 'id',
      firebase_auth_provider: 'phone',
      firebase_refresh_token: 'refresh',
      __app_name: 'zephora',
    },
    () =>
      getOrCreatePeep({
        firebase_id_token: 'id',
        firebase_auth_provider: 'phone',
        firebase_refresh_token: 'refresh',
      }),
  ],
  [
    'POST /peeps/5/profile',
    { first_name: 'Ada', __app_name: 'zephora' },
    asking(postProfileEdit, { firstName: 'Ada' }),
  ],
  [
    'POST /peeps/5/deletion_request',
    { reason_text: null, requested_deletion_on: null },
    asking(postAccountDeletion, { reasonText: null, requestedDeletionOn: null }),
  ],
  ['POST /peeps/5/deletion_request', {}, asking(postAccountDeletion, undefined)],
  ['POST /peeps/5/instagram_disconnect', null, () => instagramDisconnect(ME, undefined)],

  // Friends
  [
    'GET /peeps/5/potentials?__peep_meta=num_supercrushes_left&age_max=30&age_min=18&bubble_id=3&gender=f&km_away=402',
    undefined,
    asking(fetchPotentials, { gender: 'f', bubbleId: 3, ageRange: [18, 30], milesAway: 250, local: false }),
  ],
  ['PATCH /peep_blocks/9', { active: 0 }, asking(updatePeepBlock, { peepBlockId: 9, active: false })],
  [
    'POST /peeps/5/flag',
    { flag_type: 'SPAM', forum_comment_id: 4 },
    asking(flagContent, { flagType: 'SPAM', entityIdType: 'forum_comment_id', entityId: 4 }),
  ],

  // Chat
  [
    'GET /convos/3?mark_seen=1&verbose=0',
    undefined,
    asking(fetchSingleConvo, { convoPk: 3, markSeen: true }),
  ],
  [
    'GET /peeps/5/notifications?__peep_meta=num_friend_request_pending&limit=30',
    undefined,
    asking(fetchNotifications, undefined),
  ],
  [
    'GET /peeps/5/notifications?__peep_meta=num_friend_request_pending&limit=3',
    undefined,
    asking(fetchNotifications, { limit: 3 }),
  ],
  ['POST /notifications/8/mark_seen', null, asking(markNoteSeen, { pk: 8 })],
  [
    'GET /huddles?limit=20&offset=0&only_featured=0',
    undefined,
    asking(fetchRecommendedHuddles, { limit: 20, offset: 0, bubbleId: null, searchText: '' }),
  ],
  [
    'POST /peeps/5/messages',
    [
      ['created_on', '2026-01-01T00:00:00.000Z'],
      ['convo_id', '3'],
      ['image', 'peep_5.jpg (image/jpeg)'],
      ['movie', 'peep_5.mp4 (video/mp4)'],
    ],
    asking(postPrivateMessage, {
      createdOn: '2026-01-01T00:00:00.000Z',
      convoPk: 3,
      text: '',
      imageUri: 'file:///thumbnail.jpg',
      movieUri: 'file:///movie.mp4',
    }),
  ],
  [
    'POST /convos',
    [
      ['name', 'Tents'],
      ['description', ''],
      ['private', 'false'],
      ['join_req_type', 'NONE'],
      ['join_req_text', ''],
      ['bubble_ids', '[]'],
    ],
    asking(createHuddle, { ...HUDDLE, bubbleIds: [] }),
  ],
  [
    'PATCH /convos/3',
    {
      name: 'Tents',
      description: '',
      bubble_ids: '[3,8]',
      private: false,
      join_req_type: 'NONE',
      join_req_text: '',
    },
    asking(patchHuddle, { ...HUDDLE, convoPk: 3, bubbleIds: [3, 8] }),
  ],
  ['POST /convos/3/join', [['text', '']], asking(joinHuddle, { convoPk: 3 })],

  // Communities and their forum
  [`GET /bubbles/3?${BUBBLE_QUERY}`, undefined, asking(fetchBubbleSingle, { bubbleId: 3 })],
  [
    `GET /bubbles/3?${BUBBLE_QUERY}&mark_seen=1`,
    undefined,
    asking(fetchBubbleSingle, { bubbleId: 3, markSeen: true }),
  ],
  [
    'POST /peeps/5/bubbles',
    { bubble_id: 3, notifications_enabled: false },
    asking(changeBubbleStatus, { bubbleId: 3, notificationsEnabled: false }),
  ],
  [
    'PATCH /bubbles/3',
    { display_name: 'Moor', icon: null },
    asking(saveBubble, { pk: 3, name: 'Moor', iconInfo: null, coverPhotoInfo: { photo: { pk: null } } }),
  ],
  ['POST /bubbles', { photo: 8 }, asking(saveBubble, { coverPhotoInfo: { photo: { pk: 8 } } })],
  [
    'POST /forum_threads',
    [
      ['peep_id', '5'],
      ['message', 'Hi'],
      ['is_marketplace', 'false'],
      ['notify_on_create', 'true'],
      ['show_on_timeline', 'true'],
    ],
    asking(postThread, THREAD),
  ],
  [
    'PATCH /forum_threads/6',
    { show_on_timeline: true },
    asking(patchThread, { forumThreadPk: 6, showOnTimeline: true }),
  ],
  ['POST /forum_threads/6/likes', { status: 'NEUTRAL' }, () => likeForumThread(6, false, ME)],

  // Plans and gatherings
  [
    'PATCH /plans/7',
    { times: null, child_plans: [], promo_image_photo: null },
    asking(savePlan, {
      existingPlanId: 7,
      isContainer: true,
      times: null,
      containedPlanViews: [],
      promoImageInfo: null,
    }),
  ],
  ['POST /plans/containers', {}, asking(savePlan, { isContainer: true, promoImageInfo: null })],
  [
    'POST /plans',
    { bubble: 3, google_place_id: 'x', promo_image_photo: 8 },
    asking(savePlan, { bubbleId: 3, googlePlaceId: 'x', promoImageInfo: { photo: { pk: 8 } } }),
  ],
  ['POST /plans/7/join', { active: 0 }, asking(joinPlan, { planId: 7, active: false })],
  ['GET /pulses/7?include_stat_text=1', undefined, asking(fetchPulse, { pk: 7 })],
  [
    'PATCH /gatherings/4',
    { name: 'Bonfire', location_google_place_id: 'x', timezone: 'Europe/Paris', bubble_ids: '[12]' },
    asking(saveGathering, {
      pk: 4,
      name: 'Bonfire',
      locationGooglePlaceId: 'x',
      locationTimezone: 'Europe/Paris',
      bubbleIds: [12],
    }),
  ],
  [
    'POST /gatherings/create_crew',
    { crew_id: 4, peep_ids: [] },
    asking(createCrew, { crewId: 4, peepIds: [] }),
  ],
])('%s %j', async (line, body, ask) => {
  await ask();
  // Comparing the whole list also fails on a second request or on none. Headers only need to
  // exist; their content is not checked here.
  expect(server.calls).toEqual([{ line, headers: expect.any(Object), body }]);
});

test('an unknown app event is refused before it is sent', async () => {
  // The cast gets a wrong name past the type checker, so that the check at run time is reached.
  await expect(sendOkovent(ME, { name: 'app_nap' as 'app_end' })).rejects.toThrow(
    'Invalid okovent name: "app_nap"',
  );
  // Without this line the test would also pass if the event were sent first and refused
  // afterwards.
  expect(server.calls).toEqual([]);
});

// Answers whose status stands in the body
test('a person who is gone is marked, with one alert', async () => {
  // The status is given twice, in the body and as the HTTP status of the response.
  server.answerWith({ status_code: 404 }, 404);
  // The call resolves instead of rejecting: the missing person becomes a record that carries only
  // its pk and the inactive mark. askedAt comes from the clock, so just its type is compared.
  expect(await fetchPeep(ME, { peepId: 7 })).toEqual({
    entities: { peeps: { 7: { pk: 7, _inactive: true } } },
    askedAt: expect.any(Number),
    isChange: false,
  });
  expect(showAlert.mock.lastCall).toEqual(['Not found', 'This user could not be found.']);
  // The server still answers 404 here. A handle gives no pk to mark, so the result is null instead
  // of a record.
  expect(await fetchPeepByHandle(ME, 'ada.')).toBeNull();
  // The handle is shown without its trailing dot.
  expect(showAlert.mock.lastCall).toEqual(['Not found', 'No one with handle ada exists']);
  // One alert for each of the two lookups; lastCall alone would not reveal a repeated one.
  expect(showAlert).toHaveBeenCalledTimes(2);
});

test('whoever no longer blocks the user is back with the first post of theirs', async () => {
  // Returns the inactive mark that the author of a thread gets for a given friendship status.
  const ofAuthor = async (friendship_status: object | null) => {
    server.answerWith({ pk: 6, peep: { pk: 7, friendship_status } });
    return (await fetchSingleThread(ME, { forumThreadPk: 6 })).entities.peeps?.[7]._inactive;
  };
  // A null status says nothing about the person, so the mark stays undefined and does not touch
  // what is known. A status object proves that the author can be seen, hence an explicit false.
  expect(await ofAuthor(null)).toBeUndefined();
  expect(await ofAuthor({ is_friend: false })).toBe(false);
});

test('a thread that is gone is marked', async () => {
  server.answerWith({ status_code: 404 }, 404);
  const { entities } = await fetchSingleThread(ME, { forumThreadPk: 6 });
  // An exact comparison: the thread's mark is the only record that a 404 produces.
  expect(entities).toEqual({ forumThreads: { 6: { pk: 6, _inactive: true } } });
});

test('other failures are no records', async () => {
  // A 403 with a detail rejects with that text and status; a 500 without one falls back to a
  // general sentence naming the code. Neither may mark the person or thread as inactive, as a 404
  // does.
  const detail = 'You are suspended.';
  server.answerWith({ status_code: 403, detail }, 403);
  await expect(fetchPeep(ME, { peepId: 7 })).rejects.toEqual(new HttpError(detail, 403));
  server.answerWith({ status_code: 500 }, 500);
  await expect(fetchSingleThread(ME, { forumThreadPk: 6 })).rejects.toThrow(
    'Sorry something went wrong with code 500!',
  );
});

// Answers that are linked into what the app has
test('messages join their conversation', async () => {
  // The message brings a copy of its conversation with the name "old", which must not reach the
  // entities.
  server.answerWith({
    results: [{ pk: 9, _model_type: 'PrivateMessage', convo: { pk: 3, _model_type: 'Huddle', name: 'old' } }],
  });
  const { entities } = await fetchPrivateMessages(ME, { convoPk: 3, limit: 20, offset: 0 });
  // An exact match, because a looser one would let the embedded name slip through.
  expect(entities.convos).toEqual({ 3: { pk: 3, messages: [9] } });
});

// In the first case the answer omits the message, so the mark must come from the request. In the
// second it holds the message, whose text has to survive the added mark.
test.each([
  [[], { 9: { active: false } }],
  [[{ pk: 9, text: 'removed' }], { 9: { pk: 9, text: 'removed' } }],
])('a removed message shows as removed (answer holds %j)', async (messages, expected) => {
  server.answerWith({ pk: 3, _model_type: 'Huddle', messages });
  const { entities } = await deactivateHuddleMessage(ME, { convoPk: 3, messagePk: 9 });
  expect(entities.privateMessages).toMatchObject(expected);
});

// Without a parent the new comment 9 is listed on thread 6. With parent 8 it is listed on that
// comment instead; both then lie in the same table, so linking the parent must not push out the
// record of 9.
test.each([
  [undefined, { forumThreads: { 6: { comments: [9] } } }],
  [8, { forumComments: { 8: { child_comments: [9] }, 9: { pk: 9 } } }],
])('a comment joins its thread or the comment %s', async (parentCommentId, expected) => {
  server.answerWith({ pk: 9, _model_type: 'ForumComment' });
  const { entities } = await postComment(ME, { forumThreadPk: 6, parentCommentId, text: 'Hi' });
  expect(entities).toMatchObject(expected);
});

test('a schedule groups the artists of each set', async () => {
  // Each artist set embeds its subble, so 20 arrives twice and has to end up as one record.
  const artistSet = (pk: number, subble: number) => ({ pk, subble: { pk: subble, name: `Set ${subble}` } });
  // The subbles first appear as 20, then 10, so a list sorted by id would be noticed.
  server.answerWith({
    artist_subbles: [artistSet(1, 20), artistSet(2, 10), artistSet(3, 20)],
    schedule_days: [{ pk: 30 }],
  });
  const { entities, result } = await fetchSchedule(ME, { bubbleId: 3 });
  expect(result).toEqual([30]);
  expect(entities.bubbles).toEqual({ 3: { pk: 3, subbles: [20, 10], scheduleDays: [30] } });
  // The name comes from the embedded record and the other two fields from the grouping, which
  // shows that they are merged and do not replace each other.
  expect(entities.subbles).toMatchObject({
    20: { name: 'Set 20', bubble: 3, artist_subbles: [1, 3] },
    10: { name: 'Set 10', bubble: 3, artist_subbles: [2] },
  });
});

test('artists and applications join their event', async () => {
  server.answerWith({ results: [{ pk: 2 }] });
  // The link is made from the bubbleId of the request, as the answer mentions no bubble.
  expect((await fetchArtistBubbles(ME, { bubbleId: 3 })).entities.bubbles).toEqual({
    3: { pk: 3, artist_bubbles: [2] },
  });
  server.answerWith({ pk: 2 });
  // A gathering is linked as a conversation: the application 2 lands in convos under the
  // gatheringPk 4.
  expect((await applyToGathering(ME, { gatheringPk: 4 })).entities.convos).toEqual({
    4: { pk: 4, gathering_requests: [2] },
  });
});

test('joining a plan tells the user’s own record', async () => {
  // The two arguments are the id of the attendance and that of the person it belongs to.
  const peepPlan = (pk: number, peep: number) => ({ pk, _model_type: 'PeepPlan', peep: { pk: peep } });
  // Person 6 comes first and the user, 5, second, so picking simply the first attendance would
  // fail.
  server.answerWith({ pk: 7, _model_type: 'Plan', peep_plans: [peepPlan(1, 6), peepPlan(2, 5)] });
  const { entities } = await joinPlan(ME, { planId: 7, active: true });
  expect(entities.peeps).toMatchObject({ 5: { peep_plans: [2] }, 6: { pk: 6 } });
  // Needed on its own, since toMatchObject ignores extra fields and would accept a peep_plans on
  // person 6.
  expect(entities.peeps?.[6]).not.toHaveProperty('peep_plans');
});

test('a deleted plan is marked', async () => {
  // The answer is empty, so the record can only be made from the planId of the request.
  server.answerWith(null);
  expect((await deletePlan(ME, { planId: 7 })).entities).toEqual({ plans: { 7: { pk: 7, active: false } } });
});

// The three answers differ in their list: one conversation, an empty list, and no list at all. The
// last must give an undefined result, so that it can be told from an empty one.
test.each([
  ['a match', { results: [{ pk: 3, _model_type: 'Match' }] }, [3]],
  ['a Hey', { results: [] }, []],
  ['a skip', {}, undefined],
])('%s answers with its conversations and the counters', async (_, answer, result) => {
  server.answerWith({ ...answer, __peep_meta: { num_supercrushes_left: 2 } });
  const response = await crushPeep(ME, { peepId: 7, isPositive: true });
  // The counters arrive inside __peep_meta but are expected at the top level of the response,
  // beside its result.
  expect(response).toMatchObject({ num_supercrushes_left: 2 });
  expect(response.result).toEqual(result);
});

test('the configuration carries the counters', async () => {
  // The configuration is not a set of records, yet its counters are lifted out of __peep_meta in
  // the same way and stand next to its own settings.
  server.answerWith({ show_map: true, __peep_meta: { num_pcrushes_received_local: 2 } });
  expect(await getAppConfig(ME, undefined)).toMatchObject({ show_map: true, num_pcrushes_received_local: 2 });
});

test('a chat that was read is not unread again for an older answer', async () => {
  // Both calls get this same answer, so the difference in isChange can only come from markSeen in
  // the request.
  server.answerWith({ pk: 7, _model_type: 'Match', has_seen: true });
  const read = await fetchSingleConvo(ME, { convoPk: 7, markSeen: true });
  const glance = await fetchSingleConvo(ME, { convoPk: 7 });
  // The call that marks the chat as seen counts as a change, the plain look does not, which lets a
  // late plain answer be recognized.
  expect([read, glance]).toMatchObject([{ isChange: true }, { isChange: false }]);
});
