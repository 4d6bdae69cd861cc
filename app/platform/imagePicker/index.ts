/*
 * Opens the camera or the library and turns the first asset into a PickedFile, which then goes
 * through prepare to be cropped, drawn smaller or only rid of its place. Null comes back when the
 * user cancels the picker or the crop step. A rejected launch and an unusable asset both end in
 * the same UNREADABLE error.
 */
import { launchCameraAsync, launchImageLibraryAsync, type ImagePickerAsset } from 'expo-image-picker';

import { cropPicture } from './cropper';
import { redraw } from './redraw';
import { UNREADABLE, type ImagePicker, type PickedFile, type PickOptions } from './types';
import { withoutPlace } from './withoutPlace';

export * from './types';

function toFile(asset: ImagePickerAsset): PickedFile {
  // Later steps branch on this type, so a video without one counts as MP4 and the rest as JPEG.
  const type = asset.mimeType ?? (asset.type === 'video' ? 'video/mp4' : 'image/jpeg');
  return {
    uri: asset.uri,
    type,
    name: asset.fileName ?? `file.${type.split('/')[1]}`,
    width: asset.width,
    height: asset.height,
    sizeBytes: asset.fileSize,
    durationMs: asset.duration ?? undefined,
  };
}

const mediaTypes = { photo: ['images'], video: ['videos'], mixed: ['images', 'videos'] } as const;

async function prepare(file: PickedFile, { crop, maxWidth, maxHeight }: PickOptions) {
  if (!file.type.startsWith('image/')) return withoutPlace(file).catch(() => file);
  const most = { width: maxWidth, height: maxHeight };
  // Free style obeys maxWidth and maxHeight, a fixed crop its own size.
  if (crop) return cropPicture(file, crop, part => redraw(file, part, crop.freeStyle ? most : crop));
  // A missing limit is no limit. With a maxWidth of 1600, 4000 × 3000 is too large and becomes
  // 1600 × 1200.
  const isSmall = file.width <= (maxWidth ?? Infinity) && file.height <= (maxHeight ?? Infinity);
  const drawAnew = () => redraw(file, { x: 0, y: 0, width: file.width, height: file.height }, most);
  // An animated picture would stand still.
  return isSmall || file.type === 'image/gif' ? withoutPlace(file).catch(drawAnew) : drawAnew();
}

const failUnread = () => {
  throw Object.assign(new Error('This picture can’t be read.'), { code: UNREADABLE });
};

export const imagePicker: ImagePicker = {
  hasCamera: () => 'capture' in HTMLInputElement.prototype,
  async pick(options) {
    const { source, mediaType } = options;
    const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
    // It fails for files of other kinds, which browsers let the user choose all the same.
    const result = await launch({ mediaTypes: [...mediaTypes[mediaType]] }).catch(failUnread);
    if (result.canceled) return null;
    const file = toFile(result.assets[0]);
    // An image without a width wasn't decoded; another kind fails only where a photo was asked
    // for.
    if (file.type.startsWith('image/') ? !file.width : mediaType === 'photo') failUnread();
    return prepare(file, options);
  },
};
