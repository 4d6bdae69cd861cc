/*
 * Gives the same short vibration for every type, where the browser offers `vibrate`.
 */
import type { Haptics } from './types';

export * from './types';

const TAP_MS = 8;

export const haptics: Haptics = {
  trigger: () => void globalThis.navigator?.vibrate?.(TAP_MS),
};
