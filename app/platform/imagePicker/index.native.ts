import CropPicker, { type ImageOrVideo, type Options } from 'react-native-image-crop-picker';

import type { ImagePicker, PickedFile, PickOptions } from './types';

export * from './types';

function toFile(file: ImageOrVideo): PickedFile {
  return {
    uri: file.path,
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
      if (options.source === 'camera') return [toFile(await CropPicker.openCamera(toOptions(options)))];
      const picked = await CropPicker.openPicker({ ...toOptions(options), multiple: options.multiple });
      return (Array.isArray(picked) ? picked : [picked]).map(toFile);
    } catch (error) {
      if (wasCancelled(error)) return [];
      throw error;
    }
  },
};
