import type { Size } from '../foundation/geometry';

/** What the composer holds. */
export interface RichMessage {
  text?: string;
  imageUri?: string;
  movieUri?: string;
  movieType?: string;
  imageDims?: Size;
}

/** Files that a browser has handed out are gone with their page; those of phones stay. */
export const isFileLost = (uri?: string | null) => /^(blob|data):/.test(uri ?? '');
export const withoutLostFile = (message: RichMessage): RichMessage =>
  isFileLost(message.imageUri) ? { text: message.text } : message;
