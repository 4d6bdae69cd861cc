/*
 * Leads from a tap to a chosen and perhaps uploaded picture: permission first, then the signed-in
 * user, the picker and, for photos, the server. Whatever stops it on the way, the caller gets
 * undefined, and failures are told to the user by a function that the caller may replace. The
 * separate error handler serves code that runs a picker itself; it sorts errors by their code or
 * message and picks a fitting alert.
 */
import { Platform } from 'react-native';

import { postPhoto } from '../../api/endpoints/people';
import { showAlert } from '../../foundation/alert';
import { alertError, ownWords } from '../../foundation/errors';
import { log, logError, pp, toError } from '../../foundation/log';
import {
  checkAndRequestPermissions,
  getStoragePermissions,
  openAppSettings,
} from '../../foundation/permissions';
import {
  imagePicker,
  UNREADABLE,
  UNREADABLE_VIDEO,
  type PickedFile,
  type PickOptions,
} from '../../platform/imagePicker';
import type { Photo } from '../../state/records';
import type { Requester } from '../../state/selectors/core';

const hasCode = (error: unknown, code: string) =>
  error instanceof Error && 'code' in error && error.code === code;
const wasCancelled = (error: unknown) => hasCode(error, 'E_PICKER_CANCELLED');

const ANOTHER =
  Platform.OS === 'ios'
    ? 'If it’s still in iCloud, try again with a better connection. Or choose another one.'
    : 'Please choose another one.';

/** What follows when a picker, a camera or a cropper fails. */
export function handleImagePickerError(error: unknown, withAlert = false) {
  // Cancelling is no failure, so it is neither reported nor shown, even when alerts are wanted.
  if (wasCancelled(error)) {
    log('User canceled image picker');
    return;
  }
  logError(error, { notifyBugsnag: true });
  if (!withAlert) return;
  // Becomes 'picture', 'video' or false; false goes on to the more general alerts below.
  const unread = hasCode(error, UNREADABLE) ? 'picture' : hasCode(error, UNREADABLE_VIDEO) && 'video';
  if (unread) {
    showAlert(`This ${unread} can’t be read`, ANOTHER);
    return;
  }
  // The message with which fetch rejects in React Native when it gets no answer.
  if (toError(error).message === 'Network request failed') {
    showAlert('No connection', 'Please choose your photo again in a moment.');
    return;
  }
  showAlert(
    'Something went wrong',
    'Please enable camera and photo permissions in your settings to use this feature.',
    [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Enable in Settings', onPress: () => void openAppSettings() },
    ],
  );
}

export interface PickResult {
  width: number;
  height: number;
  imageResponse: PickedFile;
  /** The server's record of a photo that was uploaded. */
  photo?: Photo;
}

const DEFAULTS: PickOptions = {
  source: 'library',
  mediaType: 'photo',
  crop: { freeStyle: true },
  maxWidth: 1000,
  maxHeight: 1000,
};

/** Lets the user choose a photo or video from the library. A photo is uploaded at once, unless told otherwise. */
export async function openImagePicker(
  changes: Partial<PickOptions>,
  requester: Requester | null | undefined,
  shouldUpload = true,
  tellFailure: (error: unknown, text: string) => void = alertError,
): Promise<PickResult | undefined> {
  // The merge is shallow: a crop that is passed replaces the default one as a whole, and a key
  // passed as undefined removes its default.
  const options = { ...DEFAULTS, ...changes };
  try {
    const isAllowed = await checkAndRequestPermissions(getStoragePermissions());
    // The permission has been asked for by now, even if nobody is signed in.
    if (!isAllowed || !requester) {
      log(
        `Permissions must be accepted and a user signed in to pick an image: permissions=${isAllowed ? 'yes' : 'no'}, user=${requester?.vxPk ?? null}`,
        true,
      );
      return undefined;
    }
    log(`Opening picker with options: ${pp(options)}`);
    // A cancelled choice may come as null or as an error with the cancel code; both end in
    // undefined without an alert.
    const file = await imagePicker.pick(options);
    if (!file) return undefined;
    log(`Got image from picker: ${pp(file)}`);
    const result = { width: file.width, height: file.height, imageResponse: file };
    // With any other mediaType the file might be a video, which postPhoto is not meant for, so the
    // caller gets the file alone.
    if (options.mediaType !== 'photo' || !shouldUpload) return result;
    // If this fails, the picked file is lost to the caller too, since the catch below returns
    // undefined.
    const photo = await postPhoto(requester, { imageUrl: file.uri });
    log(`Uploaded photo: ${pp(photo)}`);
    return { ...result, photo };
  } catch (error) {
    if (!wasCancelled(error))
      tellFailure(
        error,
        `Something went wrong selecting that image, try again in a bit, or if that doesn't work, with a different image!\n\n${ownWords(toError(error))}`,
      );
    return undefined;
  }
}
