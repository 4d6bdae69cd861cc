/*
 * Puts the versioned API root before paths, which must bring their own leading slash; http(s) URLs
 * pass unchanged.
 */
import { ZEPHORA_API_VERSION } from '../foundation/addresses';
import getEnvironment from '../foundation/environment';

export const urlFromPath = (path: string) =>
  /^https?:/.test(path) ? path : `${getEnvironment.ZEPHORA_API_URL}/api/${ZEPHORA_API_VERSION}${path}`;
