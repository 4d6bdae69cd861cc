import { Platform } from 'react-native';

import { log, pp, rlog, toError } from '../foundation/log';
import { hasNotifsEnabled, isLocationAllowed } from '../foundation/permissions';
import type { GeoPoint } from '../foundation/places';
import { sleep } from '../foundation/timing';
import { getLastLocation, getCurrentTimeZone } from '../foundation/whereabouts';
import { deviceInfo } from '../platform/deviceInfo';
import { deviceStore } from '../platform/deviceStore';
import { push } from '../platform/push';

export const readableVersion = () => `${deviceInfo.appVersion()}.${deviceInfo.buildNumber()}`;

async function platformRecord(): Promise<Record<string, unknown>> {
  if (Platform.OS === 'android') {
    const referrer = await deviceInfo.installReferrer();
    return {
      android_api_level: deviceInfo.apiLevel(),
      android_manufacturer: await deviceInfo.manufacturer(),
      android_model: deviceInfo.model(),
      android_zephora_version: readableVersion(),
      android_install_referrer: referrer,
      android_id: await deviceInfo.deviceId(),
    };
  }
  if (Platform.OS === 'ios') {
    return {
      ios_system_version: deviceInfo.systemVersion(),
      ios_zephora_version: deviceInfo.appVersion(),
      ios_zephora_build: deviceInfo.buildNumber(),
      id_for_vendor: await deviceInfo.deviceId(),
    };
  }
  return {};
}

/** What the server keeps of the user's device, to reach and describe it. */
export async function getDeviceInfo(stored?: GeoPoint | null): Promise<Record<string, unknown>> {
  // A stored position outlives the permission to read it. The map may have found it after the last reading.
  const position = stored && (await isLocationAllowed()) ? stored : getLastLocation();
  return {
    locale_country: deviceInfo.regionCode(),
    timezone: getCurrentTimeZone(),
    ...(position && { last_latitude: position.lat, last_longitude: position.lng }),
    notifications_enabled: await hasNotifsEnabled(),
    ...(await platformRecord()),
  };
}

export const versionRecord = () =>
  Platform.select<Record<string, string>>({
    android: { android_zephora_version: readableVersion() },
    ios: { ios_zephora_version: deviceInfo.appVersion() },
    default: {},
  });

const codeOf = (error: unknown) => (error instanceof Error && 'code' in error ? String(error.code) : '');
const describe = (error: unknown) => `code: ${codeOf(error)} message: ${toError(error).message}`;

const DELETING_MS = 5000;
const TO_DELETE = 'push-address-to-delete';

async function deleteKnownToken() {
  await push.deleteToken();
  await deviceStore.removeItem(TO_DELETE).catch(() => {});
}

/** Messages for whoever has signed out are not for those who hold the phone now. Without a line they may still come. */
export async function deleteFCMToken() {
  try {
    await deviceStore.setItem(TO_DELETE, 'yes').catch(() => {});
    await Promise.race([deleteKnownToken(), sleep(DELETING_MS)]);
  } catch (error) {
    rlog.error(`Error deleting FCM Token. ${describe(error)}`);
  }
}

/** Does later what a sign-out without a line has left to do. */
export async function deleteLeftToken() {
  if (await deviceStore.getItem(TO_DELETE).catch(() => null)) await deleteFCMToken();
}

/** The address for push messages, or the empty text. A device that is not registered gets one more try. */
export async function getFCMToken(): Promise<string> {
  try {
    await deleteLeftToken();
    return await push.getToken();
  } catch (error) {
    rlog.error(`Error fetching FCM Token. ${describe(error)}`);
    if (codeOf(error) !== 'messaging/unregistered') return '';
  }
  try {
    log(`AuthStatus before fetching FCM Token: ${pp(await push.requestPermission())}`);
    if (!push.isRegistered()) await push.register();
    return await push.getToken();
  } catch (error) {
    rlog.error(`Error fetching FCM Token on retry. ${describe(error)}`);
    return '';
  }
}

export const pushTokenField = (token?: string | null): Record<string, string> =>
  token ? { [Platform.OS === 'ios' ? 'ios_fcm_token' : 'android_fcm_token']: token } : {};
