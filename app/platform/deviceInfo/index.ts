import type { DeviceInfo } from './types';

export * from './types';

const locale = () => globalThis.navigator?.language ?? 'en-US';

const MILES_REGIONS = ['US', 'GB', 'LR', 'MM'];

function regionOf(name: string): string {
  try {
    return new Intl.Locale(name).maximize().region ?? 'US';
  } catch {
    // A Linux that was told no language has a browser speak "c", or "en-US@posix".
    return 'US';
  }
}

const regions = new Map<string, string>();
/** Each row that tells a distance asks for it. */
function regionCode(): string {
  const name = locale();
  const region = regions.get(name) ?? regionOf(name);
  regions.set(name, region);
  return region;
}

export const deviceInfo: DeviceInfo = {
  regionCode,
  locales: () => globalThis.navigator?.languages ?? [],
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
