import type { SecureKey, SecureStore } from './types';

export * from './types';

// Browsers have no safe place for a token, so it lives no longer than the page.
const memory = new Map<SecureKey, string>();

export const secureStore: SecureStore = {
  get: async key => memory.get(key) ?? null,
  set: async (key, value) => void memory.set(key, value),
  remove: async key => void memory.delete(key),
};
