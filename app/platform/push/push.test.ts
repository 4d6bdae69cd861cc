/*
 * Tests that a phone's opening notice is followed once, by comparing its id with the one in the
 * device store. The messaging stub repeats the current notice at every call.
 */
import { expect, test, vi } from 'vitest';

import { push } from './index.native';

const phone = vi.hoisted(() => ({ notice: '' }));
vi.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  getInitialNotification: async () => ({ messageId: phone.notice, data: { about: phone.notice } }),
}));
const stored = vi.hoisted(() => new Map<string, string>());
vi.mock('../deviceStore', () => ({
  deviceStore: {
    getItem: async (key: string) => stored.get(key) ?? null,
    // The code doesn't wait for this to finish, but the map is filled during the call, so the next
    // read finds the id.
    setItem: async (key: string, value: string) => void stored.set(key, value),
  },
}));

test('the notice that started the app is followed once, however often the phone tells it', async () => {
  phone.notice = 'first';
  expect(await push.getInitialMessage()).toMatchObject({ data: { about: 'first' } });
  expect(await push.getInitialMessage()).toBeNull();
  phone.notice = 'second';
  expect(await push.getInitialMessage()).toMatchObject({ data: { about: 'second' } });
});
