/*
 * Drives the search for a lost line through ordinary requests to a fake server, with fake timers
 * in place of real waits. A request that fails with NO_LINE starts the search, and the spy given
 * to onOutdated counts how often the app is told to look again. The pauses that line.ts keeps are
 * shared by the whole module and outlive a test, so a test has to end with the line found.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { zephoraJsonGet } from './client';
import { onOutdated } from './line';

vi.mock('../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));

const ME = { vxPk: 5, fbToken: null };
let server: ReturnType<typeof fakeServer>;
const look = vi.fn();
let stopLooking: () => void;

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const ask = () => zephoraJsonGet('/plans', null, ME).catch((error: Error) => error.message);

beforeEach(() => {
  vi.useFakeTimers();
  // The app was not taken up this moment.
  vi.setSystemTime(Date.now() + 60_000);
  vi.spyOn(console, 'info').mockImplementation(() => {});
  server = fakeServer();
  look.mockReset();
  stopLooking = onOutdated(look);
});
afterEach(() => {
  stopLooking();
  vi.useRealTimers();
});

const NO_LINE = new TypeError('Failed to fetch');

test('whoever waits for the line on an open page hears once that it is back', async () => {
  await ask();
  await wait(60_000);
  expect(server.calls).toHaveLength(1);

  server.failWith(NO_LINE);
  expect(await ask()).toBe('Network request failed');
  await wait(80_000);
  expect(look).not.toHaveBeenCalled();

  // Any answer tells it, also a refusal.
  server.answerWith({ detail: 'Please sign in again.' }, 403);
  // Looks come 5 s after the loss, then after pauses 1.25 times as long: the seventh at about 75
  // s, the eighth at about 99 s. The 80 s before and these 20 s just take in the eighth.
  await wait(20_000);
  expect(look).toHaveBeenCalledOnce();
  const { length } = server.calls;
  await wait(60_000);
  expect(look).toHaveBeenCalledOnce();
  expect(server.calls).toHaveLength(length);
});

test.each([3000, 12_000])(
  'on a train, whose line is away for %i ms time and again, it is found as soon each time',
  async awayMs => {
    // An absence of 12 s sees looks fail at 5 s and 11.25 s, and the next at about 19 s succeeds.
    // The 20 s at the end of a round put the next loss well after the return, so its pauses start
    // at 5 s again.
    for (let tunnel = 0; tunnel < 4; tunnel++) {
      server.failWith(NO_LINE);
      await ask();
      await wait(awayMs);
      server.answerWith({});
      look.mockClear();
      await wait(10_000);
      expect(look).toHaveBeenCalledOnce();
      await wait(20_000);
    }
  },
);

test.each([0, 20_000])(
  'a request that fails after %i ms on the best of lines has all else asked again once a minute at most',
  async failsAfterMs => {
    look.mockImplementation(() => void ask());
    server.answerBy(() => ({}));
    const { fetch } = globalThis;
    vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
      // The look for the line asks for another path and gets its answer, so the line counts as
      // back although this request goes on failing.
      if (!url.includes('/plans')) return fetch(url, init);
      await new Promise(resolve => void setTimeout(resolve, failsAfterMs));
      throw NO_LINE;
    });
    void ask();
    // The pauses double from 5 s to 10, 20 and 40 s and stop at 60 s. Four minutes are enough to
    // get there before the counting starts.
    await wait(4 * 60_000);
    look.mockClear();
    await wait(10 * 60_000);
    expect(look.mock.calls.length).toBeLessThanOrEqual(10);
    // The next test begins with a line.
    look.mockReset();
    await wait(2 * 60_000);
  },
);
