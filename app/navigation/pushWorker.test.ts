/*
 * Checks what the push saga does with a push: an opened one leads to a link, and one that comes in
 * the foreground leads to a fetch, a snack or silence. Most tests set the route on screen, start
 * the worker with a few entities, dispatch a push, then dispatch by hand the action that answers
 * its request, and read the snacks or the recorded actions. That order counts, because the worker
 * listens for an answer only once it has asked. The last test runs `apiRoot` beside the worker and
 * answers through `fetch` instead.
 */
import { fork } from 'typed-redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { startWorkers } from '../../test/workers';
import { apiRoot } from '../api/apiRoot';
import { countConfirmed } from '../api/client';
import { HttpError } from '../foundation/errors';
import type { Convo, Peep } from '../state/records';
import { fetchSingleConvoConf } from '../state/requestConfs';
import { showChat } from '../state/slices/convos';
import { receiveNotification } from '../state/slices/notifications';
import { spaceConnect } from '../state/slices/spaces';
import { getCurrentRoute } from './helpers';
import { pushMessageSaga } from './pushWorker';

vi.mock('../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../platform/location', () => ({ location: {} }));
vi.mock('./helpers', () => ({ getCurrentRoute: vi.fn() }));
// The rest of the client stays real. `fetchConvo` compares this count before and after its wait,
// so a constant, whatever its value, means that the user did nothing meanwhile and no second
// request follows.
vi.mock(import('../api/client'), async load => ({ ...(await load()), countConfirmed: vi.fn(() => 0) }));

beforeEach(() => {
  // The worker's waits run to seconds (5000 ms for a chat, 2000 ms before the next try), so the
  // tests move the clock themselves.
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockReturnValue();
});
afterEach(() => vi.useRealTimers());

/**
 * A string goes into `custom` as it is, so that a test can send text that isn't JSON. The default
 * text replaces only `undefined`: passing '' makes a push without a text, which the worker fetches
 * for but doesn't announce.
 */
const push = (custom: object | string, isForeground: boolean, text: string | undefined = 'Coming?') =>
  receiveNotification({
    message: {
      data: { custom: typeof custom === 'string' ? custom : JSON.stringify(custom), text },
      notification: { title: 'Ravers' },
    },
    isForeground,
  });

/**
 * The route stays until the next call, also across the waits of a test. The casts only satisfy the
 * types, so that a test may name any route.
 */
const showRoute = (name: string, params?: object) =>
  vi
    .mocked(getCurrentRoute)
    .mockReturnValue({ key: name, name: name as 'feed', params: params as undefined });

// With `isForeground` false the worker goes straight to `openPushed`. A match links to the chat
// numbered by its `match_id`, here 12. An event without a `url` has no link and is only logged,
// while '{' makes `JSON.parse` throw, so `readCustom` gives null and the worker stops.
test.each([
  ['a match', { notification_type: 'match', match_id: 12 }, ['zephora://convos/12']],
  ['a message', { notification_type: 'private_message', convo_id: 7 }, ['zephora://convos/7']],
  ['news', { notification_type: 'content' }, ['zephora://notifications']],
  ['a link', { notification_type: 'event', url: 'zephora://plans/7' }, ['zephora://plans/7']],
  ['nothing to open', { notification_type: 'event' }, []],
  ['a broken text', '{', []],
])('an opened push with %s', (_, custom, ways) => {
  const app = startWorkers(pushMessageSaga);
  app.dispatch(push(custom, false));
  expect(app.ways()).toEqual(ways);
});

const ada: Peep = {
  pk: 8,
  first_name: 'Ada',
  photos: [{ pk: 1, image_url: '', image_thumb_url: 'ada.jpg' }],
};
/**
 * `peep: 8` leads to Ada, whose name and thumbnail the snack takes. There is no
 * `notifications_enabled` here, as the worker asks for it only when the type is not 'Match'.
 */
const match: Convo = { pk: 7, _model_type: 'Match', is_member: true, peep: 8 };
/**
 * `plan_primary: 3` is what `isReading` compares with the `planId` of the open route.
 */
const huddle: Convo = {
  pk: 7,
  _model_type: 'Huddle',
  is_member: true,
  notifications_enabled: true,
  plan_primary: 3,
};
/**
 * The chats here hold no messages, so the worker's `messagePk` is undefined, which `toEqual`
 * treats like a missing key.
 */
const fromAda = {
  title: 'Ada',
  imageUrl: 'ada.jpg',
  text: 'Coming?',
  linkUrl: 'zephora://convos/7',
  convoPk: 7,
};
const fromGroup = { title: 'Ravers', huddle, text: 'Coming?', linkUrl: 'zephora://convos/7', convoPk: 7 };

// Each row gives the chat, the open route with its parameters, and the snacks expected. Chat 10 is
// in the store with `active: false`, so a user who has it open counts as reading nothing and hears
// of chat 7; chat 9 is not known to have ended, so it keeps the news away. For the huddle,
// `planId` 3 equals its `plan_primary` and silences it, while 4 does not.
test.each<[string, Convo, string, object | undefined, object[]]>([
  ['from a person', match, 'feed', undefined, [fromAda]],
  ['from a person, while another chat is open', match, 'messaging', { convoPk: 9 }, []],
  ['from a person, where another chat has ended', match, 'messaging', { convoPk: 10 }, [fromAda]],
  ['from a group', huddle, 'feed', undefined, [fromGroup]],
  ['from a muted group', { ...huddle, notifications_enabled: false }, 'feed', undefined, []],
  ['from a group that the user has left', { ...huddle, is_member: false }, 'feed', undefined, []],
  ['about the plan on screen', huddle, 'planMessaging', { planId: 3 }, []],
  ['about another plan', huddle, 'planMessaging', { planId: 4 }, [fromGroup]],
])('a message %s', (_, convo, name, params, snacks) => {
  showRoute(name, params);
  const app = startWorkers(pushMessageSaga, { peeps: { 8: ada }, convos: { 10: { pk: 10, active: false } } });
  app.dispatch(push({ convo_id: 7 }, true));
  expect(app.types()).toContain('FETCH_SINGLE_CONVO_REQUEST');
  app.dispatch(
    fetchSingleConvoConf.successAction({ response: { entities: { convos: { 7: convo } }, result: 7 } }),
  );
  expect(app.state().globalSnacks.snacks).toEqual(snacks.map(snack => ({ ...snack, snackId: 1 })));
});

// The watcher's key ends in whether there is a text: the two pushes give "true 7 true" and "true 7
// false", so the second does not end the first. Both wait for the same answer, but only the first
// has something to say, hence one snack.
test('a change of the chat does not swallow the message before it', () => {
  showRoute('feed');
  const app = startWorkers(pushMessageSaga, { peeps: { 8: ada } });
  app.dispatch(push({ convo_id: 7 }, true));
  app.dispatch(push({ convo_id: 7 }, true, ''));
  app.dispatch(
    fetchSingleConvoConf.successAction({ response: { entities: { convos: { 7: match } }, result: 7 } }),
  );
  expect(app.state().globalSnacks.snacks).toHaveLength(1);
});

// The first push asks once, and the count stays 0 during its wait. The second asks again, and as
// the count goes from 0 to 1 before its answer, `fetchConvo` puts one more request: 1 + 2 = 3.
test('a chat is asked for once more when the user has done something meanwhile', () => {
  showRoute('messaging');
  const app = startWorkers(pushMessageSaga, { peeps: { 8: ada } });
  const answer = fetchSingleConvoConf.successAction({
    response: { entities: { convos: { 7: match } }, result: 7 },
  });
  const numAsked = () => app.types().filter(type => type === 'FETCH_SINGLE_CONVO_REQUEST').length;
  app.dispatch(push({ convo_id: 7 }, true, ''));
  app.dispatch(answer);
  expect(numAsked()).toBe(1);
  app.dispatch(push({ convo_id: 7 }, true, ''));
  // This has to follow the push, since `fetchConvo` notes the earlier count at the moment it asks.
  vi.mocked(countConfirmed).mockReturnValue(1);
  app.dispatch(answer);
  expect(numAsked()).toBe(3);
});

test('a chat that does not load in time is not announced', async () => {
  showRoute('feed');
  const app = startWorkers(pushMessageSaga);
  app.dispatch(push({ convo_id: 7 }, true));
  // This uses up `CONVO_LIMIT_MS`. The worker has then passed on to `fetchLater`, which fetches
  // but never announces, so the answer below brings no snack.
  await vi.advanceTimersByTimeAsync(5000);
  app.dispatch(
    fetchSingleConvoConf.successAction({ response: { entities: { convos: { 7: match } }, result: 7 } }),
  );
  expect(app.state().globalSnacks.snacks).toEqual([]);
});

// A network error says nothing about the chat, so `fetchLater` asks again after its first wait of
// 2000 ms. A 404 counts as ended, which leads to `fetchEventOf` instead and leaves the chat at one
// request.
test.each([
  ['is fetched later', new TypeError('Network request failed'), 2],
  ['that has ended is left alone', new HttpError('Gone', 404), 1],
])('a chat that failed to load %s', async (_, error, numRequests) => {
  showRoute('messaging', { convoPk: 7 });
  const app = startWorkers(pushMessageSaga);
  app.dispatch(push({ convo_id: 7 }, true));
  app.dispatch(fetchSingleConvoConf.failureAction(error));
  await vi.advanceTimersByTimeAsync(2000);
  expect(app.types().filter(type => type === 'FETCH_SINGLE_CONVO_REQUEST')).toHaveLength(numRequests);
});

// The plan is found through `huddle_primary` 7, the number of the lost chat. This happens before
// the worker looks at the text, so a push without one is enough.
test('the event of a chat that has ended is looked at again', () => {
  showRoute('feed');
  const app = startWorkers(pushMessageSaga, { plans: { 3: { pk: 3, huddle_primary: 7 } } });
  app.dispatch(push({ convo_id: 7 }, true, ''));
  app.dispatch(fetchSingleConvoConf.failureAction(new HttpError('Gone', 404)));
  expect(app.types()).toContain('FETCH_PLAN_REQUEST');
});

test.each([
  ['feed', 1],
  ['notifications', 0],
])('news while "%s" is open', (name, numSnacks) => {
  showRoute(name);
  const app = startWorkers(pushMessageSaga);
  app.dispatch(push({ notification_type: 'content' }, true));
  expect(app.actions).toContainEqual({ type: 'FETCH_NOTIFICATIONS_REQUEST', payload: { limit: 5 } });
  expect(app.state().globalSnacks.snacks).toHaveLength(numSnacks);
});

// The user is in a space and chat 7 is not on screen, so the worker only refreshes it for the open
// list and returns before any announcement. For the same reason `markSeen` is false.
test('the list of chats over a room shows what is new, and no banner comes', () => {
  showRoute('convos');
  const app = startWorkers(pushMessageSaga);
  app.dispatch(spaceConnect(1));
  app.dispatch(push({ convo_id: 7 }, true));
  app.dispatch(
    fetchSingleConvoConf.successAction({ response: { result: 7, entities: { convos: { 7: match } } } }),
  );
  expect(app.actions).toContainEqual(
    fetchSingleConvoConf.requestAction({ convoPk: 7, markSeen: false, verbose: false }),
  );
  expect(app.state().globalSnacks.snacks).toEqual([]);
});

// The push about chat 9 is dropped without a request, because the open route is not 'convos'. Chat
// 7 equals `convos.onScreen`, so its push gets through and its request marks it seen.
test('in a room one hears only of the chat that lies over it', () => {
  showRoute('messaging', { convoPk: 7 });
  const app = startWorkers(pushMessageSaga);
  app.dispatch(spaceConnect(1));
  app.dispatch(showChat({ convoPk: 7 }));
  app.dispatch(push({ convo_id: 9 }, true));
  app.dispatch(push({ convo_id: 7 }, true));
  expect(app.actions.filter(({ type }) => type === 'FETCH_SINGLE_CONVO_REQUEST')).toMatchObject([
    { payload: { convoPk: 7, markSeen: true } },
  ]);
});

test('a message is announced though the line has swallowed the question about the one before', async () => {
  showRoute('feed');
  fakeServer().answerWith(match);
  // Taken before the stub replaces `fetch`, so that the stub can hand later calls on to it.
  const answer = fetch;
  // The first request never settles; those after it are answered.
  vi.stubGlobal('fetch', vi.fn(answer).mockReturnValueOnce(new Promise(() => {})));
  const app = startWorkers(function* () {
    yield* fork(apiRoot);
    yield* fork(pushMessageSaga);
  });
  app.dispatch(push({ convo_id: 7 }, true, 'Are you there?'));
  await vi.advanceTimersByTimeAsync(300);
  app.dispatch(push({ convo_id: 7 }, true));
  // Both pushes have the key "true 7 true", so the second ends the line of the first, and only its
  // text is expected. The 4000 ms stay within the 5000 ms that the second push may wait.
  await vi.advanceTimersByTimeAsync(4000);
  expect(app.state().globalSnacks.snacks).toMatchObject([{ text: 'Coming?' }]);
});
