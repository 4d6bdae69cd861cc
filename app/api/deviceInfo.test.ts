/*
 * Checks the device record and the life of the push token, with the platform's location, push,
 * storage and permissions mocked. The code between them runs for real, so the last known position
 * and the stored mark for a token left to delete carry over from one call to the next. The order
 * of the position tests matters for that reason.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { getCurrentLocation } from '../foundation/whereabouts';
import { deleteFCMToken, getDeviceInfo, getFCMToken } from './deviceInfo';

const getPosition = vi.hoisted(() => vi.fn());
vi.mock('../platform/location', () => ({ location: { getPosition } }));

const push = vi.hoisted(() => ({
  getToken: vi.fn<() => Promise<string>>(),
  deleteToken: vi.fn(async () => {}),
  requestPermission: vi.fn(async () => 'authorized'),
  // Stays false, so that a retry after a missing registration has to call `register`.
  isRegistered: () => false,
  register: vi.fn(async () => {}),
}));
vi.mock('../platform/push', () => ({ push }));

/**
 * A real map behind the mocked store: what one call writes, a later one reads. Clearing the mocks
 * doesn't empty it.
 */
const stored = vi.hoisted(() => new Map<string, string>());
vi.mock('../platform/deviceStore', () => ({
  deviceStore: {
    getItem: async (key: string) => stored.get(key) ?? null,
    setItem: async (key: string, value: string) => void stored.set(key, value),
    removeItem: async (key: string) => void stored.delete(key),
  },
}));

const permissions = vi.hoisted(() => ({ checkNotifications: vi.fn(), check: vi.fn() }));
vi.mock('../platform/permissions', () => ({ permissions }));

const lines = { warn: vi.spyOn(console, 'warn'), error: vi.spyOn(console, 'error') };

beforeEach(() => {
  // Forgets the recorded calls, which the counts below rely on.
  vi.clearAllMocks();
  vi.spyOn(console, 'info').mockReturnValue();
  for (const line of Object.values(lines)) line.mockReturnValue();
});

test.each([
  ['granted', true],
  ['limited', true],
  ['denied', false],
  ['blocked', false],
])('with notifications %s the record says %s', async (status, isEnabled) => {
  permissions.checkNotifications.mockResolvedValue({ status });
  expect(await getDeviceInfo()).toMatchObject({ notifications_enabled: isEnabled });
});

test.each([
  ['granted', { last_latitude: 52, last_longitude: 13 }],
  ['blocked', {}],
])('with the position %s the stored one gives %o', async (location, fields) => {
  permissions.checkNotifications.mockResolvedValue({ status: 'denied' });
  // When the permission is blocked, the record falls back to the last reading. None has been made
  // yet, so both fields are missing.
  permissions.check.mockResolvedValue({ location });
  const { last_latitude, last_longitude } = await getDeviceInfo({ lat: 52, lng: 13 });
  expect({ last_latitude, last_longitude }).toEqual(fields);
});

test('the record waits for no position, and tells the last one', async () => {
  permissions.checkNotifications.mockResolvedValue({ status: 'denied' });
  // This promise never settles: if the record waited for a new position, the test would time out.
  getPosition.mockReturnValue(new Promise(() => {}));
  expect(await getDeviceInfo()).not.toHaveProperty('last_latitude');
  getPosition.mockResolvedValue({ lat: 48, lng: 2 });
  // Only this reading fills the last known position, so the expectation before it must come first.
  await getCurrentLocation();
  expect(await getDeviceInfo()).toMatchObject({ last_latitude: 48, last_longitude: 2 });
  // The map has followed its user since.
  permissions.check.mockResolvedValue({ location: 'granted' });
  // With permission, the position handed in wins over the last reading of 48 and 2.
  expect(await getDeviceInfo({ lat: 49, lng: 3 })).toMatchObject({ last_latitude: 49, last_longitude: 3 });
});

const failure = (code: string) => Object.assign(new Error('no token'), { code });

test('a device that is not registered registers and asks again', async () => {
  // The first call fails with the one code that leads to a second try, and the second call gives
  // the token.
  push.getToken.mockRejectedValueOnce(failure('messaging/unregistered')).mockResolvedValueOnce('second');
  expect(await getFCMToken()).toBe('second');
  expect(push.register).toHaveBeenCalledOnce();
});

test('any other failure gives no token and asks nobody', async () => {
  push.getToken.mockRejectedValueOnce(failure('messaging/unknown'));
  expect(await getFCMToken()).toBe('');
  expect(push.requestPermission).not.toHaveBeenCalled();
  expect(lines.error.mock.lastCall?.[0]).toMatch(
    'Error fetching FCM Token. code: messaging/unknown message: no token',
  );
});

test('who signed out without a line is not written to at the address of the next person', async () => {
  // The failure comes before the mark is removed from the store, so the deletion stays due.
  push.deleteToken.mockRejectedValueOnce(failure('messaging/unknown'));
  await deleteFCMToken();
  push.getToken.mockResolvedValue('address');
  await getFCMToken();
  // The first call is the failed one at the sign-out, the second makes up for it before a token is
  // fetched. That one works and removes the mark, so the next fetch deletes nothing and the count
  // stays at 2.
  expect(push.deleteToken).toHaveBeenCalledTimes(2);
  await getFCMToken();
  expect(push.deleteToken).toHaveBeenCalledTimes(2);
});
