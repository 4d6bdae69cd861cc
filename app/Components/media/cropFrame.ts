import type { Point, Size } from '../../foundation/geometry';
import type { PicturePart as Frame } from '../../platform/imagePicker';

/** Which way a corner lies from the middle: -1 for left and up, 1 for right and down. */
export type Corner = readonly [x: -1 | 1, y: -1 | 1];
export const CORNERS: Corner[] = [
  [-1, -1],
  [1, -1],
  [-1, 1],
  [1, 1],
];

const SMALLEST = 48;

const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(max, value));

/** As much of the picture's middle as has the asked shape; all of it when any shape will do. */
export function firstFrame(picture: Size, ratio?: number): Frame {
  const width = ratio ? Math.min(picture.width, picture.height * ratio) : picture.width;
  const height = ratio ? width / ratio : picture.height;
  return { x: (picture.width - width) / 2, y: (picture.height - height) / 2, width, height };
}

/** The same part of the picture in another size. */
export const scaleFrame = ({ x, y, width, height }: Frame, scale: number): Frame => ({
  x: x * scale,
  y: y * scale,
  width: width * scale,
  height: height * scale,
});

export const moveFrame = (frame: Frame, by: Point, picture: Size): Frame => ({
  ...frame,
  x: clamp(frame.x + by.x, 0, picture.width - frame.width),
  y: clamp(frame.y + by.y, 0, picture.height - frame.height),
});

/** Pulls one corner; the one across from it stays. */
export function resizeFrame(
  frame: Frame,
  [cornerX, cornerY]: Corner,
  by: Point,
  picture: Size,
  ratio?: number,
) {
  const right = frame.x + frame.width;
  const bottom = frame.y + frame.height;
  const roomX = cornerX > 0 ? picture.width - frame.x : right;
  const roomY = cornerY > 0 ? picture.height - frame.y : bottom;
  const most = { width: ratio ? Math.min(roomX, roomY * ratio) : roomX, height: roomY };
  const width = clamp(frame.width + cornerX * by.x, Math.min(SMALLEST, most.width), most.width);
  const height = ratio
    ? width / ratio
    : clamp(frame.height + cornerY * by.y, Math.min(SMALLEST, most.height), most.height);
  return {
    x: cornerX > 0 ? frame.x : right - width,
    y: cornerY > 0 ? frame.y : bottom - height,
    width,
    height,
  };
}
