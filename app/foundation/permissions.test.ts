/*
 * Runs the permission flows against mocked answers of the platform and reads the outcome from the
 * returned value, the dialog now open, the sent events and the calls of openSettings. device sets
 * what a check and a later request answer. Dialogs and events outlive a test and are therefore
 * cleared before each one, and Platform.OS goes back to 'web' afterwards. A refusal of
 * notifications stays remembered in the module.
 */
import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { sentEvents } from '../platform/analytics';
import { contacts } from '../platform/contacts';
import { permissions, type Permission, type PermissionStatus } from '../platform/permissions';
import { dialogs } from './alert';
import {
  checkAndRequestPermissions,
  maybeProposeNotifs,
  maybeRequestLocationPermission,
  maybeRequestNotifPerms,
  requestContactPermissions,
} from './permissions';

type Statuses = Partial<Record<Permission, PermissionStatus>>;

const openSettings = vi.spyOn(permissions, 'openSettings').mockResolvedValue();

/**
 * With one argument the request changes nothing: the answer equals the state before.
 */
function device(before: Statuses, after: Statuses = before) {
  vi.spyOn(permissions, 'check').mockResolvedValue(before);
  vi.spyOn(permissions, 'request').mockResolvedValue(after);
}

beforeEach(() => {
  openSettings.mockClear();
  sentEvents.length = 0;
  // Asks for current() anew after each close, so it ends only when no dialog is left.
  for (let dialog = dialogs.current(); dialog; dialog = dialogs.current()) dialogs.close(dialog);
});
afterEach(() => void (Platform.OS = 'web'));

// Rows that begin with granted or limited return before any request; in the others the second
// status decides.
test.each<[PermissionStatus, PermissionStatus, boolean]>([
  ['granted', 'granted', true],
  ['denied', 'granted', true],
  ['denied', 'limited', true],
  ['limited', 'limited', true],
  ['denied', 'denied', false],
  ['blocked', 'blocked', false],
  ['unavailable', 'unavailable', false],
])('%s that becomes %s: %s', async (before, after, isAccepted) => {
  device({ camera: before }, { camera: after });
  expect(await checkAndRequestPermissions(['camera'])).toBe(isAccepted);
});

test('one refusal is enough, and the user learns how to undo it', async () => {
  Platform.OS = 'ios';
  // The camera is granted from the start, so only photoLibrary is looked at after the request.
  // 'blocked' there makes the result false and picks the name of the event.
  device({ camera: 'granted', photoLibrary: 'denied' }, { camera: 'granted', photoLibrary: 'blocked' });
  expect(await checkAndRequestPermissions(['camera', 'photoLibrary'], 'Please enable it.')).toBe(false);
  expect(sentEvents.map(({ name, params }) => [name, params])).toContainEqual([
    'permissionBlocked',
    { requestedPermission: 'photoLibrary' },
  ]);

  const dialog = dialogs.current();
  expect(dialog).toMatchObject({ title: 'Permissions needed', text: 'Please enable it.' });
  expect(openSettings).not.toHaveBeenCalled();
  // buttons[0] is Cancel; pressing buttons[1] is what opens the settings.
  if (dialog) dialogs.close(dialog, dialog.buttons[1]);
  expect(openSettings).toHaveBeenCalledOnce();
});

test('without an explanation the settings open at once', async () => {
  device({ camera: 'blocked' });
  await checkAndRequestPermissions(['camera']);
  expect(dialogs.current()).toBeUndefined();
  expect(openSettings).toHaveBeenCalledOnce();
});

test('a refused position is explained only where that is wanted', async () => {
  device({ location: 'denied' });
  expect(await maybeRequestLocationPermission(false)).toEqual({ hasPermission: false, wasRequested: true });
  expect(dialogs.current()).toBeUndefined();
  await maybeRequestLocationPermission();
  expect(dialogs.current()?.title).toBe('Location Permissions Disabled');
  // A page can't open the browser's settings, so it offers no button for them.
  expect(dialogs.current()?.buttons).toHaveLength(1);
});

test('nobody looks for a setting where browsers allow nothing', async () => {
  device({ location: 'denied' });
  vi.stubGlobal('isSecureContext', false);
  await maybeRequestLocationPermission();
  // Undone before the assertion, so that a failure here doesn't leave the stub to later tests.
  vi.unstubAllGlobals();
  expect(dialogs.current()?.text).toContain('begins with https://');
});

test('a question that another has replaced was not refused', async () => {
  device({ location: 'denied' });
  let replace = () => {};
  // The first request stays open until replace is called, and the second never ends.
  vi.spyOn(permissions, 'request')
    .mockReturnValueOnce(new Promise(done => (replace = () => done({ location: 'denied' }))))
    .mockReturnValueOnce(new Promise(() => {}));
  const first = maybeRequestLocationPermission();
  void maybeRequestLocationPermission();
  // Lets both calls get past their awaited check, so the second already holds the newer number
  // when the first one is refused.
  await Promise.resolve();
  replace();
  await first;
  expect(dialogs.current()).toBeUndefined();
});

test('whoever Android no longer asks about their contacts is led to its settings', async () => {
  Platform.OS = 'android';
  // After 'denied' Android can still be asked again, so nothing opens; 'blocked' brings up the
  // dialog.
  const request = vi.spyOn(contacts, 'requestPermission').mockResolvedValueOnce('denied');
  await requestContactPermissions();
  expect(dialogs.current()).toBeUndefined();
  request.mockResolvedValueOnce('blocked');
  await requestContactPermissions();
  expect(dialogs.current()).toMatchObject({
    title: 'Contacts',
    buttons: [{}, { text: 'Enable in Settings' }],
  });
});

test('notifications are asked for once', async () => {
  const check = vi.spyOn(permissions, 'checkNotifications');
  const request = vi.spyOn(permissions, 'requestNotifications');
  check.mockResolvedValueOnce({ status: 'denied', settings: {} });
  request.mockResolvedValueOnce({ status: 'limited', settings: {} });
  expect(await maybeRequestNotifPerms()).toEqual({ hasPermission: true, wasRequested: true });
  check.mockResolvedValueOnce({ status: 'granted', settings: {} });
  expect(await maybeRequestNotifPerms()).toEqual({ hasPermission: true, wasRequested: false });

  // Whoever has refused is asked again only when they want it.
  request.mockClear();
  // From here on the answer is a refusal: the first proposal asks and remembers it, the second
  // does nothing.
  check.mockResolvedValue({ status: 'denied', settings: {} });
  request.mockResolvedValue({ status: 'denied', settings: {} });
  await maybeProposeNotifs();
  await maybeProposeNotifs();
  expect(request).toHaveBeenCalledTimes(1);
  // maybeRequestNotifPerms doesn't look at the remembered refusal, so it asks again.
  await maybeRequestNotifPerms();
  expect(request).toHaveBeenCalledTimes(2);
});
