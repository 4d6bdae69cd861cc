/*
 * Checks the two calculations behind the media viewer: where the media lies at either end of
 * opening, and which drags close it.
 */
import { expect, test } from 'vitest';

import { closesViewer, placeMedia } from './viewerPlace';

const rest = { x: 0, y: 56, width: 400, height: 300 };

test('media covers its thumbnail at first, whatever its shape, and its own place in the end', () => {
  for (const [width, height] of [
    [100, 75],
    [100, 100],
    [200, 50],
  ]) {
    const thumbnail = { x: 40, y: 500, width, height };
    // A 200 by 50 thumbnail gives scale max(0.5, 0.167) = 0.5 and a frame of 400 by 100, which is
    // drawn as 200 by 50.
    const { x, y, scale, ...frame } = placeMedia(0, rest, thumbnail);
    expect([rest.x + x, rest.y + y]).toEqual([40, 500]);
    expect([frame.width * scale, frame.height * scale]).toEqual([width, height]);
    expect(frame.width <= rest.width && frame.height <= rest.height).toBe(true);
    expect(placeMedia(1, rest, thumbnail)).toEqual({ x: 0, y: 0, scale: 1, width: 400, height: 300 });
  }
  expect(placeMedia(0, rest)).toEqual({ x: -200, y: -56, scale: 1, width: 400, height: 300 });
});

// The sums compared with 140 are 150, 100 + 60 = 160 and 100 - 30 = 70.
test.each([
  ['a long slow drag', 150, 0, true],
  ['a short quick one', 100, 200, true],
  ['one that turns back', 100, -100, false],
])('%s: %d points at %d a second', (_, distance, velocity, closes) => {
  expect(closesViewer(distance, velocity)).toBe(closes);
});
