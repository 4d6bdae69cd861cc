import { File } from 'expo-file-system';
import { Platform } from 'react-native';
import CropPicker, { type ImageOrVideo, type Options } from 'react-native-image-crop-picker';

import { stayAwake } from '../backgroundTask';
import { cameraPhotos } from '../cameraPhotos';
import type { ImagePicker, PickedFile, PickOptions } from './types';

export * from './types';

const PHOTO_ALBUMS: Options['smartAlbums'] = ['Regular', 'UserLibrary', 'RecentlyAdded', 'Favorites'];
const ALL_ALBUMS: Options['smartAlbums'] = ['Regular', 'UserLibrary', 'RecentlyAdded', 'Videos', 'Favorites'];

/** iPhones name a photo by its bare path, which only some libraries take for an address. */
const toAddress = (path: string) => (path.startsWith('/') ? `file://${path}` : path);

/**
 * An iPhone's picker copies an animated picture so that it stands still, and says where the moving one is. Nobody may be
 * able to read that later.
 */
async function addressOf({ path, sourceURL }: ImageOrVideo) {
  const address = toAddress(path);
  if (!sourceURL || !/\.gif$/i.test(sourceURL)) return address;
  try {
    const moving = new File(address.replace(/\w+$/, 'gif'));
    await new File(sourceURL).copy(moving);
    return moving.uri;
  } catch {
    return address;
  }
}

async function toFile(file: ImageOrVideo, isNew: boolean): Promise<PickedFile> {
  return {
    uri: isNew ? toAddress(file.path) : await addressOf(file),
    type: file.mime,
    name: file.filename ?? file.path.split('/').pop() ?? 'file',
    width: file.width,
    height: file.height,
    sizeBytes: file.size,
    durationMs: 'duration' in file && file.duration !== null ? file.duration : undefined,
  };
}

/** An iPhone makes a part small unless it is told a size. Android would squeeze a freely chosen one into it. */
function toCropping({ crop, maxWidth, maxHeight }: PickOptions) {
  if (!crop) return {};
  const size = { width: crop.width ?? maxWidth, height: crop.height ?? maxHeight };
  const isFree = !!crop.freeStyle;
  return {
    cropping: true,
    freeStyleCropEnabled: isFree,
    ...(isFree && Platform.OS === 'android' ? {} : size),
  };
}

/** From this Android on, no app learns without asking where a photo was taken. */
const ANDROID_11_API_LEVEL = 30;

/**
 * Android draws each picture anew that has a quality, and an animated one would stand still. Those that could tell where
 * they were taken, as the camera's do, are always drawn anew.
 */
const staysAsItIs = ({ source, crop, maxWidth, maxHeight }: PickOptions) =>
  Platform.OS === 'android' &&
  Platform.Version >= ANDROID_11_API_LEVEL &&
  source === 'library' &&
  !crop &&
  !maxWidth &&
  !maxHeight;

const toOptions = (options: PickOptions): Options => ({
  mediaType: options.mediaType === 'mixed' ? 'any' : options.mediaType,
  compressImageMaxWidth: options.crop?.width ?? options.maxWidth,
  compressImageMaxHeight: options.crop?.height ?? options.maxHeight,
  compressImageQuality: staysAsItIs(options) ? undefined : 0.9,
  compressVideoPreset: 'HighestQuality',
  smartAlbums: options.mediaType === 'photo' ? PHOTO_ALBUMS : ALL_ALBUMS,
  ...toCropping(options),
});

const wasCancelled = (error: unknown) =>
  error instanceof Error && 'code' in error && error.code === 'E_PICKER_CANCELLED';

export const imagePicker: ImagePicker = {
  hasCamera: () => true,
  async pick(options) {
    try {
      // Of a photo just taken an iPhone names the source of an earlier one.
      if (options.source === 'camera')
        return await toFile(
          await CropPicker.openCamera(toOptions(options)).finally(cameraPhotos.forget),
          true,
        );
      // A long video is written anew, or comes from the phone's cloud first.
      return await toFile(await stayAwake(CropPicker.openPicker(toOptions(options))), !!options.crop);
    } catch (error) {
      if (wasCancelled(error)) return null;
      throw error;
    }
  },
};
