export interface DeviceInfo {
  /** Two letters, such as "US". */
  regionCode(): string;
  /** Language tags, the preferred one first. */
  locales(): readonly string[];
  timeZone(): string;
  usesMetricSystem(): boolean;
  systemVersion(): string;
  apiLevel(): number | null;
  manufacturer(): Promise<string>;
  model(): string;
  appVersion(): string;
  buildNumber(): string;
  installReferrer(): Promise<string>;
  /** Android's device id, or the vendor's id on iOS. */
  deviceId(): Promise<string>;
}
