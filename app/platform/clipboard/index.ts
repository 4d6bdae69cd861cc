import { setStringAsync } from 'expo-clipboard';

import type { ClipboardService } from './types';

export * from './types';

export const clipboard: ClipboardService = {
  async setText(text) {
    // Safari lets nobody copy by a mere hold. The library would take that for done, and unmark what is marked.
    if (globalThis.navigator?.userActivation?.isActive === false) await navigator.clipboard.writeText(text);
    else await setStringAsync(text);
  },
};
