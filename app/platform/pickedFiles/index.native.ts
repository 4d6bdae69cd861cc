import { File, Paths } from 'expo-file-system';

import type { PickedFiles } from './types';

/** An iPhone's folder of the app gets another name with each update. */
const APP_FOLDER = /\/Containers\/Data\/Application\/[\w-]+\//g;

/** Whatever a phone says to an odd address: all else that was stored is worth more. */
function attempt<T>(ask: () => T, otherwise: T): T {
  try {
    return ask();
  } catch {
    return otherwise;
  }
}

export const pickedFiles: PickedFiles = {
  withNewAddresses(text) {
    const [folder] = attempt(() => Paths.cache.uri.match(APP_FOLDER), null) ?? [];
    return folder ? text.replace(APP_FOLDER, folder) : text;
  },
  // An iPhone tidies up when it runs out of room. It would not send such a file, and never say so.
  isLost: uri => !!uri.match(APP_FOLDER) && !attempt(() => new File(uri).exists, true),
};
