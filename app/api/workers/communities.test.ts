/*
 * Checks what posting, upvoting and changing a membership do to navigation, dialogs, snacks and
 * state. Each test starts the workers on a fake server, dispatches a request and waits for
 * settled; app.ways then tells where the user was led and takeDialogs what was shown to them.
 * Dialogs and the followed routes outlive a single app, so they are cleared between tests. Several
 * tests send two requests at once to see that neither ends the other.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { settled, startWorkers, takeDialogs } from '../../../test/workers';
import { changeBubbleStatusConf, fetchScheduleConf } from '../../state/requestConfs';
import { followRoutes } from '../../state/sequels';
import {
  postThreadRequest,
  setLastThreadRoutePush,
  updateStagedData,
  type ThreadDestination,
} from '../../state/slices/postThread';
import { likeObjRequest, selectChosenLike } from '../../state/slices/requestStatus';
import { rehydrationComplete } from '../../state/slices/statePersistence';
import { apiRoot } from '../apiRoot';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));

let server: ReturnType<typeof fakeServer>;

// takeDialogs also empties the list, so a dialog left by an earlier test isn't counted in the
// next.
beforeEach(() => {
  server = fakeServer();
  takeDialogs();
});

const bubbleId = 3;
/**
 * What a step back by one route looks like in app.ways; a post without a plan differs in toTop
 * alone.
 */
const back = { toTop: false, key: '', count: 1 };

// A row holds the title, whether the post is an offer, its destination and the expected ways.
// Among the ways, a step back is an object, an opened link a string, and a pushed screen a pair of
// name and params.
test.each<[string, boolean, ThreadDestination, unknown[]]>([
  ['a post', false, { bubbleId }, [{ ...back, toTop: true }]],
  ['a post about a plan', false, { planId: 7 }, [back, 'zephora://plans/7?forum=1']],
  [
    'an offer',
    true,
    {},
    [
      ['zephoraLocal', { marketplaceSelected: true }],
      ['friendInviter', undefined],
    ],
  ],
  [
    'an offer in a community',
    true,
    { bubbleId },
    [
      ['bubbleDetail', { bubbleId, screen: 'bubbleForum', params: { bubbleId, marketplaceSelected: true } }],
      ['friendInviter', undefined],
    ],
  ],
])('%s leads to where it stands', async (_, isMarketplace, destination, ways) => {
  server.answerWith({ pk: 42 });
  const app = startWorkers(apiRoot);
  app.dispatch(updateStagedData({ text: 'Two tickets', isMarketplace }));
  app.dispatch(postThreadRequest(destination));
  await settled();
  expect(app.ways()).toEqual(ways);
  // A success empties the staged text.
  expect(app.state().postThread).toMatchObject({ stagedText: '', lastPostPks: [42] });
  // The invitation to vouch is shown for offers alone.
  expect(takeDialogs()).toHaveLength(isMarketplace ? 1 : 0);
});

test('a post that is out late leads nobody away', async () => {
  server.answerWith({ pk: 42 });
  const app = startWorkers(apiRoot);
  // Puts a single route in front; its key is what makes one screen differ from another here.
  const showScreen = (key: string) => followRoutes(() => ({ routes: [{ name: key, key }] }));
  showScreen('forumThreadCreate');
  app.dispatch(postThreadRequest({ bubbleId }));
  // The screen changes after the request but before the answer, so the worker finds that the user
  // has left and shows a snack with a link instead of moving them.
  showScreen('messaging');
  await settled();
  // Ends the followed routes, so that later tests don't begin on the messaging screen.
  followRoutes(() => undefined);
  expect(app.ways()).toEqual([]);
  expect(app.state().globalSnacks.snacks).toMatchObject([{ linkUrl: 'zephora://forum_threads/42' }]);
});

test('a post is told of after a restart, when no list remembers that it began there', async () => {
  server.answerWith({ pk: 42 });
  const app = startWorkers(apiRoot);
  // Stands for a post that was begun from a list. That list will show it, so the first post needs
  // no snack.
  app.dispatch(setLastThreadRoutePush(5));
  app.dispatch(postThreadRequest({ bubbleId }));
  await settled();
  expect(app.state().globalSnacks.snacks).toEqual([]);
  // From here on the remembered list is gone, and the same post is announced with a link.
  app.dispatch(rehydrationComplete(true));
  app.dispatch(postThreadRequest({ bubbleId }));
  await settled();
  expect(app.state().globalSnacks.snacks).toMatchObject([{ linkUrl: 'zephora://forum_threads/42' }]);
});

test('a suggestion leaves the draft alone', async () => {
  server.answerWith({ pk: 43 });
  const app = startWorkers(apiRoot);
  app.dispatch(updateStagedData({ text: 'Half a sen', isMarketplace: true }));
  app.dispatch(postThreadRequest({ bubbleId: null, bubbleSuggestionName: 'Night swimmers' }));
  await settled();
  expect(server.calls[0].body).toMatchObject({ bubble_suggestion: { name: 'Night swimmers' } });
  // The staged draft belongs to another form, so it stays even though the suggestion succeeded and
  // its pk was noted.
  expect(app.state().postThread).toMatchObject({ stagedText: 'Half a sen', lastPostPks: [43] });
});

test('upvotes of two posts both count', async () => {
  // The pk is read from the request line, so each upvote gets an answer about its own object.
  server.answerBy(line => ({ pk: Number(line.match(/\d+/)?.[0]) }));
  const app = startWorkers(apiRoot);
  app.dispatch(likeObjRequest(1, 'forumThreads', true));
  app.dispatch(likeObjRequest(2, 'forumThreads', true));
  // Shares its pk with the first post. If upvotes were told apart by pk alone, this one would
  // replace that one and only two would succeed.
  app.dispatch(likeObjRequest(1, 'forumComments', true));
  await settled();
  expect(app.types().filter(type => type === 'LIKE_OBJ_SUCCESS')).toHaveLength(3);
});

test('an upvote counts at once, and no longer when the server refuses it', async () => {
  server.answerWith({ detail: 'You can only vouch for your friends.' }, 403);
  const app = startWorkers(apiRoot);
  app.dispatch(likeObjRequest(1, 'forumThreads', true));
  // Read before settled, so the choice shows while the server hasn't answered yet.
  expect(selectChosenLike(app.state(), 'forumThreads', 1)).toBe(true);
  await settled();
  // The choice is undefined rather than false: it is forgotten, not turned into its opposite.
  expect(selectChosenLike(app.state(), 'forumThreads', 1)).toBeUndefined();
  expect(app.state().globalSnacks.snacks).toMatchObject([{ text: 'You can only vouch for your friends.' }]);
});

test.each([
  ['leaving a festival closes', { joinedStatus: 'NO' } as const, true],
  ['leaving a community closes', { accessLevel: 'UNJOINED' } as const, true],
  ['joining one keeps', { joinedStatus: 'YES' } as const, false],
])('%s its pages', async (_, change, closes) => {
  const app = startWorkers(apiRoot);
  app.dispatch(changeBubbleStatusConf.requestAction({ bubbleId, ...change }));
  await settled();
  expect(app.types().includes('CLOSE_BUBBLE_PAGES')).toBe(closes);
});

// takeDialogs gives a dialog as title and message joined by a colon. With 403 the server's own
// detail is shown; with 429 a fixed text takes its place, and the 'No.' is dropped.
test.each<[string, number, { type: string }, string]>([
  ['a new status', 403, changeBubbleStatusConf.requestAction({ bubbleId }), 'Sorry!: No.'],
  [
    'one post too many',
    429,
    postThreadRequest({ bubbleId }),
    "Sorry about that 😲: Looks like you're posting a lot from a new account - You'll be able to post more in a few hours, so slow down until then!",
  ],
])('a refusal of %s is explained', async (_, status, request, text) => {
  server.answerWith({ detail: 'No.' }, status);
  const app = startWorkers(apiRoot);
  app.dispatch(request);
  await settled();
  // A refused post leads nowhere, so the user stays on the form.
  expect([takeDialogs(), app.ways()]).toEqual([[text], []]);
});

test.each([
  ['schedules of two festivals load', fetchScheduleConf],
  ['answers to two events arrive', changeBubbleStatusConf],
])('%s side by side', async (_, conf) => {
  // One answer serves both endpoints, which is why it has a pk as well as the two empty lists.
  server.answerWith({ pk: 1, artist_subbles: [], schedule_days: [] });
  const app = startWorkers(apiRoot);
  app.dispatch(conf.requestAction({ bubbleId: 1 }));
  app.dispatch(conf.requestAction({ bubbleId: 2 }));
  await settled();
  const answers = app.actions.filter(({ type }) => type === conf.successActionType);
  // Were the second request to replace the first whatever its bubbleId, only 2 would be left here.
  expect(answers.map(({ payload }) => (payload as { bubbleId: number }).bubbleId)).toEqual([1, 2]);
});
