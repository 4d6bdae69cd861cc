import { hide, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

import type { Splash } from './types';

export * from './types';

setOptions({ duration: 220, fade: true });
void preventAutoHideAsync();

export const splash: Splash = { hide };
