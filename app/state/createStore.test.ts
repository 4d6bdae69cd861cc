// @vitest-environment jsdom
import { AppState, Platform } from 'react-native';
import { take } from 'typed-redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';

import { sentReports } from '../platform/crashReports';
import { deviceStore } from '../platform/deviceStore';
import { otherPages } from '../platform/otherPages';
import { secureStore } from '../platform/secureStore';
import { createStore } from './createStore';
import { syncEntities } from './entities';
import type { Convo } from './records';
import rootReducer from './rootReducer';
import type { AnyAction } from './slice';
import { setDevZadavVisibility } from './slices/appConfig';
import { keepCommentDraft } from './slices/commentDrafts';
import { resetConvoBadgeCount } from './slices/convos';
import { keepFormDraft } from './slices/formDrafts';
import { commentPosted, sendComment } from './slices/outgoingComments';
import { updateStagedData } from './slices/postThread';
import {
  keepUnsentMessage,
  postPrivateMessageFailure,
  postPrivateMessageRequest,
  postPrivateMessageSuccess,
} from './slices/privateMessages';
import { rateAccept, recordBubbleView } from './slices/prompts';
import { resetAll } from './slices/statePersistence';
import { completeTutorial } from './slices/tutorial';
import { didPromptPhoneVerify, loginSuccess, logout, updateCountryCode } from './slices/user';

/**
 * Tests seed, alter and inspect the stored text under this key directly, so it has to be the one
 * that the store itself reads and writes.
 */
const KEY = 'zephora-state';

/** The app starts: the stored state is in place when this resolves. */
async function start(worker: () => Generator = function* () {}) {
  // Each call builds a separate store over the same device storage. Calling `start` again
  // therefore plays a restart, and two stores used side by side play two open pages.
  const store = createStore(worker);
  await store.rehydrated;
  return store;
}

/**
 * Nothing stored reads as an empty text, so the matchers have a string to work on.
 */
const storedText = async () => (await deviceStore.getItem(KEY)) ?? '';

// What one test stores would turn the first start of the next into a restart. The token is kept
// apart from the state, so it has to be removed separately.
beforeEach(async () => {
  localStorage.clear();
  await secureStore.remove('fbToken');
  vi.restoreAllMocks();
});

test('a person stays signed in across restarts, and no longer than that', async () => {
  const first = await start();
  expect(first.getState().statePersistence).toEqual({
    rehydrationComplete: true,
    loggedInOnInitialRehydration: false,
  });
  first.dispatch(loginSuccess('secret-token', 5));
  first.dispatch(setDevZadavVisibility({ visible: true }));
  first.dispatch(
    syncEntities({ response: { entities: { peeps: { 5: { pk: 5, first_name: 'Ida', photos: [] } } } } }),
  );
  // Saving is asynchronous. Without this wait the next start could read a state from before the
  // dispatches.
  await first.saved();
  // The token belongs in the secure store and the server's records are not kept at all, so the
  // stored text holds neither.
  expect(await storedText()).not.toMatch(/secret-token|Ida/);

  const second = await start();
  expect(second.getState()).toMatchObject({
    statePersistence: { loggedInOnInitialRehydration: true },
    user: { vxPk: 5, fbToken: 'secret-token', authState: 'LOGGED_IN' },
    devSettings: { zadavIsVisible: true },
  });

  second.dispatch(logout());
  second.dispatch(resetAll());
  await second.saved();
  expect(await secureStore.get('fbToken')).toBeNull();
  // A start on an emptied device must equal what the root reducer makes of `resetAll` without any
  // earlier state. Comparing whole states also catches a field that nobody thought of when it was
  // added.
  const initial = rootReducer(undefined, resetAll());
  expect((await start()).getState()).toEqual(initial);
});

test('an account that was never finished is not signed in at the start', async () => {
  const first = await start();
  // The third argument leaves `active` false. The pk is still stored and restored, but the start
  // counts as logged in only if there is a pk and `active` is true, so 5 with false gives false.
  first.dispatch(loginSuccess(undefined, 5, false));
  await first.saved();
  expect((await start()).getState()).toMatchObject({
    statePersistence: { loggedInOnInitialRehydration: false },
    user: { vxPk: 5, active: false },
  });
});

test('a stored slice without a field of today keeps its initial value; a token in it moves out', async () => {
  // The token lies in the user slice here and `notifyForMessages` is missing. The first has to be
  // moved, the second filled in from the initial state.
  const user = { vxPk: 5, active: true, fbToken: 'secret-token' };
  await deviceStore.setItem(KEY, JSON.stringify({ version: 1, slices: { user } }));
  const store = await start();
  expect(store.getState().user).toMatchObject({ ...user, notifyForMessages: true });
  await store.saved();
  expect(await storedText()).not.toContain('secret-token');
  // The stored text no longer has the token, so finding it after another start shows that it was
  // moved to the secure store and not just dropped.
  expect((await start()).getState().user.fbToken).toBe('secret-token');
});

test('a state that cannot be read leads to the login page', async () => {
  // The JSON breaks off in the middle of a key, so parsing fails. Rehydration must complete all
  // the same, or the app would wait forever.
  await deviceStore.setItem(KEY, '{"version":1,"slic');
  expect((await start()).getState()).toMatchObject({
    statePersistence: { rehydrationComplete: true, loggedInOnInitialRehydration: false },
    user: { vxPk: null },
  });
});

test('what one wrote is there after a restart, and gone with the sign-out', async () => {
  const convoPk = 3;
  const message = { convoPk, createdOn: '2026-07-01T12:00:00.000Z' };
  const first = await start();
  first.dispatch(loginSuccess(undefined, 5));
  // Four unsent things carry a file, `blob:1` to `blob:4`, each in another slice or field. None of
  // these files can be fetched after the restart, but the texts beside them must survive.
  first.dispatch(postPrivateMessageRequest({ ...message, text: 'On my way', imageUri: 'blob:1' }));
  first.dispatch(keepUnsentMessage({ convoPk, richMessage: { text: 'Bring a', imageUri: 'blob:2' } }));
  first.dispatch(
    keepCommentDraft({ forumThreadPk: 7, draft: { message: { text: 'Me too' }, replyingTo: null } }),
  );
  const comment = { forumThreadPk: 7, replyingTo: null, createdOn: message.createdOn };
  first.dispatch(sendComment({ ...comment, message: { text: 'Count me in', imageUri: 'blob:4' } }));
  first.dispatch(keepFormDraft({ form: 'plan', draft: { name: 'Garden party' } }));
  // This file ends up in `stagedImageUrl`, which the search for lost files finds by the
  // `staged…Url` half of its pattern; the others end in `Uri`.
  first.dispatch(updateStagedData({ text: 'Lost: one glove', imageUrl: 'blob:3' }));
  await first.saved();

  const second = await start();
  const { privateMessages, postThread, commentDrafts, outgoingComments, formDrafts } = second.getState();
  const said = ({ getState }: typeof second) => getState().globalSnacks.snacks.map(({ text }) => text);
  // Four files are lost, yet one message tells of them all.
  await vi.waitFor(() => expect(said(second)).toEqual([expect.stringContaining('photo or video')]));
  await second.saved();
  // The second start saved its state without the lost files, so a third one finds none to tell of.
  expect(said(await start())).toEqual([]);
  // The request ended with the app that made it. A message that was still pending comes back as
  // failed, so that it can be sent again and doesn't look as if it were on its way.
  expect(privateMessages).toMatchObject({
    pendingMessagesByConvo: { [convoPk]: [{ text: 'On my way', status: 'FAILURE' }] },
    unsentRichMessagesByConvo: { [convoPk]: { text: 'Bring a' } },
  });
  expect(postThread).toMatchObject({ stagedText: 'Lost: one glove', stagedImageUrl: null });
  expect(commentDrafts[7]?.message.text).toBe('Me too');
  expect(outgoingComments.waiting).toEqual([
    { ...comment, message: { text: 'Count me in' }, hasFailed: true },
  ]);
  expect(formDrafts.plan).toEqual({ name: 'Garden party' });

  second.dispatch(resetAll());
  await second.saved();
  expect(await storedText()).not.toMatch(/On my way|Bring a|glove|Me too|Count me in|Garden/);
});

test('one reads of a photo that was lost with its page, also when another page was opened before', async () => {
  const first = await start();
  first.dispatch(loginSuccess(undefined, 5));
  first.dispatch(keepUnsentMessage({ convoPk: 3, richMessage: { text: 'Look', imageUri: 'blob:1' } }));
  await first.saved();
  const said = ({ getState }: typeof first) => getState().globalSnacks.snacks.length;

  // A fetch that succeeds stands for a file whose page is still open; one that rejects, further
  // down, for a file that is gone with its page.
  const isOpen = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response());
  const second = await start();
  // This change makes the second page save. The save must leave the mention of the file in the
  // stored state, or the third start would have nothing to tell of.
  second.dispatch(recordBubbleView({ bubbleId: 3 }));
  await second.saved();
  expect(said(second)).toBe(0);
  isOpen.mockRejectedValue(new TypeError());
  const third = await start();
  await third.saved();
  // The third start tells of the loss and saves without the file, so the fourth is silent.
  expect([said(third), said(await start())]).toEqual([1, 0]);
});

test('a device that gives nothing at the start loses nothing, until somebody signs in', async () => {
  const first = await start();
  first.dispatch(loginSuccess('secret-token', 5));
  await first.saved();
  const startAndUse = async () => {
    const app = await start();
    // Only the reading at the start fails. From here on the device works again, so the save that
    // follows could overwrite what is stored, and must not.
    vi.restoreAllMocks();
    app.dispatch(recordBubbleView({ bubbleId: 3 }));
    await app.saved();
    return app;
  };
  vi.spyOn(secureStore, 'get').mockRejectedValue(new Error('Not now'));
  // Without its token the person is still known. The save after this start must not take the
  // missing token for a removed one; the start that succeeds below finds it again.
  expect((await startAndUse()).getState().user).toMatchObject({ vxPk: 5, fbToken: null });
  vi.spyOn(deviceStore, 'getItem').mockRejectedValue(new Error('Not now'));
  const signedOut = await startAndUse();
  expect(signedOut.getState()).toMatchObject({
    user: { vxPk: null },
    statePersistence: { rehydrationComplete: true },
  });
  // Only the first read fails, and the start still finds person 5 with the token: a failed read is
  // tried again before the app gives up.
  vi.spyOn(deviceStore, 'getItem').mockRejectedValueOnce(new Error('Not yet'));
  expect((await start()).getState().user).toMatchObject({ vxPk: 5, fbToken: 'secret-token' });

  // Signing in ends the restraint. From now on this store has a person of its own to keep, and 6
  // replaces 5 on the device.
  signedOut.dispatch(loginSuccess(undefined, 6));
  await signedOut.saved();
  expect((await start()).getState().user.vxPk).toBe(6);
});

test('a message that starts a locked iPhone’s app signs nobody out', async () => {
  const first = await start();
  first.dispatch(loginSuccess(undefined, 5));
  await first.saved();
  vi.useFakeTimers();
  Platform.OS = 'ios';
  const state = vi.spyOn(AppState, 'currentState', 'get').mockReturnValue('background');
  const getItem = vi.spyOn(deviceStore, 'getItem').mockRejectedValue(new Error('Locked'));
  // Not awaited yet, because the start can only finish once the fake clock is moved on below.
  const starting = start();
  // A full minute of failed reads in the background must not make the start give up; if it did,
  // `vxPk` would be null at the end. Once the app is active and the device readable, one more
  // second is enough.
  await vi.advanceTimersByTimeAsync(60_000);
  getItem.mockRestore();
  state.mockReturnValue('active');
  await vi.advanceTimersByTimeAsync(1000);
  expect((await starting).getState().user.vxPk).toBe(5);
  // `Platform.OS` is assigned and not spied on, and fake timers aren't mocks either, so the
  // `restoreAllMocks` before each test would undo neither.
  Platform.OS = 'web';
  vi.useRealTimers();
});

test('stored slices that can’t be taken over lead to the login page', async () => {
  // The text is valid JSON of the known version, but null stands where a table of messages is
  // expected. The failure thus comes while the slices are taken over, not while they are read.
  const slices = { user: { vxPk: 5, active: true }, privateMessages: { pendingMessagesByConvo: null } };
  await deviceStore.setItem(KEY, JSON.stringify({ version: 1, slices }));
  const store = await start();
  expect(store.getState()).toMatchObject({
    statePersistence: { rehydrationComplete: true },
    user: { vxPk: null },
  });
  await store.saved();
  // The login page is shown, but the stored state stays as it was, although the store saves once
  // after every start.
  expect(await storedText()).toContain('"vxPk":5');
});

test('a failing secure store loses nothing else and hands nobody the token of another', async () => {
  const first = await start();
  first.dispatch(loginSuccess('token-of-5', 5));
  await first.saved();

  vi.spyOn(secureStore, 'set').mockRejectedValue(new Error('Keychain is locked'));
  // The token of 5 is still in the secure store when 6 signs in, because the new one can't be
  // written over it. The next start must give 6 no token rather than that of 5.
  first.dispatch(resetAll());
  first.dispatch(loginSuccess('token-of-6', 6));
  await first.saved();
  expect((await start()).getState().user).toMatchObject({ vxPk: 6, fbToken: null });
});

test('a device that is full keeps its owner signed in, and after a sign-out nobody', async () => {
  const first = await start();
  first.dispatch(loginSuccess(undefined, 5));
  await first.saved();

  vi.spyOn(deviceStore, 'setItem').mockRejectedValue(new Error('No space left'));
  first.dispatch(setDevZadavVisibility({ visible: true }));
  await first.saved();
  const second = await start();
  await second.saved();
  // The write failed, so the older text is still there, and with it the person who is signed in.
  expect(second.getState().user.vxPk).toBe(5);

  const startOver = vi.spyOn(otherPages, 'startOver').mockReturnValue();
  // The sign-out has to reach the device although `setItem` fails, otherwise the last start would
  // bring 5 back. Person 6 can't be written either, so that start finds nobody.
  second.dispatch(logout());
  await second.saved();
  second.dispatch(loginSuccess(undefined, 6));
  await second.saved();
  second.dispatch(setDevZadavVisibility({ visible: true }));
  await second.saved();
  // After the sign-out the page and the device disagree about who is signed in. That comes from
  // the failed writes and must not be mistaken for a sign-in on another page.
  expect(startOver).not.toHaveBeenCalled();
  expect((await start()).getState().user.vxPk).toBeNull();
});

test('on a device that is full one reads once that what isn’t sent will be lost', async () => {
  const store = await start();
  store.dispatch(loginSuccess(undefined, 5));
  await store.saved();
  vi.spyOn(deviceStore, 'setItem').mockRejectedValue(new Error('No space left'));
  const message = { convoPk: 3, createdOn: '2026-07-01T12:00:00.000Z', text: 'On my way' };
  const said = () => store.getState().globalSnacks.snacks.length;
  store.dispatch(postPrivateMessageRequest(message));
  await store.saved();
  // The message is still being sent and may yet arrive, so there is nothing to warn of until it
  // has failed.
  expect(said()).toBe(0);
  // The flag differs in each round, so both have a change to write and both writes fail. The count
  // stays at 1 because the warning is given once per store.
  for (const visible of [true, false]) {
    store.dispatch(postPrivateMessageFailure({ ...message, error: new TypeError() }));
    store.dispatch(setDevZadavVisibility({ visible }));
    await store.saved();
    expect(said()).toBe(1);
  }
});

test('whoever signs in on a device that is full may stay', async () => {
  const store = await start();
  await store.saved();
  vi.spyOn(deviceStore, 'setItem').mockRejectedValue(new Error('No space left'));
  const startOver = vi.spyOn(otherPages, 'startOver').mockReturnValue();
  // When the second action is saved, the device still holds nobody while the page has person 5.
  // This difference must not make the page start over.
  for (const action of [loginSuccess(undefined, 5), setDevZadavVisibility({ visible: true })]) {
    store.dispatch(action);
    await store.saved();
  }
  expect(startOver).not.toHaveBeenCalled();
});

test('a change that is taken back while it is being written is not what stays', async () => {
  const store = await start();
  await store.saved();
  // Taken before the spy replaces it, because the mocked write ends by calling the real one.
  const { setItem } = deviceStore;
  vi.spyOn(deviceStore, 'setItem').mockImplementationOnce(async (key, text) => {
    // The reset comes after the text to be written was made but before it is stored. The older
    // text thus lands last, and only a further write can put the device right.
    store.dispatch(resetAll());
    await setItem(key, text);
  });
  store.dispatch(recordBubbleView({ bubbleId: 3 }));
  await store.saved();
  expect((await start()).getState().viewCounts).toEqual({ bubbleViewCount: {} });
});

test('a page stores nothing over the state of a person who signed in on another page', async () => {
  const startOver = vi.spyOn(otherPages, 'startOver').mockImplementation(() => {});
  const store = await start();
  store.dispatch(loginSuccess(undefined, 5));
  await store.saved();
  // Written past the store, as another page would do it, so this page learns of person 6 only when
  // it next saves.
  localStorage.setItem(KEY, (await storedText()).replace('"vxPk":5', '"vxPk":6'));

  // Even the sign-out must leave the text alone, since it concerns person 5 and the device now
  // belongs to 6. The page starts over once, not again for the second action.
  for (const action of [recordBubbleView({ bubbleId: 3 }), logout()]) {
    store.dispatch(action);
    await store.saved();
    expect(await storedText()).toContain('"vxPk":6');
  }
  expect(startOver).toHaveBeenCalledOnce();
});

test('two pages of one person keep each other’s drafts, and bring back none that is gone', async () => {
  // The text also serves as `createdOn`, which gives each comment a time of its own.
  const comment = (text: string) => ({
    forumThreadPk: 7,
    replyingTo: null,
    createdOn: text,
    message: { text },
  });
  const write = (convoPk: number, text: string) => keepUnsentMessage({ convoPk, richMessage: { text } });
  const message = { convoPk: 2, createdOn: '2026-07-01T12:00:00.000Z', text: 'Sent' };
  const first = await start();
  first.dispatch(loginSuccess(undefined, 5));
  first.dispatch(write(1, 'Old'));
  await first.saved();
  const second = await start();
  await second.saved();
  // Each page saves before the other one acts, so every save meets a stored state that is newer
  // than what its page has seen. In each pair one side adds or removes something that the other
  // side's save must respect.
  const onBoth = async (...pairs: [AnyAction, AnyAction][]) => {
    for (const [here, there] of pairs) {
      first.dispatch(here);
      await first.saved();
      second.dispatch(there);
      await second.saved();
    }
  };
  await onBoth(
    [write(2, 'From the first'), write(3, 'From the second')],
    [postPrivateMessageRequest(message), write(4, '')],
    [keepFormDraft({ form: 'plan', draft: { name: 'Party' } }), keepFormDraft({ form: 'gathering' })],
    [sendComment(comment('Waits')), sendComment(comment('Arrives'))],
    [postPrivateMessageSuccess({ ...message, response: { entities: {}, result: 1 } }), write(4, '')],
    [write(1, ''), commentPosted({ comment: comment('Arrives'), topLevelPk: 1 })],
  );

  const { privateMessages, formDrafts, outgoingComments } = (await start()).getState();
  // Conversation 1 began as "Old" in both pages and was emptied in the first only. The second page
  // saved afterwards, and still the empty text counts.
  expect(privateMessages.unsentRichMessagesByConvo).toEqual({
    1: { text: '' },
    2: { text: 'From the first' },
    3: { text: 'From the second' },
    4: { text: '' },
  });
  // The sent message leaves an empty list. The second page's later saves must not put the message
  // back into it.
  expect(privateMessages.pendingMessagesByConvo).toEqual({ 2: [] });
  expect(formDrafts.plan).toEqual({ name: 'Party' });
  expect(outgoingComments.waiting.map(({ message }) => message.text)).toEqual(['Waits']);
  first.dispatch(resetAll());
  await first.saved();
  expect(await storedText()).not.toMatch(/From the|Party|Waits/);
});

test('what one has seen in one of two pages is not new again because of the other', async () => {
  const first = await start();
  first.dispatch(loginSuccess(undefined, 5));
  const chat = { pk: 7, is_member: true, updated_on: '2026-07-01' } as Convo;
  first.dispatch(syncEntities({ response: { entities: { convos: { 7: chat } } } }));
  await first.saved();
  const second = await start();
  // The badge survives the restart as a stored number, so both pages begin with 1. Only the second
  // one resets it.
  expect(second.getState().convos.badgeCount).toBe(1);
  for (const action of [
    resetConvoBadgeCount(),
    completeTutorial({ key: 'HomeFeed' }),
    rateAccept({ timeMs: 1 }),
    didPromptPhoneVerify({ timeMs: 2 }),
    recordBubbleView({ bubbleId: 3 }),
  ])
    second.dispatch(action);
  await second.saved();
  // The first page still holds the old badge, tutorial and prompts when it saves. Its own news, a
  // view of bubble 4, must be added without putting those back.
  first.dispatch(recordBubbleView({ bubbleId: 4 }));
  await first.saved();
  expect((await start()).getState()).toMatchObject({
    convos: { badgeCount: 0 },
    user: { lastPromptPhoneVerifyMs: 2 },
    tutorial: { HomeFeed: true },
    ratingPrompt: { hasRated: true },
    viewCounts: { bubbleViewCount: { 3: 1, 4: 1 } },
  });
});

test('a crashing worker is reported once, and the app goes on', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const store = await start(function* () {
    yield* take('UPDATE_COUNTRY_CODE');
    throw new TypeError('No such field');
  });
  sentReports.length = 0;
  store.dispatch(updateCountryCode({ countryCode: 'DK' }));
  // The saga middleware hands an action to the reducer before the workers see it, so the state has
  // changed although the worker throws during the same dispatch.
  expect(store.getState().user.countryCode).toBe('DK');
  expect(sentReports).toMatchObject([{ error: { message: 'No such field' }, sections: { location: {} } }]);
  expect(warn.mock.calls.map(([line]) => String(line))).toEqual([
    expect.stringMatching(/crash reporter: TypeError: No such field\n/),
  ]);
});
