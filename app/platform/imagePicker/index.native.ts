import CropPicker, { type ImageOrVideo, type Options } from 'react-native-image-crop-picker';

import type { Cropper, ImagePicker, PickedFile, PickOptions } from './types';

export * from './types';

/** The phones' own picker crops by itself. */
export const provideCropper = (_crop: Cropper) => {};

const PHOTO_ALBUMS: Options['smartAlbums'] = ['Regular', 'UserLibrary', 'RecentlyAdded', 'Favorites'];
const ALL_ALBUMS: Options['smartAlbums'] = ['Regular', 'UserLibrary', 'RecentlyAdded', 'Videos', 'Favorites'];

/** The picker's own copy of an animated picture stands still. */
const pathFromImage = ({ path, sourceURL }: ImageOrVideo) =>
  sourceURL && /\.gif$/i.test(sourceURL) ? sourceURL : path;

function toFile(file: ImageOrVideo, isCropped: boolean): PickedFile {
  return {
    uri: isCropped ? file.path : pathFromImage(file),
    type: file.mime,
    name: file.filename ?? file.path.split('/').pop() ?? 'file',
    width: file.width,
    height: file.height,
    sizeBytes: file.size,
    durationMs: 'duration' in file && file.duration !== null ? file.duration : undefined,
  };
}

const toOptions = ({ mediaType, crop, maxWidth, maxHeight }: PickOptions): Options => ({
  mediaType: mediaType === 'mixed' ? 'any' : mediaType,
  compressImageMaxWidth: maxWidth,
  compressImageMaxHeight: maxHeight,
  compressImageQuality: 0.9,
  compressVideoPreset: 'HighestQuality',
  smartAlbums: mediaType === 'photo' ? PHOTO_ALBUMS : ALL_ALBUMS,
  ...(crop && {
    cropping: true,
    width: crop.width,
    height: crop.height,
    freeStyleCropEnabled: crop.freeStyle,
  }),
});

const wasCancelled = (error: unknown) =>
  error instanceof Error && 'code' in error && error.code === 'E_PICKER_CANCELLED';

export const imagePicker: ImagePicker = {
  async pick(options) {
    try {
      const isCropped = !!options.crop;
      if (options.source === 'camera')
        return [toFile(await CropPicker.openCamera(toOptions(options)), isCropped)];
      const picked = await CropPicker.openPicker({ ...toOptions(options), multiple: options.multiple });
      return (Array.isArray(picked) ? picked : [picked]).map(file => toFile(file, isCropped));
    } catch (error) {
      if (wasCancelled(error)) return [];
      throw error;
    }
  },
};
