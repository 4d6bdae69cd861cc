import type { CameraPhotos } from './types';

/** Browsers keep none. */
export const cameraPhotos: CameraPhotos = { rescue: async () => false, forget() {} };
