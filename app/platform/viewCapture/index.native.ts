import { captureRef } from 'react-native-view-shot';

import type { ViewCapture } from './types';

export * from './types';

export const viewCapture: ViewCapture = {
  toPng: view =>
    // A view outside of the screen is only drawn for those who ask its layer.
    captureRef(view, { format: 'png', quality: 1, result: 'data-uri', useRenderInContext: true }),
};
