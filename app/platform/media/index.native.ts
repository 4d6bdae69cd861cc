/*
 * Saves media to a phone's library and takes the thumbnails of videos. The library is given the
 * address of a local file, so a remote one is first downloaded into the cache folder.
 */
import { File, Paths } from 'expo-file-system';
import { Asset } from 'expo-media-library';
import { getThumbnailAsync } from 'expo-video-thumbnails';

import type { Media } from './types';

export * from './types';

export const media: Media = {
  async saveToLibrary(url, name) {
    const isLocal = url.startsWith('file:');
    // The library tells photos from videos by the name.
    const file = isLocal
      ? new File(url)
      : await File.downloadFileAsync(url, new File(Paths.cache, name), { idempotent: true });
    await Asset.create(file.uri);
  },
  videoThumbnail: async uri => (await getThumbnailAsync(uri, { time: 0, quality: 0.8 })).uri,
};
