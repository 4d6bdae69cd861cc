import { Accuracy, getCurrentPositionAsync, getLastKnownPositionAsync } from 'expo-location';

import type { Location } from './types';

export * from './types';

const FRESH_MS = 1000;

export const location: Location = {
  async getPosition() {
    const position =
      (await getLastKnownPositionAsync({ maxAge: FRESH_MS })) ??
      (await getCurrentPositionAsync({ accuracy: Accuracy.Low }));
    const { latitude, longitude, altitude } = position.coords;
    return { lat: latitude, lng: longitude, alt: altitude ?? undefined };
  },
};
