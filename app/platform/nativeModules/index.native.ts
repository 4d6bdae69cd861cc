import { NativeEventEmitter, NativeModules as Native, type NativeModule } from 'react-native';

import type { NativeModules } from './types';

export * from './types';

const { VXSession, VXBridgeUtils, VXReactNativeEventEmitter } = Native as {
  VXSession?: NativeModules['session'];
  VXBridgeUtils?: NativeModules['bridge'];
  VXReactNativeEventEmitter?: NativeModule;
};

/** On iPhones the library takes the sound over as soon as it is there, and ends the music of other apps. */
const loadSound = async () => (await import('react-native-volume-manager')).VolumeManager;

/**
 * Asked to mix the sound with that of other apps, the library also asks for the microphones of headsets. An iPhone
 * grants those to talks alone, and otherwise leaves everything as it was.
 */
async function listen(category: 'Playback' | 'Ambient') {
  const sound = await loadSound();
  await sound.setMode('Default');
  await sound.setCategory(category);
}

export const nativeModules: NativeModules = {
  session: { savePeepMetaFromResponseDict: body => VXSession?.savePeepMetaFromResponseDict(body) },
  audio: {
    setDanceMode: () => listen('Playback'),
    async setMingleMode() {
      const sound = await loadSound();
      await sound.setCategory('PlayAndRecord');
      await sound.setMode('VideoChat');
    },
    setAmbient: () => listen('Ambient'),
  },
  bridge: {
    hasOkoGame: !!VXBridgeUtils,
    showOkoGame: () => VXBridgeUtils?.showOkoGame(),
    showMarketplaceTutorial: () => VXBridgeUtils?.showMarketplaceTutorial(),
  },
  events: {
    addListener(name, handler) {
      if (!VXReactNativeEventEmitter) return () => {};
      const subscription = new NativeEventEmitter(VXReactNativeEventEmitter).addListener(name, handler);
      return () => subscription.remove();
    },
  },
};
