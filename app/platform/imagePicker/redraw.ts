/*
 * Draws the chosen part on a canvas, encodes it and hands it back as a new file behind an object
 * URL.
 */
import type { PickedFile, PicturePart } from './types';

const QUALITY = 0.9;

/** Draws a part of a picture anew, no larger than the given size. */
export async function redraw(
  file: PickedFile,
  part: PicturePart,
  most: { width?: number; height?: number },
): Promise<PickedFile> {
  // The tighter limit wins, and 1 keeps small parts from growing: 4000 × 3000 with a width of at
  // most 1600 gives 0.4.
  const scale = Math.min(1, (most.width ?? Infinity) / part.width, (most.height ?? Infinity) / part.height);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(part.width * scale);
  canvas.height = Math.round(part.height * scale);
  const picture = new Image();
  picture.src = file.uri;
  // Until the picture is decoded, drawImage would have nothing to draw.
  await picture.decode();
  const { x, y, width, height } = part;
  canvas.getContext('2d')?.drawImage(picture, x, y, width, height, 0, 0, canvas.width, canvas.height);
  // Only this one of the two can be seen through.
  const type = file.type === 'image/png' ? 'image/png' : 'image/jpeg';
  // The quality counts for JPEG only; PNG ignores it.
  const content = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, type, QUALITY));
  if (!content) throw new Error('The picture can’t be drawn.');
  return {
    uri: URL.createObjectURL(content),
    type,
    name: file.name.replace(/\.\w+$/, type === 'image/png' ? '.png' : '.jpg'),
    width: canvas.width,
    height: canvas.height,
    sizeBytes: content.size,
  };
}
