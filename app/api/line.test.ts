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

test('whoever waits for the line on an open page hears once that it is back', async () => {
  await ask();
  await wait(60_000);
  expect(server.calls).toHaveLength(1);

  server.failWith(new TypeError('Failed to fetch'));
  expect(await ask()).toBe('Network request failed');
  await wait(30_000);
  expect(look).not.toHaveBeenCalled();

  // Any answer tells it, also a refusal.
  server.answerWith({ detail: 'Please sign in again.' }, 403);
  await wait(7000);
  expect(look).toHaveBeenCalledOnce();
  const { length } = server.calls;
  await wait(60_000);
  expect(look).toHaveBeenCalledOnce();
  expect(server.calls).toHaveLength(length);
});

test('a line that is lost again at once is not yet back', async () => {
  server.failWith(new TypeError('Failed to fetch'));
  await ask();
  server.answerWith({});
  await ask();
  server.failWith(new TypeError('Failed to fetch'));
  await ask();
  await wait(3000);
  expect(look).not.toHaveBeenCalled();
  server.answerWith({});
  await wait(7000);
  expect(look).toHaveBeenCalledOnce();
});
