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
  await wait(20_000);
  expect(look).toHaveBeenCalledOnce();
  const { length } = server.calls;
  await wait(60_000);
  expect(look).toHaveBeenCalledOnce();
  expect(server.calls).toHaveLength(length);
});

test('on a train, whose line comes and goes, it is found as soon after each tunnel', async () => {
  for (let tunnel = 0; tunnel < 4; tunnel++) {
    server.failWith(NO_LINE);
    await ask();
    await wait(12_000);
    server.answerWith({});
    look.mockClear();
    await wait(10_000);
    expect(look).toHaveBeenCalledOnce();
    await wait(20_000);
  }
});

test('a request that fails on the best of lines has all else asked again once a minute at most', async () => {
  server.answerBy(line => {
    if (line.includes('/plans')) throw NO_LINE;
    return {};
  });
  look.mockImplementation(() => void ask());
  await ask();
  await wait(2 * 60_000);
  look.mockClear();
  await wait(10 * 60_000);
  expect(look.mock.calls.length).toBeLessThanOrEqual(10);
});
