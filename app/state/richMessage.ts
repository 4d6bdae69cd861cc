import type { Size } from '../foundation/geometry';
import { pickedFiles } from '../platform/pickedFiles';

/** What the composer holds. */
export interface RichMessage {
  text?: string;
  imageUri?: string;
  movieUri?: string;
  movieType?: string;
  imageDims?: Size;
}

type Files = { imageUri?: string | null; movieUri?: string | null };

/** Whether a photo or video, or the picture of a video, did not outlive the app. */
export const hasLostFile = ({ imageUri, movieUri }: Files) =>
  [imageUri, movieUri].some(uri => !!uri && pickedFiles.isLost(uri));
export const withoutLostFile = (message: RichMessage): RichMessage =>
  hasLostFile(message) ? { text: message.text } : message;
