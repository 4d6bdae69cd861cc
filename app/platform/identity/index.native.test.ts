/*
 * Checks the time limit on a credential, with a mocked `getIdToken` whose promise never settles.
 */
import { expect, test, vi } from 'vitest';

import { identity } from './index.native';

vi.mock('@react-native-firebase/auth', () => ({
  getAuth: () => ({ currentUser: {} }),
  getIdToken: () => new Promise(() => {}),
}));

test('on a dead line a request waits half a minute for its credential, and no longer', async () => {
  vi.useFakeTimers();
  // Attached before the clock moves, so that the rejection finds a handler.
  const refused = expect(identity.getIdToken()).rejects.toMatchObject({
    code: 'auth/network-request-failed',
  });
  await vi.advanceTimersByTimeAsync(30_000);
  await refused;
});
