import type { ViewCapture } from './types';

export * from './types';

const SCALE = 2;

export const viewCapture: ViewCapture = {
  async toPng(view) {
    const { toPng } = await import('html-to-image');
    return toPng(view as unknown as HTMLElement, { pixelRatio: SCALE, skipFonts: true });
  },
};
