/*
 * Translates the app's permissions into those of iOS or Android, and the system's answers back.
 * Checking and requesting take the same path through `statuses`, which gathers the system
 * permissions for a list, hands them to the library in one call and then works out a status for
 * each name in the list.
 */
import { Platform } from 'react-native';
import {
  checkMultiple,
  checkNotifications,
  openSettings,
  PERMISSIONS,
  requestMultiple,
  requestNotifications,
  type Permission as SystemPermission,
} from 'react-native-permissions';

import type { Permission, Permissions, PermissionStatus } from './types';

export * from './types';

const { IOS, ANDROID } = PERMISSIONS;

// A permission that a platform lacks has no row and counts as unavailable.
const systemPermissions: Partial<Record<Permission, SystemPermission>> =
  Platform.OS === 'ios'
    ? {
        camera: IOS.CAMERA,
        microphone: IOS.MICROPHONE,
        photoLibrary: IOS.PHOTO_LIBRARY,
        addPhotos: IOS.PHOTO_LIBRARY_ADD_ONLY,
        location: IOS.LOCATION_WHEN_IN_USE,
        contacts: IOS.CONTACTS,
      }
    : {
        camera: ANDROID.CAMERA,
        microphone: ANDROID.RECORD_AUDIO,
        readStorage: ANDROID.READ_EXTERNAL_STORAGE,
        readImages: ANDROID.READ_MEDIA_IMAGES,
        readVideo: ANDROID.READ_MEDIA_VIDEO,
        writeStorage: ANDROID.WRITE_EXTERNAL_STORAGE,
        location: ANDROID.ACCESS_FINE_LOCATION,
        contacts: ANDROID.READ_CONTACTS,
      };

/** What people may grant instead: an approximate position, a choice of photos. Android wants both asked for at once. */
const smallerPermissions: typeof systemPermissions =
  Platform.OS === 'android'
    ? {
        location: ANDROID.ACCESS_COARSE_LOCATION,
        readImages: ANDROID.READ_MEDIA_VISUAL_USER_SELECTED,
        readVideo: ANDROID.READ_MEDIA_VISUAL_USER_SELECTED,
      }
    : {};

async function statuses(
  permissions: Permission[],
  ask: (system: SystemPermission[]) => Promise<Record<SystemPermission, PermissionStatus>>,
) {
  const tables = [systemPermissions, smallerPermissions];
  // The set drops duplicates: on Android, images and video share their smaller permission, so a
  // request for both sends three permissions, not four. A name without a row adds nothing.
  const known = new Set(tables.flatMap(table => permissions.flatMap(permission => table[permission] ?? [])));
  // With nothing to ask, the library isn't called: `readStorage` alone on an iPhone goes straight
  // to unavailable.
  const answer = known.size > 0 ? await ask([...known]) : undefined;
  return Object.fromEntries(
    permissions.map(permission => {
      const [status, smaller] = tables.map(({ [permission]: system }) => system && answer?.[system]);
      // A full grant wins over the smaller one. On Android, a blocked fine location with a granted
      // coarse one becomes limited; if both are blocked, it stays blocked. On iPhones there is no
      // smaller one, and the system's status passes unchanged.
      const isInPart = status !== 'granted' && smaller === 'granted';
      return [permission, isInPart ? 'limited' : (status ?? 'unavailable')];
    }),
  );
}

export const permissions: Permissions = {
  check: list => statuses(list, checkMultiple),
  request: list => statuses(list, requestMultiple),
  checkNotifications: async () => ({ ...(await checkNotifications()) }),
  requestNotifications: async options => ({ ...(await requestNotifications(options)) }),
  openSettings: () => openSettings(),
  onLocationAllowed: () => () => {},
};
