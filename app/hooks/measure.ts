import type { RefObject } from 'react';
import type { View } from 'react-native';

import type { Frame } from '../foundation/geometry';

/** Where a view stands in the window; nothing while the reference holds no view. */
export async function measureInWindow(source: RefObject<View | null>): Promise<Frame | undefined> {
  const view = source.current;
  if (!view?.measureInWindow) return undefined;
  return new Promise(resolve =>
    view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })),
  );
}
