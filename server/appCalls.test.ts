/*
 * Runs the functions that the app's endpoints module exports against a fake server, and compares
 * the first request of each with the methods and paths the local server declares. Identity and
 * device info are mocked, so the calls need no platform. Misses are gathered by name, so that one
 * failure shows the complete list.
 */
import { expect, test, vi } from 'vitest';

import * as calls from '../app/api/endpoints';
import { fakeServer } from '../test/fakeServer';
import { endpoints } from './endpoints';

vi.mock('../app/platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../app/api/deviceInfo', () => ({
  getDeviceInfo: async () => ({}),
  getFCMToken: async () => '',
  pushTokenField: () => ({}),
  versionRecord: () => ({}),
}));

/** Passes for whatever a call expects to be asked with; in a path it reads "1". */
const anything: object = new Proxy(() => {}, {
  get(_, name) {
    if (name === Symbol.toPrimitive) return () => '1';
    if (name === Symbol.iterator) return [][Symbol.iterator];
    // With a then of its own, awaiting this object would call it and wait for ever.
    return name === 'then' ? undefined : anything;
  },
  apply: () => anything,
});

/** Calls that look at what they are asked with. */
const asked: Record<string, object> = { sendOkovent: { name: 'app_start' } };

test('the local server knows every call of the app', async () => {
  const server = fakeServer();
  const isKnown = (line: string) =>
    endpoints.some(({ method, path }) =>
      new RegExp(`^${method} ${path.replace(/:\w+/g, '[^/]+')}/?(\\?|$)`).test(line),
    );
  const unknown: string[] = [];
  for (const [name, call] of Object.entries(calls)) {
    server.calls.length = 0;
    await (call as (...args: unknown[]) => Promise<unknown>)(
      { vxPk: 1, fbToken: null },
      asked[name] ?? anything,
    ).catch(() => {});
    // A call that fails before it sends anything is listed as "nothing", which fits no path.
    const { line } = server.calls[0] ?? { line: 'nothing' };
    if (!isKnown(line)) unknown.push(`${name}: ${line}`);
  }
  expect(unknown).toEqual([]);
});
