import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
} from 'expo-location';

import type { Location } from './types';

export * from './types';

const FRESH_MS = 1000;

export const location: Location = {
  async getPosition() {
    // Browsers would ask at once.
    if (!(await getForegroundPermissionsAsync()).granted) throw new Error('not allowed');
    const position =
      (await getLastKnownPositionAsync({ maxAge: FRESH_MS })) ??
      (await getCurrentPositionAsync({ accuracy: Accuracy.Low }));
    const { latitude, longitude, altitude } = position.coords;
    return { lat: latitude, lng: longitude, alt: altitude ?? undefined };
  },
};
