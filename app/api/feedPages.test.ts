/*
 * Checks how pages of a feed are fetched, against a fake server that records the calls it gets.
 * The first test follows a list from its parameters to the address of its second page; the other
 * one counts requests to show when an early page is reused.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { getFeed, getFeedEarly } from './feedPages';

// Vitest moves this above the imports, so feedPages already loads with the fake identity.
vi.mock('../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));

const ME = { vxPk: 5, fbToken: null };
let server: ReturnType<typeof fakeServer>;
// A new server for each test, so the counts of calls start at zero.
beforeEach(() => {
  server = fakeServer();
});

test('a list starts with its parameters and goes on by the server’s own address', async () => {
  const next = 'http://zephora.test/api/v4_7/feed?limit=1&offset=1';
  server.answerWith({ results: [{ pk: 7, _model_type: 'Plan' }], count: 2, next, __peep_meta: { left: 3 } });
  const fetchPage = (reset: boolean, nextPageUrl: string | null) =>
    getFeed(ME, { reset, nextPageUrl }, '/feed', { limit: 1 }, new AbortController(), true);

  const page = await fetchPage(true, null);
  expect(page).toMatchObject({
    result: [{ schema: 'plans', id: 7 }],
    // It may have been gone before.
    entities: { plans: { 7: { pk: 7, _inactive: false } } },
    peepMeta: { left: 3 },
    nextPageUrl: next,
    totalCount: 2,
    reset: true,
  });
  await fetchPage(false, next);
  expect(server.calls.map(({ line }) => line)).toEqual(['GET /feed?limit=1', 'GET /feed?limit=1&offset=1']);
});

test('a page that was asked for early is asked for once, unless it failed', async () => {
  const fetchPage = () => getFeed(ME, { reset: true }, '/feed', { limit: 1 }, new AbortController(), true);
  server.answerWith({ results: [], count: 0, next: null });
  getFeedEarly(ME, '/feed', { limit: 1 });
  await fetchPage();
  expect(server.calls).toHaveLength(1);
  // The early page was used up by the first fetch, so this one makes a request.
  await fetchPage();
  expect(server.calls).toHaveLength(2);

  server.answerWith({}, 500);
  getFeedEarly(ME, '/feed', { limit: 1 });
  await expect(fetchPage()).rejects.toThrow();
  // Two calls from before, the early one that failed, and the new attempt that failed as well.
  expect(server.calls).toHaveLength(4);

  // On a dead line one of them is enough to wait for.
  vi.useFakeTimers();
  // Never resolves and rejects only when its signal is aborted, as a request on a dead line would.
  const neverAnswer = vi.fn<typeof fetch>(
    (_, { signal } = {}) =>
      new Promise((__, reject) => signal?.addEventListener('abort', () => reject(signal.reason as Error))),
  );
  vi.stubGlobal('fetch', neverAnswer);
  getFeedEarly(ME, '/feed', { limit: 1 });
  // The expectation is attached before the clock moves, so the rejection does not go unhandled.
  const page = expect(fetchPage()).rejects.toThrow('Network request failed');
  await vi.advanceTimersByTimeAsync(100_000);
  await page;
  // Meanwhile the app looks for the line, too.
  const asked = neverAnswer.mock.calls.filter(([url]) => String(url).includes('/feed'));
  expect(asked).toHaveLength(1);
  vi.useRealTimers();
});
