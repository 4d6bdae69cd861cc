import { Directory, File, Paths } from 'expo-file-system';

import type { KeptFiles } from './types';

export * from './types';

/** Here the picker leaves its copies of photos, too. */
const findFolder = () => new Directory(Paths.document, 'picked');

/** Android lends an app the videos of the library only as long as it runs. */
export const keptFiles: KeptFiles = {
  async keep(uri) {
    const folder = findFolder();
    folder.create({ idempotent: true });
    const copy = new File(folder, `${Date.now()}.mp4`);
    try {
      await new File(uri).copy(copy);
      return copy.uri;
    } catch {
      // On a full phone it can be sent at once, but not after a restart.
      if (copy.exists) copy.delete();
      return uri;
    }
  },
  forgetAllBut(findNeeded) {
    const folder = findFolder();
    const files = folder.exists ? folder.list() : [];
    if (files.length === 0) return;
    const needed = findNeeded();
    for (const file of files) if (!needed.includes(file.name)) file.delete();
  },
};
