import { NativeEventEmitter, NativeModules as Native, type NativeModule } from 'react-native';
import { VolumeManager } from 'react-native-volume-manager';

import type { NativeModules } from './types';

export * from './types';

const { VXSession, VXBridgeUtils, VXReactNativeEventEmitter } = Native as {
  VXSession?: NativeModules['session'];
  VXBridgeUtils?: NativeModules['bridge'];
  VXReactNativeEventEmitter?: NativeModule;
};

export const nativeModules: NativeModules = {
  session: { savePeepMetaFromResponseDict: body => VXSession?.savePeepMetaFromResponseDict(body) },
  audio: {
    setDanceMode: async () => void (await VolumeManager.setCategory('Playback', true)),
    async setMingleMode() {
      await VolumeManager.setCategory('PlayAndRecord');
      await VolumeManager.setMode('VideoChat');
    },
    setAmbient: async () => void (await VolumeManager.setCategory('Ambient', true)),
  },
  bridge: {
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
