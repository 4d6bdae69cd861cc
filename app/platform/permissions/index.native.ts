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

async function statuses(
  permissions: Permission[],
  ask: (system: SystemPermission[]) => Promise<Record<SystemPermission, PermissionStatus>>,
) {
  const known = permissions.flatMap(permission => systemPermissions[permission] ?? []);
  const answer = known.length > 0 ? await ask(known) : undefined;
  return Object.fromEntries(
    permissions.map(permission => {
      const system = systemPermissions[permission];
      return [permission, (system && answer?.[system]) ?? 'unavailable'];
    }),
  );
}

export const permissions: Permissions = {
  check: list => statuses(list, checkMultiple),
  request: list => statuses(list, requestMultiple),
  checkNotifications: async () => ({ ...(await checkNotifications()) }),
  requestNotifications: async options => ({ ...(await requestNotifications(options)) }),
  openSettings: () => openSettings(),
};
