/*
 * Runs the chat workers, started from apiRoot, against a fake server. A test sets the server's
 * answers, starts an app with the records it needs, dispatches what a screen would, and waits for
 * settled before it looks at requests, state, dialogs or navigation. The server is new for each
 * test, so recorded calls don't carry over. Some tests look at the state before settling, because
 * the order of events is what they check.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { OWN_PK, settled, startWorkers, takeDialogs } from '../../../test/workers';
import type { Convo } from '../../state/records';
import { changeHuddleSettingsConf, fetchOkoMatchConf, fetchSingleConvoConf } from '../../state/requestConfs';
import {
  keepUnsentMessage,
  postPrivateMessageRequest,
  showMoreMessages,
} from '../../state/slices/privateMessages';
import { apiRoot } from '../apiRoot';

// Vitest lifts these mocks above the imports, so the workers load them in place of the platform's
// modules.
vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));

let server: ReturnType<typeof fakeServer>;

beforeEach(() => {
  server = fakeServer();
  takeDialogs();
});

const convoPk = 7;
/**
 * The count of 3 is the base for the tests that expect a sent message to raise it.
 */
const match = { pk: convoPk, _model_type: 'Match', is_member: true, num_privatemessages: 3 } as const;
const createdOn = '2026-07-01T12:00:00.000Z';
const message = { convoPk, createdOn, text: 'On my way', imageUri: 'file:photo.jpg' };

test('a photo that fails holds no words back', async () => {
  let posts = 0;
  // Only the first post fails. The photo goes out before the words, so it is the one to meet the
  // 500.
  server.answerBy(() => (posts++ === 0 ? 500 : { pk: 91, message: 'On my way', created_on: createdOn }));
  const app = startWorkers(apiRoot, { convos: { [convoPk]: match } });
  app.dispatch(postPrivateMessageRequest(message));
  await settled();

  // A body is a list of name and value pairs; the names alone show which part each request
  // carried.
  expect(server.calls.map(({ body }) => (body as string[][]).map(([name]) => name))).toEqual([
    ['created_on', 'convo_id', 'image'],
    ['created_on', 'convo_id', 'message'],
  ]);
  // An array in toMatchObject must match in length too, so this also proves that the words no
  // longer wait.
  expect(app.state().privateMessages.pendingMessagesByConvo[convoPk]).toMatchObject([
    { imageUri: 'file:photo.jpg', status: 'FAILURE' },
  ]);
  // The answer holds the message without its chat, so the worker makes the chat's changes itself:
  // 3 + 1 = 4 messages, and the message's own date as the date of the update.
  expect(app.state().entities.convos.get(convoPk)).toMatchObject({
    messages: [91],
    num_privatemessages: 4,
    updated_on: createdOn,
  });
  // Only a 429 or a 400 opens a dialog; a 500 just leaves the photo marked as failed.
  expect(takeDialogs()).toEqual([]);
});

test('messages reach the chat in the order in which they were written', async () => {
  server.answerBy(() => ({ pk: 91, message: 'On my way', created_on: createdOn }));
  const app = startWorkers(apiRoot, { convos: { [convoPk]: match } });
  app.dispatch(postPrivateMessageRequest(message));
  // Dispatched while the first message is still unsent. Both are about one chat, so this one waits
  // in that chat's queue until photo and words are through.
  app.dispatch(postPrivateMessageRequest({ convoPk, createdOn: '2026-07-01T12:00:01.000Z', text: 'See?' }));
  await settled();
  const said = server.calls.map(({ body }) => Object.fromEntries(body as [string, unknown][]).message);
  // The first request is the photo, which has no message field.
  expect(said).toEqual([undefined, 'On my way', 'See?']);
});

test('a chat that takes no message is asked whether it is still open to the user', async () => {
  // The same refusal awaits each request, including a fetch of the chat after the failed post.
  server.answerBy(() => 403);
  const app = startWorkers(apiRoot, { convos: { [convoPk]: match } });
  app.dispatch(postPrivateMessageRequest({ convoPk, createdOn, text: 'Anybody?' }));
  await settled();
  expect(app.state().entities.convos.get(convoPk)).toMatchObject({ active: false });
});

test('an answer to a story that has ended arrives without the story', async () => {
  let posts = 0;
  // The 404 meets the post that names the story; the worker then repeats it once without the
  // story.
  server.answerBy(() => (posts++ === 0 ? 404 : { pk: 91, message: 'Count me in', created_on: createdOn }));
  const app = startWorkers(apiRoot, { convos: { [convoPk]: match } });
  app.dispatch(postPrivateMessageRequest({ convoPk, createdOn, text: 'Count me in', annoPlan: 5 }));
  await settled();
  const stories = server.calls.map(({ body }) => Object.fromEntries(body as [string, unknown][]).anno_plan);
  // Form fields carry text, hence '5' for the number 5, and the repeated post leaves the field
  // out.
  expect(stories).toEqual(['5', undefined]);
  expect(app.state().entities.convos.get(convoPk)?.messages).toEqual([91]);
});

test.each([
  [429, "Sorry!: You're sending a lot of messages 😲\n\nPlease slow down!"],
  [400, 'Sorry!: The message is too long.'],
])('who sends too much reads so (%i)', async (status, told) => {
  // Both rows get the same detail from the server. A 400 shows it to the user, whereas a 429 shows
  // the app's own words instead.
  server.answerWith({ detail: 'The message is too long.' }, status);
  startWorkers(apiRoot).dispatch(postPrivateMessageRequest({ convoPk, createdOn, text: 'Hey' }));
  await settled();
  expect(takeDialogs()).toEqual([told]);
});

test('older messages come page by page: one that failed once more, and one from which messages moved up', async () => {
  const app = startWorkers(apiRoot);
  // Makes a full page with falling keys: offset 0 gives 500 to 481, offset 20 gives 480 to 461.
  // Pages at different offsets overlap just where their offsets do.
  const page = (offset: number) =>
    Array.from({ length: 20 }, (_, index) => ({
      pk: 500 - offset - index,
      active: true,
      created_on: createdOn,
    }));
  // Lets the server send the chat with a new total and some messages, as a refresh would.
  const tell = (total: number, messages: object[]) => {
    server.answerWith({ ...match, num_privatemessages: total, messages });
    app.dispatch(fetchSingleConvoConf.requestAction({ convoPk }));
    return settled();
  };
  const offsets = async (...statuses: number[]) => {
    // Forgets the requests made by tell and by earlier rounds, so that only the offsets of this
    // round are returned.
    server.calls.length = 0;
    for (const status of statuses) {
      server.answerBy(line =>
        status === 200 ? { results: page(Number(line.match(/offset=(\d+)/)?.[1])) } : status,
      );
      // Read anew for each page, since a page that arrived raises the number shown and with it the
      // next offset, while a failed one leaves both as they were.
      const { convos, privateMessages } = app.state().entities;
      const numShown = privateMessages.all().filter(({ active }) => active).length;
      const total = convos.get(convoPk)?.num_privatemessages ?? 0;
      app.dispatch(showMoreMessages({ convoPk, numShown, total }));
      await settled();
    }
    return server.calls.map(({ line }) => Number(line.match(/offset=(\d+)/)?.[1]));
  };
  await tell(500, page(0));
  // From 20 shown, the first page is asked for at 20 and the next at 40. That one fails, so 40 is
  // asked for again, and then 60. Now 80 messages show.
  expect(await offsets(200, 500, 200, 200)).toEqual([20, 40, 40, 60]);
  // Message 490 is one of those shown. Once it is inactive 79 remain, so the next page must start
  // at 79; at 80 it would skip a message.
  await tell(499, [{ pk: 490, active: false }]);
  expect(await offsets(200)).toEqual([79]);
});

test('older messages arrive whatever else happens meanwhile', async () => {
  server.answerWith({ results: [{ pk: 90, active: true, created_on: createdOn }] });
  const app = startWorkers(apiRoot, { convos: { [convoPk]: match } });
  app.dispatch(showMoreMessages({ convoPk, numShown: 2, total: 3 }));
  // Comes while the page is still on its way and must not end that fetch, or isFetching would stay
  // true.
  app.dispatch(keepUnsentMessage({ convoPk, richMessage: { text: 'On my' } }));
  await settled();
  expect(app.state().privateMessages.isFetching).toBe(false);
  expect(app.state().entities.convos.get(convoPk)?.messages).toEqual([90]);
});

test('two chats refresh side by side, and each answer counts', async () => {
  server.answerBy(line => ({ ...match, pk: Number(line.match(/convos\/(\d+)/)?.[1]) }));
  const app = startWorkers(apiRoot);
  // Chat 8 is asked for twice on purpose: the second request must not cancel or swallow the first.
  for (const pk of [7, 8, 8]) app.dispatch(fetchSingleConvoConf.requestAction({ convoPk: pk }));
  await settled();
  // Three answers count although they fill only two records.
  expect(app.types().filter(type => type === 'FETCH_SINGLE_CONVO_SUCCESS')).toHaveLength(3);
  expect(app.state().entities.convos.size).toBe(2);
});

test('the chat with the mascot is fetched once', async () => {
  server.answerWith(match);
  const app = startWorkers(apiRoot);
  app.dispatch(fetchOkoMatchConf.requestAction());
  await settled();
  // The chat and its key are in the state by now, so the worker goes straight to the chat without
  // a request.
  app.dispatch(fetchOkoMatchConf.requestAction());
  await settled();
  expect(server.calls.map(({ line }) => line)).toEqual([`GET /peeps/${OWN_PK}/oko_match`]);
  expect(app.ways()).toEqual([
    ['messaging', { convoPk }],
    ['messaging', { convoPk }],
  ]);
});

test('the tick of a chat’s notifications is there at once, and goes when the server refuses', async () => {
  server.answerWith({}, 500);
  const app = startWorkers(apiRoot, { convos: { [convoPk]: { ...match, notifications_enabled: false } } });
  const isTicked = () => app.state().entities.convos.get(convoPk)?.notifications_enabled;
  app.dispatch(changeHuddleSettingsConf.requestAction({ convoPk, notificationsEnabled: true }));
  // Checked before anything is awaited: the tick has to change within the dispatch itself.
  expect(isTicked()).toBe(true);
  // A message comes in before the server has heard.
  const chat = { ...match, notifications_enabled: false } as Convo;
  // This chat still says false, as the server knew it before the change. The worker sees that and
  // puts the tick back while its own request is running.
  const response = { entities: { convos: { [convoPk]: chat } }, result: convoPk };
  app.dispatch(fetchSingleConvoConf.successAction({ response }));
  expect(isTicked()).toBe(true);
  await settled();
  // The failed request also ends the watch over the tick, so nothing sets it to true again after
  // the worker has taken it back.
  expect(isTicked()).toBe(false);
  expect(app.types()).toContain('ENQUEUE_GLOBAL_SNACK');
});

test('the ticks of two chats go back by themselves', async () => {
  server.answerWith({}, 500);
  // Neither chat starts with a value for notifications_enabled, so each false at the end comes
  // from a worker undoing its change. If the second request cancelled the first, chat 7 would keep
  // its tick.
  const chats = { 7: { ...match, pk: 7 }, 8: { ...match, pk: 8 } };
  const app = startWorkers(apiRoot, { convos: chats });
  for (const pk of [7, 8])
    app.dispatch(changeHuddleSettingsConf.requestAction({ convoPk: pk, notificationsEnabled: true }));
  await settled();
  expect(
    app
      .state()
      .entities.convos.all()
      .map(chat => chat.notifications_enabled),
  ).toEqual([false, false]);
});
