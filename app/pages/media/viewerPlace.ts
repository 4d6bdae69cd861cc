import type { Point, Size } from '../../foundation/geometry';

interface Thumbnail extends Point {
  width: number;
}

/** Where the shown photo or video lies in the window once it is open. */
interface Rest extends Point, Size {}

/** Moves and scales the media, seen from its upper left corner, so that it covers the thumbnail or lies open. */
export function placeMedia(opening: number, rest: Rest, thumbnail?: Thumbnail) {
  'worklet';
  // Without a thumbnail it comes in from above, half beside the screen.
  const start = thumbnail ?? { x: rest.x - rest.width / 2, y: 0, width: rest.width };
  const closed = 1 - opening;
  return {
    x: (start.x - rest.x) * closed,
    y: (start.y - rest.y) * closed,
    scale: opening + (start.width / rest.width) * closed,
  };
}

/** A slow drag closes as well as a short quick one. */
export function closesViewer(distance: number, velocity: number) {
  'worklet';
  return distance + 0.3 * velocity > 140;
}
