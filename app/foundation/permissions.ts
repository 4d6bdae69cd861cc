/*
 * Checks and requests permissions of the system, and leads the user on when they are refused. The
 * general path goes from getPermissionStatus to a request and then, after a refusal, to
 * offerSettings or openAppSettings; camera, microphone and photos take it. Notifications, location
 * and contacts have flows of their own that meet it again at the settings. Two module variables
 * carry state between calls: whether notifications were refused, and the number of the newest
 * location question.
 */
import { Platform } from 'react-native';

import { contacts, type ContactPermission } from '../platform/contacts';
import { deviceInfo } from '../platform/deviceInfo';
import { permissions, type Permission, type PermissionStatus } from '../platform/permissions';
import { showAlert } from './alert';
import { sendEventWithName } from './analytics';
import { log, pp, rlog, toError } from './log';

const ANDROID_13_API_LEVEL = 33;
/**
 * An unknown level counts as 0, so the older storage permissions are asked for.
 */
const isAndroid13 = () => (deviceInfo.apiLevel() ?? 0) >= ANDROID_13_API_LEVEL;

/** What reading photos and videos takes on this device. */
export function getStoragePermissions(): Permission[] {
  if (Platform.OS !== 'android') return ['photoLibrary'];
  return isAndroid13() ? ['readImages', 'readVideo'] : ['readStorage'];
}

/** What adding a photo to the library takes; since Android 13 every app may. */
function getWritePermissions(): Permission[] {
  if (Platform.OS !== 'android') return ['addPhotos'];
  // With an empty list checkAndRequestPermissions finds 0 of 0 accepted and returns true without a
  // request.
  return isAndroid13() ? [] : ['writeStorage'];
}

/**
 * 'granted' has no entry and is therefore not logged.
 */
const LOGGED: Partial<Record<PermissionStatus, string>> = {
  unavailable: 'unavailable.',
  blocked: 'blocked.',
  denied: 'denied but requestable.',
  limited: 'limited and requestable.',
};

/**
 * 'limited' is access to a part, such as chosen photos, and is enough to go on.
 */
const isAccepted = (status?: PermissionStatus) => status === 'granted' || status === 'limited';

/** Checks only; never asks. */
export async function getPermissionStatus(list: Permission[]) {
  const statuses = await permissions.check(list);
  for (const permission of list) {
    const text = LOGGED[statuses[permission] ?? 'unavailable'];
    if (text) log(`${permission} ${text}`);
  }
  // A limited permission ends up in both lists, being accepted but not fully granted. With camera
  // granted and photoLibrary limited, both are accepted, photoLibrary is also listed to request,
  // and allPermissionsAccepted is true.
  const acceptedPermissions = list.filter(permission => isAccepted(statuses[permission]));
  return {
    acceptedPermissions,
    permissionsToRequest: list.filter(permission => statuses[permission] !== 'granted'),
    allPermissionsAccepted: acceptedPermissions.length === list.length,
  };
}

/**
 * Catches a failure and logs it, which lets callers drop the promise with void.
 */
export async function openAppSettings() {
  try {
    await permissions.openSettings();
  } catch (error) {
    rlog.error(`cannot open settings: ${toError(error).message}`);
  }
}

/** No page can open the browser's own settings. */
export const explainBrowser = (what: string, title = 'Your browser decides this') =>
  showAlert(
    title,
    // As on a phone that looks at a laptop's local server: there is no setting for it.
    globalThis.isSecureContext === false
      ? `Browsers allow ${what} only where the address of the page begins with https://.`
      : `Allow ${what} in the site settings beside the address of this page.`,
  );

/**
 * In a browser only the title is used: the explanation brings its own text and has no button for
 * settings.
 */
const offerSettings = (title: string, text: string, buttonText: string) =>
  Platform.OS === 'web'
    ? explainBrowser('it', title)
    : showAlert(title, text, [
        { text: 'Cancel', style: 'cancel' },
        { text: buttonText, onPress: () => void openAppSettings() },
      ]);

/** Asks for what is missing, and leads to the system settings when asking no longer helps. */
export async function checkAndRequestPermissions(list: Permission[], explanation?: string): Promise<boolean> {
  const { acceptedPermissions, permissionsToRequest, allPermissionsAccepted } =
    await getPermissionStatus(list);
  // Android would have single photos chosen anew each time.
  if (allPermissionsAccepted) return true;
  // The request names the whole list, but only what wasn't granted before is looked at in the
  // answer.
  const answer = await permissions.request(list);
  const accepted = new Set(acceptedPermissions);
  let refused = false;
  for (const permission of permissionsToRequest) {
    const status = answer[permission];
    if (isAccepted(status)) accepted.add(permission);
    // 'unavailable' or a missing status isn't a refusal: it opens no settings, but doesn't make
    // the permission accepted either.
    if (status !== 'blocked' && status !== 'denied') continue;
    refused = true;
    log(
      `${permission} ${status} after requesting${status === 'blocked' ? ', sending to settings' : ''}.`,
      true,
    );
    sendEventWithName(status === 'blocked' ? 'permissionBlocked' : 'permissionDenied', {
      requestedPermission: permission,
    });
  }
  // Stands after the loop, so several refusals lead to one dialog or one trip to the settings.
  if (refused && explanation) offerSettings('Permissions needed', explanation, 'Go to Zephora Settings');
  else if (refused) void openAppSettings();
  return list.every(permission => accepted.has(permission));
}

/** What standing in a circle takes: its people see and hear one another. */
const SPACE_PERMISSIONS: Permission[] =
  Platform.OS === 'android' ? ['microphone', 'camera'] : ['camera', 'microphone'];

export const getSpacePermissionStatus = () => getPermissionStatus(SPACE_PERMISSIONS);

export async function requestSpacePermissions(): Promise<boolean> {
  // Passes no explanation, so in a browser the fitting one is shown here whenever the result is
  // false.
  const isAllowed = await checkAndRequestPermissions(SPACE_PERMISSIONS);
  if (!isAllowed && Platform.OS === 'web') explainBrowser('the camera and the microphone');
  return isAllowed;
}

export const checkAndRequestWritePermissions = () => checkAndRequestPermissions(getWritePermissions());

export const hasNotifsEnabled = async () => isAccepted((await permissions.checkNotifications()).status);

export const isLocationAllowed = async () => isAccepted((await permissions.check(['location'])).location);

export interface PermissionAnswer {
  hasPermission: boolean;
  /** The system's own question was shown. */
  wasRequested: boolean;
}

/**
 * Set after each request for notifications and read by maybeProposeNotifs. It lives in memory
 * only, so a fresh start of the app may propose once more.
 */
let hasRefusedNotifs = false;

export async function maybeRequestNotifPerms(): Promise<PermissionAnswer> {
  const { status } = await permissions.checkNotifications();
  log(`Notification permissions checked: ${status}`);
  // Only 'granted' ends it here; 'limited' goes on to a request, although it counts as accepted in
  // the answer.
  if (status === 'granted') return { hasPermission: true, wasRequested: false };
  const answer = await permissions.requestNotifications(['alert', 'sound', 'badge']);
  log(`Requested notification permission: ${pp(answer)}`);
  hasRefusedNotifs = !isAccepted(answer.status);
  return { hasPermission: !hasRefusedNotifs, wasRequested: true };
}

/** For where nobody has pressed a button for it. Android takes a second refusal for good. */
export async function maybeProposeNotifs() {
  if (!hasRefusedNotifs) await maybeRequestNotifPerms();
}

/**
 * On Android the settings open whether or not the permission is there, on iOS only when it is
 * missing. A browser gets an explanation instead, and nothing when notifications are allowed.
 */
export async function maybeRequestOrRedirectToNotifPerms() {
  const { hasPermission } = await maybeRequestNotifPerms();
  if (!hasPermission && Platform.OS === 'web') explainBrowser('notifications');
  else if (!hasPermission || Platform.OS === 'android') await openAppSettings();
}

let newestQuestion = 0;

export async function maybeRequestLocationPermission(alertOnRefusal = true): Promise<PermissionAnswer> {
  const { location: before } = await permissions.check(['location']);
  if (isAccepted(before)) return { hasPermission: true, wasRequested: false };
  // Two calls at once get, say, 1 and 2. When the first comes back refused, 1 is no longer the
  // newest, so only the second may show the dialog.
  const question = ++newestQuestion;
  const { location: after } = await permissions.request(['location']);
  if (isAccepted(after)) return { hasPermission: true, wasRequested: true };
  log(`location permissions requested: ${before}`);
  // Firefox takes an open question for refused as soon as there is another.
  if (alertOnRefusal && question === newestQuestion)
    offerSettings(
      'Location Permissions Disabled',
      'You must enable location permissions to use this feature.',
      'Enable in Settings',
    );
  return { hasPermission: false, wasRequested: true };
}

export const getIsContactsAuthorized = async () => (await contacts.checkPermission()) === 'authorized';

const offerContactSettings = () =>
  offerSettings(
    'Contacts',
    'You must enable contacts permissions to use this feature.',
    'Enable in Settings',
  );

/**
 * Android is asked right away, and only 'blocked' leads to the settings. Elsewhere the status is
 * checked first: 'authorized' returns at once, 'denied' offers the settings without asking, and
 * anything else is put to the user.
 */
export async function requestContactPermissions(): Promise<ContactPermission> {
  if (Platform.OS === 'android') {
    const answer = await contacts.requestPermission({
      title: 'Contacts',
      message: "Accept to see who you know is on Zephora and which events they're going to!",
      buttonPositive: 'Accept',
    });
    rlog.debug(`Android permissions fetched: ${answer}`);
    if (answer === 'blocked') offerContactSettings();
    return answer;
  }
  const status = await contacts.checkPermission();
  if (status === 'authorized') return status;
  if (status !== 'denied') return contacts.requestPermission();
  offerContactSettings();
  // The string 'undefined', one of the ContactPermission values, not the value undefined.
  return 'undefined';
}
