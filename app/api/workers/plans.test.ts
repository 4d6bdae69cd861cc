/*
 * Covers joining and leaving a plan, from the request action to the routes, snacks and request
 * marks that follow. The fake server gives the answer, and `app.ways()` shows where the user was
 * led. The later tests cover refusals and lost answers, where the plan's own record has to be
 * fetched again.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { settled, startWorkers } from '../../../test/workers';
import { joinPlanConf } from '../../state/requestConfs';
import { apiRoot } from '../apiRoot';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));

vi.mock('../../platform/location', () => ({ location: {} }));

let server: ReturnType<typeof fakeServer>;

beforeEach(() => {
  server = fakeServer();
});

const party = { pk: 7, name: 'Rooftop party' };

// Joining leads to the plan by its link, leaving goes back one screen and leaves a snack. Without
// `navigateOnSuccess` the user stays where they are.
test.each([
  [true, true, ['zephora://plans/7'], []],
  [true, false, [], []],
  [
    false,
    true,
    [{ toTop: false, key: '', count: 1 }],
    ['You just left Rooftop party, it will be removed from your Plan.'],
  ],
])('joined: %s, navigating: %s', async (active, navigateOnSuccess, ways, texts) => {
  server.answerWith(party);
  const app = startWorkers(apiRoot, { plans: { 7: party } });
  app.dispatch(joinPlanConf.requestAction({ planId: 7, active, navigateOnSuccess }));
  await settled();
  expect(app.ways()).toEqual(ways);
  expect(app.state().globalSnacks.snacks.map(({ text }) => text)).toEqual(texts);
  expect(app.state().plans.requestingJoinPlanIds).toEqual({ 7: 'SUCCESS' });
});

test('a refused plan is marked, others go on', async () => {
  // Only the line of plan 7 is refused with 403. The marks are kept by plan, so its failure must
  // not touch plan 8.
  server.answerBy(line => (line.includes('/7/') ? 403 : { pk: 8 }));
  const app = startWorkers(apiRoot);
  app.dispatch(joinPlanConf.requestAction({ planId: 7, active: true, navigateOnSuccess: true }));
  app.dispatch(joinPlanConf.requestAction({ planId: 8, active: true }));
  await settled();
  expect(app.state().plans.requestingJoinPlanIds).toEqual({ 7: 'FAILED', 8: 'SUCCESS' });
  expect(app.ways()).toEqual([]);
});

test.each([
  ['the event was called off', 404, 404, { active: false }],
  ['only the answer got lost', 'no line', { ...party, is_member: true }, { is_member: true }],
])('whoever joins in vain sees how things stand: %s', async (_, failure, found, shown) => {
  // A GET is the fetch that follows the failed joining. The thrown TypeError stands for a request
  // that got no answer at all, as `fetch` reports it.
  server.answerBy(line => {
    if (line.startsWith('GET')) return found;
    if (typeof failure === 'number') return failure;
    throw new TypeError('Failed to fetch');
  });
  const app = startWorkers(apiRoot, { plans: { 7: party } });
  vi.useFakeTimers();
  app.dispatch(joinPlanConf.requestAction({ planId: 7, active: true }));
  // Five seconds pass at once on the fake clock, and timers due within them fire before the real
  // clock returns.
  await vi.advanceTimersByTimeAsync(5000);
  vi.useRealTimers();
  await settled();
  expect(app.state().entities.plans.get(7)).toMatchObject(shown);
});
