import type { Point, Size } from '../../foundation/geometry';

/** A part of the window. */
interface Place extends Point, Size {}

/**
 * Moves and scales the media, seen from its upper left corner, so that it covers the thumbnail or lies open. Where the
 * thumbnail has another shape, the middle of the media shows in a frame as wide and high as told here.
 */
export function placeMedia(opening: number, rest: Place, thumbnail?: Place) {
  'worklet';
  // Without a thumbnail it comes in from above, half beside the screen.
  const start = thumbnail ?? { ...rest, x: rest.x - rest.width / 2, y: 0 };
  const covering = Math.max(start.width / rest.width, start.height / rest.height);
  const closed = 1 - opening;
  return {
    x: (start.x - rest.x) * closed,
    y: (start.y - rest.y) * closed,
    scale: opening + covering * closed,
    width: rest.width * opening + (start.width / covering) * closed,
    height: rest.height * opening + (start.height / covering) * closed,
  };
}

/** A slow drag closes as well as a short quick one. */
export function closesViewer(distance: number, velocity: number) {
  'worklet';
  return distance + 0.3 * velocity > 140;
}
