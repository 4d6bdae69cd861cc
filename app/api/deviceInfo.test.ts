import { beforeEach, expect, test, vi } from 'vitest';

import { getDeviceInfo, getFCMToken } from './deviceInfo';

const getPosition = vi.hoisted(() => vi.fn());
vi.mock('../platform/location', () => ({ location: { getPosition } }));

const push = vi.hoisted(() => ({
  getToken: vi.fn<() => Promise<string>>(),
  requestPermission: vi.fn(async () => 'authorized'),
  isRegistered: () => false,
  register: vi.fn(async () => {}),
}));
vi.mock('../platform/push', () => ({ push }));

const checkNotifications = vi.hoisted(() => vi.fn());
vi.mock('../platform/permissions', () => ({ permissions: { checkNotifications } }));

const lines = { warn: vi.spyOn(console, 'warn'), error: vi.spyOn(console, 'error') };

beforeEach(() => {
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
  getPosition.mockResolvedValue({ lat: 48, lng: 2 });
  checkNotifications.mockResolvedValue({ status });
  expect(await getDeviceInfo()).toMatchObject({
    last_latitude: 48,
    last_longitude: 2,
    notifications_enabled: isEnabled,
  });
});

test('without a position the rest is still told', async () => {
  getPosition.mockRejectedValue(new Error('switched off'));
  checkNotifications.mockResolvedValue({ status: 'denied' });
  const record = await getDeviceInfo();
  expect(record).not.toHaveProperty('last_latitude');
  expect(record).toHaveProperty('timezone');
  expect(lines.warn.mock.lastCall?.[0]).toMatch('Could not get current location in getDeviceInfo');
});

const failure = (code: string) => Object.assign(new Error('no token'), { code });

test('a device that is not registered registers and asks again', async () => {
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
