// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { startWorkers } from '../../../test/workers';
import { createStore } from '../../state/createStore';
import { syncEntities } from '../../state/entities';
import { crushPeepConf, fetchPotentialsConf } from '../../state/requestConfs';
import { decisionBegun } from '../../state/slices/decisions';
import { dequeueGlobalSnack } from '../../state/slices/globalSnacks';
import { loginSuccess } from '../../state/slices/user';
import { apiRoot } from '../apiRoot';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));

let server: ReturnType<typeof fakeServer>;
// Retries wait on timers, so fake ones let a test pass through seconds at once. The function
// returned at the end is run by Vitest after each test and brings the real timers back.
beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
  server = fakeServer();
  return () => void vi.useRealTimers();
});

const decide = (peepId: number) => crushPeepConf.requestAction({ peepId, isPositive: true });
/** Whom the server has heard about, in its order. */
const heard = () =>
  server.calls
    .filter(({ line }) => line.includes('/crush/'))
    .map(({ body }) => (body as { peep_to_id: number }).peep_to_id);

test('the oldest decision alone tries a server that fails; a new one that arrives wakes the others', async () => {
  server.answerBy(() => 503);
  const app = startWorkers(apiRoot);
  for (const pk of [8, 9]) app.dispatch(decide(pk));
  await vi.advanceTimersByTimeAsync(4000);
  // Each decision is tried once, then 8 alone is tried twice more within the 4 seconds, while 9
  // waits behind it.
  expect([heard(), app.state().decisions.waiting.length]).toEqual([[8, 9, 8, 8], 2]);
  server.answerWith({});
  app.dispatch(decide(10));
  await vi.advanceTimersByTimeAsync(100);
  // The first four calls are skipped. 10 arrives at once, and its success sends 8 and 9 without
  // waiting for their next turn.
  expect([heard().slice(4), app.state().decisions.waiting]).toEqual([[10, 8, 9], []]);
});

test('a decision that hangs holds back only what is about the same person', async () => {
  const answers: ((response: Response) => void)[] = [];
  // Requests stay open until the test resolves them through answers, in the order they were sent.
  const ask = vi.fn<typeof fetch>(() => new Promise(resolve => answers.push(resolve)));
  vi.stubGlobal('fetch', ask);
  const app = startWorkers(apiRoot);
  for (const pk of [8, 8, 9]) app.dispatch(decide(pk));
  const sent = () => ask.mock.calls.map(([, init]) => JSON.parse(String(init?.body)).peep_to_id as number);
  await vi.advanceTimersByTimeAsync(5000);
  // The second decision about 8 waits for the first, while 9 passes both.
  expect(sent()).toEqual([8, 9]);
  // Answers the first request about 8, which frees the second.
  answers[0](new Response('{}'));
  await vi.advanceTimersByTimeAsync(100);
  expect(sent()).toEqual([8, 9, 8]);
});

test.each([
  ['refuses', 403, [8, 9, 9]],
  ['stumbles over', 500, [8, 9, 8, 8, 8, 8, 9]],
])('a decision that the server %s does not hold up another that waits', async (_, status, expected) => {
  // A call is already in the list when its answer is chosen, so the last one heard is the current
  // one. 8 gets the status of the row; 9 gets 503 as the second call, so that it has to wait, and
  // succeeds later.
  server.answerBy(() => (heard().at(-1) === 8 ? status : heard().length === 2 ? 503 : {}));
  const app = startWorkers(apiRoot);
  for (const pk of [8, 9]) app.dispatch(decide(pk));
  // Long enough for the row with 500, where 8 is tried five times in all before 9 gets its turn.
  // After a 403, 8 isn't tried again and 9 follows directly.
  await vi.advanceTimersByTimeAsync(32_000);
  expect(heard().slice(0, expected.length)).toEqual(expected);
});

test('the people who wait for an answer are counted again after each, as long as there are any', async () => {
  const app = startWorkers(apiRoot);
  const counted = () =>
    server.calls.filter(({ line }) => line.includes('num_pcrushes_received_local')).length;
  server.answerBy(line =>
    line.includes('/crush/') ? {} : { pk: 1, __peep_meta: { num_pcrushes_received_local: 0 } },
  );
  const peepMeta = { num_pcrushes_received_local: 1 };
  // Begins with one person waiting, so there is something to count again after the first decision.
  app.dispatch(syncEntities({ response: { entities: {}, peepMeta } }));
  for (const pk of [8, 9]) {
    app.dispatch(decide(pk));
    await vi.advanceTimersByTimeAsync(100);
  }
  // The count after the first decision brings 0, so the second decision asks for none: one request
  // in all.
  expect([counted(), app.state().user.numPcrushesReceivedLocal]).toEqual([1, 0]);
});

test('an announced Hey tells when it has arrived, is late or was refused; others only that they were refused', async () => {
  const app = startWorkers(apiRoot, { peeps: { 8: { pk: 8, first_name: 'Ada' } } });
  const shown = () => app.state().globalSnacks.snacks.map(({ text }) => text);
  // Takes away the snacks it has read, one dequeue for each, so that the next call sees only its
  // own.
  const said = async (announces: boolean) => {
    app.dispatch(crushPeepConf.requestAction({ peepId: 8, isPositive: true, announces }));
    await vi.advanceTimersByTimeAsync(100);
    const texts = shown();
    texts.forEach(() => app.dispatch(dequeueGlobalSnack()));
    return texts;
  };
  const sent = 'You just Heyed Ada, if they Hey you back a chat will open!';
  expect([await said(true), await said(false)]).toEqual([[sent], []]);
  const isMatched = (match_id: number | null) =>
    app.dispatch(syncEntities({ response: { entities: { peeps: { 8: { pk: 8, match_id } } } } }));
  isMatched(7);
  // With a match there is already a chat, so the promise that one will open isn't made.
  expect(await said(true)).toEqual([]);
  // Undone, so that the later announcements are about someone without a match again.
  isMatched(null);
  server.answerBy(() => 403);
  expect(await said(false)).toEqual(['No.']);
  // Four decisions have gone out so far, so the fifth and sixth calls fail and the seventh gets
  // through.
  server.answerBy(() => (server.calls.length < 7 ? 503 : {}));
  expect(await said(true)).toEqual([]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()).toEqual(['Your Hey to Ada hasn’t arrived yet. We’ll keep trying.']);
  await vi.advanceTimersByTimeAsync(8000);
  // The news of the arrival stands alone: the snack about the delay is gone.
  expect(shown()).toEqual([sent]);
});

test('what was left when the app closed goes out at its next start', async () => {
  server.failWith(new TypeError('Failed to fetch'));
  // The root saga is empty, so this store takes and saves decisions but sends none, like an app
  // that closes too early.
  const closed = createStore(function* () {});
  await closed.rehydrated;
  closed.dispatch(loginSuccess(undefined, 5));
  for (const pk of [8, 9]) closed.dispatch(decide(pk));
  // This card is still on its way out.
  closed.dispatch(decisionBegun({ peepId: 10, isPositive: true }));
  // The clock is moved while saved() is awaited, because under fake timers a save that waits on
  // one would not end.
  await Promise.all([closed.saved(), vi.advanceTimersByTimeAsync(0)]);

  server.answerWith({});
  // A second store reads what the first has saved, this time with the workers running.
  await createStore(apiRoot).rehydrated;
  await vi.advanceTimersByTimeAsync(100);
  // Sorted, because the test asks that all three arrive, not in which order.
  expect(heard().toSorted((a, b) => a - b)).toEqual([8, 9, 10]);
});

test('each card stack tells how it stands, and proposes nobody who is decided on', async () => {
  const ask = (bubbleId?: number) => fetchPotentialsConf.requestAction({ bubbleId });
  // Fails both the stack of bubble 3 and the decision about 8, so that decision is still waiting
  // when the global stack arrives with 8 in it.
  server.answerBy(line =>
    line.includes('bubble_id=3') || line.includes('/crush/') ? 503 : { results: [{ pk: 8 }, { pk: 9 }] },
  );
  const app = startWorkers(apiRoot);
  app.dispatch(decide(8));
  app.dispatch(ask(3));
  app.dispatch(ask());
  expect(app.state().potentials.isFetching).toBe(true);
  await vi.advanceTimersByTimeAsync(100);
  // The failure of one stack leaves the other at SUCCESS. 8 is left out of the global stack
  // although the server hasn't accepted the decision yet, and isFetching ends once both have
  // answered.
  expect(app.state().potentials).toMatchObject({
    statusByStack: { 'Bubble|3': expect.any(Error), Global: 'SUCCESS' },
    idsByStack: { Global: [9] },
    isFetching: false,
  });
});
