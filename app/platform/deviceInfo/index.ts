import type { DeviceInfo } from './types';

export * from './types';

const locale = () => globalThis.navigator?.language ?? 'en-US';

const MILES_REGIONS = ['US', 'GB', 'LR', 'MM'];
const regionCode = () => new Intl.Locale(locale()).maximize().region ?? 'US';

export const deviceInfo: DeviceInfo = {
  regionCode,
  locale,
  timeZone: () => Intl.DateTimeFormat().resolvedOptions().timeZone,
  usesMetricSystem: () => !MILES_REGIONS.includes(regionCode()),
  systemVersion: () => '',
  apiLevel: () => null,
  manufacturer: async () => '',
  model: () => '',
  appVersion: () => '1.0.0',
  buildNumber: () => '1',
  installReferrer: async () => '',
  deviceId: async () => '',
};
