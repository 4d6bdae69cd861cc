/*
 * Checks when each watcher policy begins, delays, drops or cancels runs. Each test builds a store
 * with one watcher through startOne, dispatches asks while it moves a fake clock, and compares the
 * log of beginnings and ends. A run that is cancelled or crashes leaves a beginning without an
 * end. The crash spy is shared by the tests, while store and log are new for each.
 */
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { delay } from 'typed-redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { prepareAction } from '../foundation/requestConf';
import { resetAll } from '../state/slices/statePersistence';
import { startWatchers, watch, type Policy } from './watchers';

/**
 * The spread comes last, so a crash given by the test replaces the default false.
 */
const ask = prepareAction('ASK', (pk: number, more?: { crash: boolean }) => ({ pk, crash: false, ...more }));
type Ask = ReturnType<typeof ask>;

const RUN_MS = 100;
const crashed = vi.fn<(error: Error) => void>();

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** Starts one watcher whose runs last 100 ms, and tells when they begin and end. */
function startOne(policy: Policy<Ask>) {
  const events: string[] = [];
  // Under fake timers the date moves only when a test advances it, which makes the logged times
  // exact. A watcher must therefore be started inside a test, after beforeEach.
  const startMs = Date.now();
  const note = (what: string) => events.push(`${what} at ${Date.now() - startMs}`);
  // Runs are spawned, so an error that one lets escape ends up in onError instead of stopping the
  // watcher.
  const workers = createSagaMiddleware({ onError: crashed });
  const store = createStore((state: object = {}) => state, applyMiddleware(workers));
  workers.run(startWatchers, [
    watch(ask, policy, function* ({ pk, crash }: Ask) {
      note(`${pk} begins`);
      // Thrown after the beginning is noted and before the delay, so a crash takes no time on the
      // clock.
      if (crash) throw new Error('crash');
      yield* delay(RUN_MS);
      note(`${pk} ends`);
    }),
  ]);
  return {
    events,
    signOut: () => store.dispatch(resetAll()),
    ask: (...asked: Parameters<typeof ask>) => store.dispatch(ask(...asked)),
  };
}

// The first asks at 0 and 50 ms are about record 1, the one at 60 ms about record 2.
test.each<[string, Policy<Ask>, string[]]>([
  [
    'every run goes on',
    'every',
    ['1 begins at 0', '1 begins at 50', '2 begins at 60', '1 ends at 100', '1 ends at 150', '2 ends at 160'],
  ],
  [
    'the latest ends the others',
    'latest',
    ['1 begins at 0', '1 begins at 50', '2 begins at 60', '2 ends at 160'],
  ],
  [
    'the latest ends those about the same record',
    { latestPer: ({ pk }: Ask) => pk },
    ['1 begins at 0', '1 begins at 50', '2 begins at 60', '1 ends at 150', '2 ends at 160'],
  ],
  [
    'the latest waits for the one about the same record, unless that hangs',
    { latestPer: ({ pk }: Ask) => pk, patienceMs: 80 },
    ['1 begins at 0', '2 begins at 60', '1 begins at 80', '1 ends at 100', '2 ends at 160', '1 ends at 180'],
  ],
  ['the first one shuts the others out', 'leading', ['1 begins at 0', '1 ends at 100']],
  [
    'one after the other',
    { inTurnMs: 150 },
    [
      '1 begins at 0',
      '1 ends at 100',
      '1 begins at 100',
      '1 ends at 200',
      '2 begins at 200',
      '2 ends at 300',
    ],
  ],
  [
    'one after the other about the same record',
    { inTurnMs: 150, per: ({ pk }: Ask) => pk },
    ['1 begins at 0', '2 begins at 60', '1 ends at 100', '1 begins at 100', '2 ends at 160', '1 ends at 200'],
  ],
  [
    'one after the other, unless one hangs',
    { inTurnMs: 80 },
    ['1 begins at 0', '1 begins at 80', '1 ends at 100', '2 begins at 160', '1 ends at 180', '2 ends at 260'],
  ],
  [
    'one run a window, the last one asked for',
    { throttleMs: 80 },
    ['1 begins at 0', '2 begins at 80', '1 ends at 100', '2 ends at 180'],
  ],
  ['one run after the burst', { debounceMs: 80 }, ['2 begins at 140', '2 ends at 240']],
])('%s', async (_, policy, expected) => {
  const { events, ask } = startOne(policy);
  ask(1);
  await vi.advanceTimersByTimeAsync(50);
  ask(1);
  await vi.advanceTimersByTimeAsync(10);
  ask(2);
  // Long enough for the slowest row, which ends at 300. With a throttle of 80, the ask at 50 waits
  // in a buffer of one until that at 60 replaces it, and record 2 begins at 80. With a debounce of
  // 80, each ask restarts the wait, so the run begins at 60 + 80 = 140.
  await vi.advanceTimersByTimeAsync(1000);
  expect(events).toEqual(expected);
});

test.each<Policy<Ask>>(['every', { inTurnMs: 500 }])(
  'what runs or waits at a sign-out is done for nobody (%j)',
  async policy => {
    const { events, ask, signOut } = startOne(policy);
    ask(1);
    // Run 1 is in its delay by now and gets cancelled there, which is why its end is missing
    // below. Record 2 begins at 0 under both policies: the queue is rebuilt at the sign-out and
    // waits for nothing from before.
    signOut();
    ask(2);
    await vi.advanceTimersByTimeAsync(1000);
    expect(events).toEqual(['1 begins at 0', '2 begins at 0', '2 ends at 100']);
  },
);

test.each<Policy<Ask>>([
  'every',
  'latest',
  'leading',
  { inTurnMs: 80 },
  { throttleMs: 80 },
  { debounceMs: 80 },
])('a crash is reported and ends only its run (%j)', async policy => {
  // Calls counted for the previous policy would spoil toHaveBeenCalledOnce.
  crashed.mockClear();
  const { events, ask } = startOne(policy);
  ask(1, { crash: true });
  // Outlasts each of the 80 ms windows, so nothing left from the crashed run can delay the second
  // ask.
  await vi.advanceTimersByTimeAsync(1000);
  ask(2);
  await vi.advanceTimersByTimeAsync(1000);
  expect(crashed).toHaveBeenCalledOnce();
  // Only the text is compared, as the time of the end depends on the policy: a debounced run
  // begins 80 ms later than the others.
  expect(events.at(-1)).toMatch('2 ends');
});

test('of those that wait for a slow one only the latest is run', async () => {
  // One key for all records puts them into one queue, and a patience of 1000 ms outlasts the run
  // of 100 ms. Run 1 starts at once; 2, 3 and 4 then pass through a buffer of one, where each
  // replaces the one before, so 4 is left to begin at 100.
  const { events, ask: askOne } = startOne({ latestPer: () => 'all', patienceMs: 1000 });
  for (const pk of [1, 2, 3, 4]) askOne(pk);
  await vi.advanceTimersByTimeAsync(1000);
  expect(events).toEqual(['1 begins at 0', '1 ends at 100', '4 begins at 100', '4 ends at 200']);
});
