/*
 * Answers questions about the phone from Expo's modules and mostly puts a fixed default, such as
 * "US", "UTC" or an empty text, where the system gives nothing.
 */
import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { getCalendars, getLocales } from 'expo-localization';
import { Platform } from 'react-native';

import type { DeviceInfo } from './types';

export * from './types';

export const deviceInfo: DeviceInfo = {
  regionCode: () => getLocales()[0]?.regionCode ?? 'US',
  locales: () => getLocales().map(({ languageTag }) => languageTag),
  timeZone: () => getCalendars()[0]?.timeZone ?? 'UTC',
  // Anything but exactly "metric" gives false, also an empty list of locales.
  usesMetricSystem: () => getLocales()[0]?.measurementSystem === 'metric',
  systemVersion: () => Device.osVersion ?? '',
  apiLevel: () => Device.platformApiLevel,
  manufacturer: async () => Device.manufacturer ?? '',
  model: () => Device.modelName ?? '',
  appVersion: () => Application.nativeApplicationVersion ?? '',
  buildNumber: () => Application.nativeBuildVersion ?? '',
  // Only the Play Store knows it, and not every phone has one.
  installReferrer: () => Application.getInstallReferrerAsync().catch(() => ''),
  // The vendor's id on iOS can be null and becomes an empty text; `async` wraps Android's id,
  // which comes at once, in a promise.
  deviceId: async () =>
    Platform.OS === 'android'
      ? Application.getAndroidId()
      : ((await Application.getIosIdForVendorAsync()) ?? ''),
};
