import { launchCameraAsync, launchImageLibraryAsync, type ImagePickerAsset } from 'expo-image-picker';

import type { ImagePicker, PickedFile, PickOptions } from './types';

export * from './types';

type Cropper = (file: PickedFile, shape: NonNullable<PickOptions['crop']>) => Promise<PickedFile | null>;

let cropper: Cropper = async file => file;

/** Browsers pick but don't crop, so the app lends this service a crop step of its own. */
export function provideCropper(crop: Cropper) {
  cropper = crop;
}

function toFile(asset: ImagePickerAsset): PickedFile {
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

export const imagePicker: ImagePicker = {
  async pick({ source, mediaType, multiple, crop }) {
    const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
    const result = await launch({
      mediaTypes: [...mediaTypes[mediaType]],
      allowsMultipleSelection: multiple,
    });
    if (result.canceled) return [];
    const files = result.assets.map(toFile);
    if (!crop || files.length !== 1 || !files[0].type.startsWith('image/')) return files;
    const cropped = await cropper(files[0], crop);
    return cropped ? [cropped] : [];
  },
};
