/*
 * Shows an alert whose buttons do the sharing, and answers with a promise: true once the chosen
 * work is done, false on cancel, dismissal or failure.
 */
import { showAlert, type AlertButton } from '../foundation/alert';
import { saveFile } from '../foundation/downloads';
import { logError } from '../foundation/log';
import { clipboard } from '../platform/clipboard';
import type { ShareRequest } from '../platform/share';

/** A share sheet in its plainest form: the text can be copied, the picture kept. */
export const openShareDialog = ({ title = 'Share', message, url, dialogTitle = title }: ShareRequest) =>
  new Promise<boolean>(resolve => {
    // A failed copy or download is logged and resolves to false, so the promise never rejects
    // because of it. Only the first resolve counts, so a dismissal reported after a press changes
    // nothing.
    const choice = (text: string, work: () => Promise<void>): AlertButton => ({
      text,
      onPress: () =>
        work().then(
          () => resolve(true),
          (error: unknown) => {
            logError(error);
            resolve(false);
          },
        ),
    });
    const choices = [
      ...(url ? [choice('Save picture', () => saveFile(url))] : []),
      ...(message ? [choice('Copy', () => clipboard.setText(message))] : []),
    ];
    const cancel: AlertButton = { text: 'Cancel', style: 'cancel', onPress: () => resolve(false) };
    showAlert(dialogTitle, message, [cancel, ...choices], { onDismiss: () => resolve(false) });
  });
