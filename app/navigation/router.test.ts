// @vitest-environment jsdom
import { Linking, Platform } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { GONE, HttpError } from '../foundation/errors';
import { shareService } from '../platform/share';
import { shortLinks } from '../platform/shortLinks';
import { createStore, type AppStore } from '../state/createStore';
import { syncEntities } from '../state/entities';
import { openUrl } from '../state/navigationActions';
import type { NormalizedResponse, Pk } from '../state/records';
import {
  fetchBubbleSingleConf,
  fetchPlanConf,
  fetchSingleConvoConf,
  instagramConnectConf,
} from '../state/requestConfs';
import { canPrompt, overlays } from '../state/sequels';
import { loginSuccess, logout } from '../state/slices/user';
import { navigationRootSaga } from './router';
import { openGeneralShare } from './sharing';

/**
 * Vitest moves `vi.mock` above the imports, so the mock that its factory uses has to be hoisted
 * too.
 */
const { navigate } = vi.hoisted(() => ({ navigate: vi.fn<(name: string, params?: object) => void>() }));
vi.mock('./helpers', () => ({
  navigate,
  navPop: vi.fn(),
  navigationRef: { addListener: () => () => {} },
}));

const info = vi.spyOn(console, 'info').mockImplementation(() => {});
/**
 * Nothing leaves the test: the call is only recorded, and it reports success.
 */
const openOutside = vi.spyOn(Linking, 'openURL').mockResolvedValue(true);
const printed = () => info.mock.calls.map(([line]) => String(line)).join('\n');

/**
 * Builds the normalized answer to a request for one record, with `pk` filled in from the key.
 */
const answer = (kind: string, pk: Pk, record: object = {}) => ({
  response: { result: pk, entities: { [kind]: { [pk]: { pk, ...record } } } } as NormalizedResponse<Pk>,
});
const convo = (pk: Pk) => fetchSingleConvoConf.successAction(answer('convos', pk, { is_member: true }));

let store: AppStore;
beforeEach(async () => {
  // The store must have loaded its saved state before the sign-in, or the two could mix. Clearing
  // the mocks afterwards drops the calls made by this setup and by earlier tests, and the fake
  // clock starts last, so that the `await` runs on real time.
  store = createStore(navigationRootSaga);
  await store.rehydrated;
  store.dispatch(loginSuccess(undefined, 1));
  vi.clearAllMocks();
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

const said = () => store.getState().globalSnacks.snacks.map(({ text }) => text);
const open = (url: string, more?: object) => store.dispatch(openUrl({ url, ...more }));

test('a link to nothing says so, and one that takes its time too', async () => {
  open('zephora://convos/11');
  // A link that still waits after a second is given a notice, which the outcome then replaces.
  await vi.advanceTimersByTimeAsync(1000);
  expect(said()).toEqual(['Opening…']);
  store.dispatch(fetchSingleConvoConf.failureAction(new HttpError('This was removed.', 404)));
  expect(said()).toEqual(['This was removed.']);
  open('zephora://convos/12');
  // No answer comes for chat 12, so the wait runs out. The snack carries the link itself, which is
  // what 'Try again' needs.
  await vi.advanceTimersByTimeAsync(5000);
  expect(store.getState().globalSnacks.snacks).toMatchObject([
    { text: 'This couldn’t be opened.', dismissText: 'Try again', linkUrl: 'zephora://convos/12' },
  ]);
  // A server error ends the wait at once with the server's own words, and they replace the snack
  // about chat 12.
  open('zephora://convos/13');
  store.dispatch(fetchSingleConvoConf.failureAction(new HttpError('Check back soon!', 503)));
  expect(said()).toEqual(['Check back soon!']);
});

test('a link to a match that has ended says so as soon as the server does', () => {
  const ended = answer('convos', 11, { _model_type: 'Match', is_member: false, active: false });
  // It is asked for also when the end is known: the two may have met again.
  for (const _ of [1, 2]) {
    open('zephora://convos/11');
    // In the second round the store already holds the ended chat, yet nothing is said until the
    // new answer is there.
    expect(said()).toEqual([]);
    store.dispatch(fetchSingleConvoConf.successAction(ended));
    expect(said()).toEqual([GONE]);
  }
  expect(navigate).not.toHaveBeenCalled();
});

test('a conversation is fetched first, within 5 seconds', async () => {
  open('zephora://convos/11');
  expect(navigate).not.toHaveBeenCalled();
  // 4900 ms is just inside the limit. The answer about chat 12 that follows must neither open
  // anything nor end the wait for chat 11.
  await vi.advanceTimersByTimeAsync(4900);
  store.dispatch(convo(12));
  expect(navigate).not.toHaveBeenCalled();
  // What opened by itself now would come in its place.
  expect(canPrompt()).toBe(false);
  store.dispatch(convo(11));
  expect(navigate.mock.calls).toEqual([['messaging', { convoPk: 11 }]]);
  expect(canPrompt()).toBe(true);

  open('zephora://convos/13');
  // After 6000 ms the wait for chat 13 is over, so its late answer reaches the store but opens
  // nothing: the count stays at the one call for chat 11.
  await vi.advanceTimersByTimeAsync(6000);
  store.dispatch(convo(13));
  expect(navigate).toHaveBeenCalledTimes(1);
});

// The store does have a record for chat 11, but one with only `messages`, which doesn't count as
// loaded. Opening it at once would show a chat without its other fields.
test('a chat of which only a message is known is fetched too', () => {
  store.dispatch(syncEntities(answer('convos', 11, { messages: [5] })));
  open('zephora://convos/11');
  expect(navigate).not.toHaveBeenCalled();
  store.dispatch(convo(11));
  expect(navigate.mock.calls).toEqual([['messaging', { convoPk: 11 }]]);
});

test('a newer link ends one that still waits, and what was said of it', async () => {
  open('zephora://convos/11');
  // Long enough for the notice about chat 11 to appear, so that the empty list of snacks at the
  // end shows that it was taken back.
  await vi.advanceTimersByTimeAsync(1000);
  // This link opens without a fetch. The 5 of its path arrives as a number, together with the
  // parameters given beside the link.
  open('zephora://peeps/5', { params: { referrer: 'Diruva' } });
  store.dispatch(convo(11));
  expect(navigate.mock.calls).toEqual([
    ['peepDetailExtended', expect.objectContaining({ peepId: 5, referrer: 'Diruva' })],
  ]);
  expect(store.getState().globalSnacks.snacks).toEqual([]);
  expect(canPrompt()).toBe(true);
});

test('a failed fetch opens nothing, and the next link works', () => {
  open('zephora://plans/21');
  store.dispatch(fetchPlanConf.failureAction(new Error('gone')));
  // The wait ended with the failure, so this success opens nothing. It does put plan 21 into the
  // store, which is why the second link below opens at once, with no further answer.
  store.dispatch(fetchPlanConf.successAction(answer('plans', 21)));
  expect(navigate).not.toHaveBeenCalled();
  open('zephora://plans/21');
  expect(navigate).toHaveBeenCalledWith('planDetail', expect.objectContaining({ planId: 21 }));
});

// Someone who is not a member gets the modal, and the tab asked for is not kept. Once the store
// has a membership for bubble 7, the same link opens the full screen and stores the tab as the
// number 2 under that bubble.
test('a link to a community opens the tab it asks for', () => {
  open('zephora://bubbles/7?selected_index=2');
  store.dispatch(fetchBubbleSingleConf.successAction(answer('bubbles', 7)));
  expect(navigate).toHaveBeenLastCalledWith('bubbleModal', { bubbleId: 7 });
  expect(store.getState().navigation.selectedBubbleTabIndexes).toEqual({});

  // `peep: 1` is the number given to `loginSuccess` in `beforeEach`, so this is the user's own
  // membership.
  const membership = { peep: 1, bubble: 7, access_level: 'STANDARD' };
  store.dispatch(syncEntities(answer('peepBubbles', 31, membership)));
  open('zephora://bubbles/7?selected_index=2');
  expect(navigate).toHaveBeenLastCalledWith('bubbleDetail', expect.objectContaining({ bubbleId: 7 }));
  expect(store.getState().navigation.selectedBubbleTabIndexes).toEqual({ 7: 2 });
});

// An absent or empty `showOnTimeline` counts as true, and '0' turns it off. `notifyOnCreate` is
// expected only in the first row, whose bubble 7 is the one with the 'MOD' membership stored
// below; the second row names bubble 8, the third none.
test.each([
  ['forum_threads/create?bubbleId=7&marketplaceSelected=1', true, true, true],
  ['forum_threads/create?bubbleId=8&showOnTimeline=0', false, false, false],
  ['forum_threads/create?showOnTimeline=', false, true, false],
])('%s stages its post', (path, isMarketplace, showOnTimeline, notifyOnCreate) => {
  store.dispatch(syncEntities(answer('peepBubbles', 31, { peep: 1, bubble: 7, access_level: 'MOD' })));
  open(`zephora://${path}`);
  expect(store.getState().postThread).toMatchObject({ isMarketplace, showOnTimeline, notifyOnCreate });
});

test('the photo service returns through a link', () => {
  store.dispatch(instagramConnectConf.requestAction());
  open('zephora://instagram_auth/success?instagram_username=ada');
  expect(store.getState().profileEditing.instagramUsername).toBe('ada');
});

test('links of the app wait for a sign-in; web pages open', async () => {
  store.dispatch(logout());
  open('zephora://peeps/5');
  expect(navigate).not.toHaveBeenCalled();
  const faq = `${window.location.origin}/faq`;
  open(faq, { inBrowser: true, params: { referrer: 'zephora_app' } });
  expect(navigate.mock.calls).toEqual([['browser', { url: `${faq}?referrer=zephora_app` }]]);
  open('https://example.com', { inBrowser: true });
  await vi.runAllTimersAsync();
  open('example.com/tickets', { inBrowser: true });
  await vi.runAllTimersAsync();
  expect(openOutside.mock.calls).toEqual([['https://example.com'], ['https://example.com/tickets']]);
});

test.each([
  ['zephora://nowhere', false],
  ['javascript:alert(1)', false],
  ['javascript:alert(1)', true],
  ['file:///etc/passwd', true],
])('%s opens nothing (in the browser page: %s)', async (url, inBrowser) => {
  open(url, { inBrowser });
  // Lets everything pending finish, since a check right after the dispatch would also pass if
  // something opened a moment later.
  await vi.runAllTimersAsync();
  expect(openOutside).not.toHaveBeenCalled();
  expect(navigate).not.toHaveBeenCalled();
});

test('on an iPhone a link leads away from a menu once the share sheet over it is gone', async () => {
  Platform.OS = 'ios';
  // Stands for the open menu from which the share sheet is called.
  overlays.open = 1;
  let closeSheet = (_hasShared: boolean) => {};
  vi.spyOn(shortLinks, 'create').mockResolvedValue('https://z.test/1');
  // The promise runs its executor right here, so `closeSheet` already resolves it before the sheet
  // is opened. Until then the sheet counts as open.
  vi.spyOn(shareService, 'open').mockReturnValue(new Promise(resolve => (closeSheet = resolve)));
  void openGeneralShare();
  // Gives the short link time to resolve, so that the sheet is up before the link is opened.
  await vi.advanceTimersByTimeAsync(10);
  open('zephora://peeps/5');
  // A whole minute changes nothing: the link waits for the sheet and not for a time limit.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(navigate).not.toHaveBeenCalled();
  closeSheet(false);
  await vi.advanceTimersByTimeAsync(1000);
  expect(navigate).toHaveBeenCalledOnce();
  // Both values live in modules and outlast this test, so they are put back for the next one.
  overlays.open = 0;
  Platform.OS = 'web';
});

test('credentials in links never reach the log', () => {
  open('zephora://peeps/5?token=secret&referrer=mail');
  // Only the value of `token` is masked; the path and the other parameter stay readable. The check
  // after this one covers all the lines given to `console.info`, whoever wrote them.
  expect(printed()).toContain('Opening URL from openUrlSaga: zephora://peeps/5?token=***&referrer=mail');
  expect(printed()).not.toContain('secret');
});
