import { useEffect, useState } from 'react';

import { provideCropper } from '../../platform/imagePicker';
import type { CropDialogProps } from './CropDialog';
import { lazyComponent } from '../frame/lazyComponent';

const CropDialog = lazyComponent(() => import('./CropDialog').then(file => file.CropDialog));

/** Lets people crop the photos that they pick in a browser. */
export function CropHost() {
  const [task, setTask] = useState<CropDialogProps | null>(null);
  useEffect(
    () =>
      provideCropper(
        (file, shape) =>
          new Promise(resolve =>
            setTask({
              file,
              shape,
              onDone(part) {
                setTask(null);
                resolve(part);
              },
            }),
          ),
      ),
    [],
  );
  return task && <CropDialog {...task} />;
}
