/*
 * Returns the given address as it is; forgetting does nothing.
 */
import type { KeptVideos } from './types';

export * from './types';

export const keptVideos: KeptVideos = { keep: async uri => uri, forgetAllBut() {} };
