export * from './types';

import { bakedConfig } from './baked';
import type { Config } from './types';

declare global {
  // The server that hands out the page writes its own settings into it, so one build serves any address.
  var zephoraConfig: Config | undefined;
}

export const config: Config = { ...bakedConfig, ...globalThis.zephoraConfig };
