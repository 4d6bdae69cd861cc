import type { bakedConfig } from './baked';

/** The named build values that the app reads. The build injects them; nothing changes them at run time. */
export type Config = Readonly<Partial<Record<keyof typeof bakedConfig, string>>>;
