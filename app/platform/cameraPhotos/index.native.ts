import { applicationId } from 'expo-application';
import { Directory, File } from 'expo-file-system';
import { Platform } from 'react-native';

import { media } from '../media';
import type { CameraPhotos } from './types';

/** Where Android's camera leaves its photos. The picker hands out smaller copies. */
function findPhotos(): File[] {
  if (Platform.OS !== 'android') return [];
  const folder = new Directory(`file:///sdcard/Android/data/${applicationId}/files/Pictures`);
  if (!folder.exists) return [];
  return folder.list().filter((file): file is File => file instanceof File && file.name.startsWith('image-'));
}

function forget() {
  try {
    for (const photo of findPhotos()) photo.delete();
  } catch {
    // The photo that was taken counts for more.
  }
}

export const cameraPhotos: CameraPhotos = {
  async rescue() {
    const photos = findPhotos().filter(({ size }) => size);
    for (const { uri, name } of photos) await media.saveToLibrary(uri, name);
    forget();
    return photos.length > 0;
  },
  forget,
};
