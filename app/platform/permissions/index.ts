import { hasSystemNotices } from '../push/systemNotices';
import type { NotificationPermission, Permission, Permissions, PermissionStatus } from './types';

export * from './types';

const fromBrowser: Record<PermissionState, PermissionStatus> = {
  granted: 'granted',
  denied: 'blocked',
  prompt: 'denied',
};

// A browser guards only these; files and contacts are chosen by the user each time.
const guarded: Partial<Record<Permission, string>> = {
  camera: 'camera',
  microphone: 'microphone',
  location: 'geolocation',
};

const kinds: Partial<Record<Permission, MediaDeviceKind>> = {
  camera: 'videoinput',
  microphone: 'audioinput',
};

/** Many computers have no camera, and their users would look in vain for where to allow it. */
async function isMissing(permission: Permission): Promise<boolean> {
  const kind = kinds[permission];
  if (!kind) return false;
  const devices = await navigator.mediaDevices.enumerateDevices();
  return devices.every(device => device.kind !== kind);
}

/** Safari gives the position to a page that may have it, and still says that nobody was asked. */
const allowedHere = new Set<Permission>();

async function check(permission: Permission): Promise<PermissionStatus> {
  const name = guarded[permission];
  if (!name) return 'granted';
  try {
    if (await isMissing(permission)) return 'granted';
    const { state } = await navigator.permissions.query({ name: name as PermissionName });
    return state === 'prompt' && allowedHere.has(permission) ? 'granted' : fromBrowser[state];
  } catch {
    return 'denied';
  }
}

/** What browsers say when the user allowed a device that another app has taken. Not all remember the answer. */
const TAKEN = ['NotReadableError', 'AbortError'];

async function request(permission: Permission): Promise<PermissionStatus> {
  const status = await check(permission);
  if (status !== 'denied') return status;
  try {
    if (permission === 'location')
      await new Promise((done, fail) => navigator.geolocation.getCurrentPosition(done, fail));
    else {
      const stream = await navigator.mediaDevices.getUserMedia(
        permission === 'camera' ? { video: true } : { audio: true },
      );
      stream.getTracks().forEach(track => track.stop());
    }
    // Where the browser does tell, it may take back later what was allowed for once.
    if ((await check(permission)) === 'denied') allowedHere.add(permission);
    return 'granted';
  } catch (error) {
    return error instanceof Error && TAKEN.includes(error.name) ? 'granted' : check(permission);
  }
}

async function each(list: Permission[], ask: (permission: Permission) => Promise<PermissionStatus>) {
  const statuses: Partial<Record<Permission, PermissionStatus>> = {};
  for (const permission of list) statuses[permission] = await ask(permission);
  return statuses;
}

const notifications = (state: NotificationPermission['status'] | 'default'): NotificationPermission => ({
  status: state === 'default' ? 'denied' : state,
  settings: {},
});

const notificationState = () => {
  // Whoever was asked to allow them there would wait for them in vain.
  if (!hasSystemNotices()) return 'granted';
  return Notification.permission === 'denied' ? 'blocked' : Notification.permission;
};

export const permissions: Permissions = {
  check: list => each(list, check),
  request: list => each(list, request),
  checkNotifications: async () => notifications(notificationState()),
  async requestNotifications() {
    if (notificationState() === 'default') await Notification.requestPermission();
    return notifications(notificationState());
  },
  openSettings: async () => {},
  onLocationAllowed(listener) {
    const end = new AbortController();
    navigator.permissions?.query({ name: 'geolocation' }).then(
      status =>
        status.addEventListener('change', () => status.state === 'granted' && listener(), {
          signal: end.signal,
        }),
      () => {},
    );
    return () => end.abort();
  },
};
