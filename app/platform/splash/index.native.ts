/*
 * Holds the native splash screen from import until `hide()` is called, then fades it out over 220
 * ms.
 */
import { hide, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

import type { Splash } from './types';

export * from './types';

setOptions({ duration: 220, fade: true });
void preventAutoHideAsync();

/**
 * Turns false when the fade begins, not when it ends.
 */
let isShown = true;

export const splash: Splash = {
  hide() {
    isShown = false;
    hide();
  },
  isShown: () => isShown,
};
