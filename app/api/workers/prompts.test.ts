/*
 * Checks when the app may put a question to the user and which one comes first. `start()` builds a
 * state in which the prompts are due, so an empty `app.ways()` means that the situation held them
 * back. The clock is fake, since prompts after a return wait two seconds. Routes and overlays live
 * outside the store, so tests that change them must put them back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { startWorkers } from '../../../test/workers';
import { fetchAppConfigConf } from '../../state/requestConfs';
import { followRoutes, overlays } from '../../state/sequels';
import { ABOUT_LINK, enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import { maybePromptModals, type PromptModal } from '../../state/slices/plans';
import { postThreadSuccess } from '../../state/slices/postThread';
import { maybeRatingPrompt, recordBubbleView } from '../../state/slices/prompts';
import { completeTutorial } from '../../state/slices/tutorial';
import { setIsContactsAuthorized } from '../../state/slices/user';
import { apiRoot } from '../apiRoot';

/**
 * `vi.mock` is moved above the imports, so the function it hands out must be hoisted as well, or
 * it would not exist yet.
 */
const isWriting = vi.hoisted(() => vi.fn(() => false));
vi.mock('../../platform/keyboard/isWriting', () => ({ isWriting }));
vi.mock('../../platform/location', () => ({ location: {} }));

beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['debug', 'info'] as const) vi.spyOn(console, level).mockReturnValue();
});
afterEach(() => vi.useRealTimers());

/** Somebody for whom every prompt is due. */
function start() {
  // The state needs a start of plan creation that lies in the past, a finished tutorial and a
  // posted thread.
  const app = startWorkers(apiRoot);
  const response = { PLAN_CREATION_START: '2020-01-01T00:00:00.000Z' };
  app.dispatch(fetchAppConfigConf.successAction({ response }));
  app.dispatch(completeTutorial({ key: 'HomeFeed' }));
  app.dispatch(postThreadSuccess({ response: { entities: {}, result: 1 } }));
  return app;
}

const createStory = 'zephora://plans/create_story';
const addFriends = ['friendAddModal', undefined];

test.each<[PromptModal[], unknown[]]>([
  [['planStoryCreator'], [createStory]],
  [['planStoryCreator', 'friendAddModal'], [addFriends]],
])('whoever returns is asked once, after a while (%j)', async (modalTypes, ways) => {
  const app = start();
  app.dispatch(maybePromptModals({ modalTypes }));
  await vi.advanceTimersByTimeAsync(1500);
  // The second return comes at 1500 ms and starts the wait anew. At 3000 ms the first one would
  // long have asked, at 2000; the second is due at 3500, which the last 500 ms reach.
  app.dispatch(maybePromptModals({ modalTypes }));
  await vi.advanceTimersByTimeAsync(1500);
  expect(app.ways()).toEqual([]);
  await vi.advanceTimersByTimeAsync(500);
  expect(app.ways()).toEqual(ways);
});

test('whoever returns to a half-written text is asked at another time', async () => {
  const app = start();
  // True holds for one call only, after which the mock answers false again. So the first round
  // asks nothing and the second does.
  isWriting.mockReturnValueOnce(true);
  for (const ways of [[], [createStory]]) {
    app.dispatch(maybePromptModals({ modalTypes: ['planStoryCreator'] }));
    await vi.advanceTimersByTimeAsync(2000);
    expect(app.ways()).toEqual(ways);
  }
});

test('whoever returns to the share sheet is asked at another time', async () => {
  const app = start();
  // The order matters: ending with false also leaves the shared `overlays` object clear for the
  // tests after this one.
  for (const hasShareSheet of [true, false]) {
    overlays.hasShareSheet = hasShareSheet;
    app.dispatch(maybePromptModals({ modalTypes: ['friendAddModal'] }));
    await vi.advanceTimersByTimeAsync(2000);
    expect(app.ways()).toEqual(hasShareSheet ? [] : [addFriends]);
  }
});

test('whoever reads why a link opened nothing is asked at another time', async () => {
  const app = start();
  const comeBack = async () => {
    app.dispatch(maybePromptModals({ modalTypes: ['planStoryCreator'] }));
    await vi.advanceTimersByTimeAsync(2000);
    return app.ways();
  };
  // The mark `ABOUT_LINK` is what holds the prompt back, and withdrawing the snack by the same
  // mark lets the next return ask.
  app.dispatch(enqueueGlobalSnack({ text: 'This isn’t here any more.', about: ABOUT_LINK }));
  expect(await comeBack()).toEqual([]);
  app.dispatch(withdrawGlobalSnacks({ about: ABOUT_LINK }));
  expect(await comeBack()).toEqual([createStory]);
});

test('whoever reads a page that a link has opened is asked at another time', async () => {
  const app = start();
  // Index 1 in the tab means that a page lies on top of its first one. The same object is changed
  // to index 0 after the first round, and the routes read it afresh.
  const tab = { name: 'feedTab', state: { index: 1, routes: [] } };
  const tabs = { name: 'tabs', state: { index: 0, routes: [tab] } };
  followRoutes(() => ({ routes: [{ name: 'mainStack', state: { index: 0, routes: [tabs] } }] }));
  for (const ways of [[], [createStory]]) {
    app.dispatch(maybePromptModals({ modalTypes: ['planStoryCreator'] }));
    await vi.advanceTimersByTimeAsync(2000);
    expect(app.ways()).toEqual(ways);
    tab.state.index = 0;
  }
  // The route source outlasts the test, so it is taken away again.
  followRoutes(() => undefined);
});

test('nobody is asked over a form or a live room', async () => {
  const app = start();
  // Index 1 in the main stack puts a screen over the tabs, which holds back both kinds of prompt.
  followRoutes(() => ({ routes: [{ name: 'mainStack', state: { index: 1, routes: [] } }] }));
  app.dispatch(maybeRatingPrompt());
  app.dispatch(maybePromptModals({ modalTypes: ['planStoryCreator'] }));
  await vi.advanceTimersByTimeAsync(2000);
  followRoutes(() => undefined);
  expect(app.ways()).toEqual([]);
});

test('friends come before ratings', () => {
  const app = start();
  // Both prompts are due, and this first request brings the one for friends. Once contacts are
  // authorized that one is no longer due, so the second request gets to the rating. Neither waits,
  // so no time has to pass.
  app.dispatch(maybeRatingPrompt());
  app.dispatch(setIsContactsAuthorized({ isContactsAuthorized: true }));
  app.dispatch(maybeRatingPrompt());
  expect(app.ways()).toEqual([addFriends, ['ratingPromptModal', undefined]]);
});

test('the fifth visit of a community asks to share it', () => {
  const app = start();
  // Visits one to four ask nothing, the fifth asks, and the sixth must not ask again.
  for (let visit = 1; visit <= 6; visit++) {
    app.dispatch(recordBubbleView({ bubbleId: 3 }));
    expect(app.ways()).toHaveLength(visit < 5 ? 0 : 1);
  }
  expect(app.ways()).toEqual([['bubbleShareModal', { bubbleId: 3 }]]);
});
