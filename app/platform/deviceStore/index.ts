/*
 * Hands each call on to AsyncStorage under the same key, so values are texts and answers are
 * promises.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import type { DeviceStore } from './types';

export * from './types';

export const deviceStore: DeviceStore = {
  getItem: key => AsyncStorage.getItem(key),
  setItem: (key, value) => AsyncStorage.setItem(key, value),
  removeItem: key => AsyncStorage.removeItem(key),
};
