/*
 * Warns about a file above the size limit, in the log and in an alert, and blocks nothing itself.
 */
import { showAlert } from './alert';
import { BITS_PER_MB, LARGE_FILESIZE_MB } from './limits';
import { log } from './log';

export function maybeAlertLargeFile(sizeBytes: number) {
  const megabytes = sizeBytes / BITS_PER_MB;
  // Exactly 100 MB passes silently; 123,900,000 bytes give 123.9, which the alert shows as 123.
  if (megabytes <= LARGE_FILESIZE_MB) return;
  log(`Large file detected at ${megabytes}MB`, true);
  showAlert(
    "That's a big file!",
    `It's ${Math.floor(megabytes)}MB, anything over ${LARGE_FILESIZE_MB}MB might have trouble uploading, consider compressing or shortening it, or uploading something smaller.`,
  );
}
