import type { Cropper } from './types';

let cropper: Cropper = ({ width, height }, _, cut) => cut({ x: 0, y: 0, width, height });

/** Browsers pick but don't crop, so the app lends their picker a crop step of its own. The phones' crops by itself. */
export function provideCropper(crop: Cropper) {
  cropper = crop;
}

export const cropPicture: Cropper = (...picture) => cropper(...picture);
