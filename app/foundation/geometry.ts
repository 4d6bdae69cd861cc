/**
 * Pairs up list items and measures points, rectangles and sizes, with pure functions over plain
 * records. Each pair comes once, in list order: [1, 2, 3] gives [1, 2], [1, 3] and [2, 3].
 */
export const getPairings = <T>(list: readonly T[]): [T, T][] =>
  list.flatMap((first, index) => list.slice(index + 1).map((second): [T, T] => [first, second]));

export interface Point {
  x: number;
  y: number;
}

/**
 * A point exactly on the edge is outside.
 */
export const ptInCircle = (point: Point, center: Point, radius: number) =>
  Math.hypot(point.x - center.x, point.y - center.y) < radius;

/**
 * Inside, both terms are 0. From a box of 0 to 10, the point (13, 14) is 5 away.
 */
export function rectDistance({ min, max }: { min: Point; max: Point }, point: Point): number {
  return Math.hypot(
    Math.max(min.x - point.x, 0, point.x - max.x),
    Math.max(min.y - point.y, 0, point.y - max.y),
  );
}

export interface Size {
  width: number;
  height: number;
}

/** A rectangle in window coordinates. */
export interface Frame extends Point, Size {
  borderRadius?: number;
}

/** The largest size of the same shape that fits the box. */
export function constrainImageSizeStyle(size: Size, box: Size): Size {
  const ratio = size.width / size.height;
  const width = Math.min(box.height * ratio, box.width);
  return { width, height: width / ratio };
}
