/*
 * Joins the app's native modules into one typed object. A module that the build lacks is undefined
 * here, so optional chaining turns calls to it into nothing, and `hasOkoGame` tells beforehand
 * whether the bridge exists.
 */
import { NativeEventEmitter, NativeModules as Native, type NativeModule } from 'react-native';

import { sound } from './sound';
import type { NativeModules } from './types';

export * from './types';

const { VXSession, VXBridgeUtils, VXReactNativeEventEmitter } = Native as {
  VXSession?: NativeModules['session'];
  VXBridgeUtils?: NativeModules['bridge'];
  VXReactNativeEventEmitter?: NativeModule;
};

export const nativeModules: NativeModules = {
  session: { savePeepMetaFromResponseDict: body => VXSession?.savePeepMetaFromResponseDict(body) },
  audio: sound,
  bridge: {
    hasOkoGame: !!VXBridgeUtils,
    showOkoGame: () => VXBridgeUtils?.showOkoGame(),
    showMarketplaceTutorial: () => VXBridgeUtils?.showMarketplaceTutorial(),
  },
  events: {
    addListener(name, handler) {
      // The caller gets a function to end with in either case, and needn't know whether events can
      // come.
      if (!VXReactNativeEventEmitter) return () => {};
      const subscription = new NativeEventEmitter(VXReactNativeEventEmitter).addListener(name, handler);
      return () => subscription.remove();
    },
  },
};
