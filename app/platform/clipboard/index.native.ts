/*
 * Copies text through Expo's clipboard and waits for it, so a failure reaches the caller as a
 * rejection.
 */
import { setStringAsync } from 'expo-clipboard';

import type { ClipboardService } from './types';

export * from './types';

export const clipboard: ClipboardService = {
  async setText(text) {
    await setStringAsync(text);
  },
};
