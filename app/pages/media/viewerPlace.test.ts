import { expect, test } from 'vitest';

import { closesViewer, placeMedia } from './viewerPlace';

const rest = { x: 0, y: 56, width: 400, height: 300 };

test('media covers its thumbnail at first, and its own place in the end', () => {
  const thumbnail = { x: 40, y: 500, width: 100 };
  const { x, y, scale } = placeMedia(0, rest, thumbnail);
  expect([rest.x + x, rest.y + y, rest.width * scale]).toEqual([40, 500, 100]);
  expect(placeMedia(1, rest, thumbnail)).toEqual({ x: 0, y: 0, scale: 1 });
  expect(placeMedia(0, rest)).toEqual({ x: -200, y: -56, scale: 1 });
});

test.each([
  ['a long slow drag', 150, 0, true],
  ['a short quick one', 100, 200, true],
  ['one that turns back', 100, -100, false],
])('%s: %d points at %d a second', (_, distance, velocity, closes) => {
  expect(closesViewer(distance, velocity)).toBe(closes);
});
