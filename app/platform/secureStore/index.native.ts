import * as Keychain from 'expo-secure-store';

import type { SecureStore } from './types';

export * from './types';

export const secureStore: SecureStore = {
  get: key => Keychain.getItemAsync(key),
  set: (key, value) => Keychain.setItemAsync(key, value),
  remove: key => Keychain.deleteItemAsync(key),
};
