import type { ViewCapture } from './types';

export * from './types';

const SCALE = 2;

export const viewCapture: ViewCapture = {
  async toPng(view) {
    const { toPng } = await import('html-to-image');
    // Where the view lies on the page, such as out of sight, is no matter of the picture.
    const style = { position: 'relative', inset: '0' };
    return toPng(view as unknown as HTMLElement, { pixelRatio: SCALE, skipFonts: true, style });
  },
};
