import type { DeviceInfo } from './types';

export * from './types';

const locale = () => globalThis.navigator?.language ?? 'en-US';

export const deviceInfo: DeviceInfo = {
  regionCode: () => new Intl.Locale(locale()).maximize().region ?? 'US',
  locale,
  timeZone: () => Intl.DateTimeFormat().resolvedOptions().timeZone,
  systemVersion: () => '',
  apiLevel: () => null,
  manufacturer: async () => '',
  model: () => '',
  appVersion: () => '1.0.0',
  buildNumber: () => '1',
  installReferrer: async () => '',
  deviceId: async () => '',
};
