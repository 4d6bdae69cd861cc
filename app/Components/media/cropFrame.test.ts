/*
 * Checks the arithmetic of the crop frame on one picture of 400 by 300: fitting the first frame,
 * moving it and pulling its corners, with and without a fixed ratio. The functions return new
 * frames and leave their arguments alone, so the cases can share the same two objects.
 */
import { expect, test } from 'vitest';

import type { PicturePart } from '../../platform/imagePicker';
import { firstFrame, moveFrame, resizeFrame, type Corner } from './cropFrame';

const picture = { width: 400, height: 300 };
const frame = { x: 100, y: 100, width: 200, height: 100 };

test('the first frame is the largest of its shape, in the middle', () => {
  expect(firstFrame(picture)).toEqual({ x: 0, y: 0, ...picture });
  expect(firstFrame(picture, 1)).toEqual({ x: 50, y: 0, width: 300, height: 300 });
  expect(firstFrame(picture, 2)).toEqual({ x: 0, y: 50, width: 400, height: 200 });
});

test('a frame never leaves the picture', () => {
  expect(moveFrame(frame, { x: 30, y: -30 }, picture)).toMatchObject({ x: 130, y: 70 });
  // The size is kept, so x ends at 400 - 200 = 200 and y at 0.
  expect(moveFrame(frame, { x: 900, y: -900 }, picture)).toMatchObject({ x: 200, y: 0 });
});

// For the nearer edge there is room for 300 to the right and 200 below; ratio 2 allows min(300,
// 200 * 2) = 300, hence a height of 150.
test.each<[string, Corner, [x: number, y: number], number | undefined, PicturePart]>([
  ['freely', [1, 1], [20, 50], undefined, { x: 100, y: 100, width: 220, height: 150 }],
  ['away from the corner across', [-1, -1], [-50, 20], undefined, { x: 50, y: 120, width: 250, height: 80 }],
  ['in its shape', [1, 1], [50, 0], 2, { x: 100, y: 100, width: 250, height: 125 }],
  ['up to the nearer edge', [1, 1], [900, 900], 2, { x: 100, y: 100, width: 300, height: 150 }],
  [
    'down to what a finger can hold',
    [-1, 1],
    [900, -900],
    undefined,
    { x: 252, y: 100, width: 48, height: 48 },
  ],
])('a corner pulls the frame %s', (_, corner, [x, y], ratio, expected) => {
  expect(resizeFrame(frame, corner, { x, y }, picture, ratio)).toEqual(expected);
});
