/*
 * Hands each address back unchanged and deletes nothing, without calling findNeeded.
 */
import type { KeptFiles } from './types';

export * from './types';

export const keptFiles: KeptFiles = { keep: async uri => uri, forgetAllBut() {} };
