/*
 * Deals with a failed image pick: a cancelled one is just logged, anything else is reported, and
 * the user gets an alert with a way to the settings if the caller wants one.
 */
import { showAlert } from '../foundation/alert';
import { log, logError } from '../foundation/log';
import { openAppSettings } from '../foundation/permissions';

const wasCancelled = (error: unknown) =>
  error instanceof Error && 'code' in error && error.code === 'E_PICKER_CANCELLED';

/** What follows when a picker, a camera or a cropper fails. */
export function handleImagePickerError(error: unknown, withAlert = false) {
  // Comes first, so that cancelling brings neither a report nor an alert.
  if (wasCancelled(error)) {
    log('User canceled image picker');
    return;
  }
  logError(error, { notifyBugsnag: true });
  if (!withAlert) return;
  showAlert(
    'Something went wrong',
    'Please enable camera and photo permissions in your settings to use this feature.',
    [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Enable in Settings', onPress: () => void openAppSettings() },
    ],
  );
}
