import { Directory, File, Paths } from 'expo-file-system';

import type { KeptVideos } from './types';

export * from './types';

const findFolder = () => new Directory(Paths.document, 'videos');

/** Android lends an app the videos of the library only as long as it runs. */
export const keptVideos: KeptVideos = {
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
    const videos = folder.exists ? folder.list() : [];
    if (videos.length === 0) return;
    const needed = findNeeded();
    for (const video of videos) if (!needed.includes(video.name)) video.delete();
  },
};
