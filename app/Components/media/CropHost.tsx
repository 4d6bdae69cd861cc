import { useEffect, useState, type ReactElement } from 'react';

import { provideCropper } from '../../platform/imagePicker/cropper';

/** The host stands beside all screens: code that doesn't load fails the picking, and nothing else. */
const loadDialog = () =>
  import('./CropDialog').catch((cause: unknown) => {
    throw new TypeError('Network request failed', { cause });
  });

/** Lets people crop the photos that they pick in a browser. */
export function CropHost() {
  const [dialog, setDialog] = useState<ReactElement | null>(null);
  useEffect(
    () =>
      provideCropper(async (file, shape) => {
        const { CropDialog } = await loadDialog();
        return new Promise(resolve =>
          setDialog(
            <CropDialog
              file={file}
              shape={shape}
              onDone={part => {
                setDialog(null);
                resolve(part);
              }}
            />,
          ),
        );
      }),
    [],
  );
  return dialog;
}
