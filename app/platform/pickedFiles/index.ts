import type { PickedFiles } from './types';

export const pickedFiles: PickedFiles = {
  withNewAddresses: text => text,
  // What a browser has handed out is gone with its page.
  isLost: uri => /^(blob|data):/.test(uri),
};
