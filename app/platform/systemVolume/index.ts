import type { SystemVolume } from './types';

export * from './types';

/** Null where apps leave the device's volume to its owner. */
export const systemVolume: SystemVolume | null = null as SystemVolume | null;
