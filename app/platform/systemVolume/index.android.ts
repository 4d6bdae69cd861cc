/*
 * Reads, sets and follows the music volume through react-native-volume-manager, without showing
 * the system's slider.
 */
import { VolumeManager } from 'react-native-volume-manager';

import type { SystemVolume } from './types';

export * from './types';

export const systemVolume: SystemVolume | null = {
  get: async () => (await VolumeManager.getVolume()).volume,
  set: volume => VolumeManager.setVolume(volume, { type: 'music', showUI: false }),
  listen(listener) {
    const subscription = VolumeManager.addVolumeListener(({ type, volume }) => {
      // An event without a type counts as music; one of another type is dropped.
      if (!type || type === 'music') listener(volume);
    });
    return () => subscription.remove();
  },
};
