import { File, Paths } from 'expo-file-system';

import type { PickedFiles } from './types';

/** An iPhone's folder of the app gets another name with each update. */
const APP_FOLDER = /\/Containers\/Data\/Application\/[\w-]+\//g;

export const pickedFiles: PickedFiles = {
  withNewAddresses(text) {
    const [folder] = Paths.cache.uri.match(APP_FOLDER) ?? [];
    return folder ? text.replace(APP_FOLDER, folder) : text;
  },
  // Phones tidy up when they run out of room. An iPhone would not send such a file, and never say so.
  isLost: uri => uri.startsWith('file:') && !new File(uri).exists,
};
