/*
 * Fills the same interface in a browser, where the operations do nothing; `playVideo` and
 * `addListener` still return a function to call.
 */
import type { NativeModules } from './types';

export * from './types';

const nothing = async () => {};

export const nativeModules: NativeModules = {
  session: { savePeepMetaFromResponseDict() {} },
  audio: {
    setDanceMode: nothing,
    setMingleMode: nothing,
    setAmbient: nothing,
    endRoom() {},
    playVideo: () => () => {},
  },
  bridge: { hasOkoGame: false, showOkoGame() {}, showMarketplaceTutorial() {} },
  events: { addListener: () => () => {} },
};
