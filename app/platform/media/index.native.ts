import { File, Paths } from 'expo-file-system';
import { Asset } from 'expo-media-library';
import { getThumbnailAsync } from 'expo-video-thumbnails';

import type { Media } from './types';

export * from './types';

export const media: Media = {
  async saveToLibrary(url) {
    const file = await File.downloadFileAsync(url, Paths.cache, { idempotent: true });
    await Asset.create(file.uri);
  },
  videoThumbnail: async uri => (await getThumbnailAsync(uri, { time: 0, quality: 0.8 })).uri,
};
