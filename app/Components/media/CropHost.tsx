import { useEffect, useState, type ReactElement } from 'react';

import type { PicturePart } from '../../platform/imagePicker';
import { provideCropper } from '../../platform/imagePicker/cropper';
import { otherPages } from '../../platform/otherPages';

let hasFailed = false;

/** The host stands beside all screens: code that doesn't load fails the picking, and nothing else. */
const loadDialog = () =>
  import('./CropDialog').catch((cause: unknown) => {
    // Some browsers never ask again for a script that they could not fetch, until the page is loaded anew.
    if (hasFailed) otherPages.startOverOnline();
    hasFailed = true;
    throw new TypeError('Network request failed', { cause });
  });

/** Lets people crop the photos that they pick in a browser. */
export function CropHost() {
  const [dialog, setDialog] = useState<ReactElement | null>(null);
  useEffect(
    () =>
      provideCropper(async (file, shape, cut) => {
        const { CropDialog } = await loadDialog();
        const choice = new Promise<PicturePart | null>(resolve =>
          setDialog(<CropDialog file={file} shape={shape} onDone={resolve} />),
        );
        try {
          const part = await choice;
          // On a slow phone that takes seconds, in which the dialog shows that it is at work.
          return part && (await cut(part));
        } finally {
          setDialog(null);
        }
      }),
    [],
  );
  return dialog;
}
