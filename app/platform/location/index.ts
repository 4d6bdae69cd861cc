import { Accuracy, getCurrentPositionAsync, getLastKnownPositionAsync } from 'expo-location';

import { permissions } from '../permissions';
import type { Location } from './types';

export * from './types';

const FRESH_MS = 1000;
/**
 * Without an age, browsers give the position of any earlier visit. Android would ask to switch positions on, and again
 * as soon as that question is gone and the app in front.
 */
const ROUGHLY_NOW = { accuracy: Accuracy.Low, maximumAge: FRESH_MS, mayShowUserSettingsDialog: false };

export const location: Location = {
  async getPosition() {
    // Browsers would ask at once.
    const { location: status } = await permissions.check(['location']);
    if (status !== 'granted' && status !== 'limited') throw new Error('not allowed');
    const position =
      (await getLastKnownPositionAsync({ maxAge: FRESH_MS })) ?? (await getCurrentPositionAsync(ROUGHLY_NOW));
    const { latitude, longitude, altitude } = position.coords;
    return { lat: latitude, lng: longitude, alt: altitude ?? undefined };
  },
};
