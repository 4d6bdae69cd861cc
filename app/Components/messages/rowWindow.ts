/** Rows by their places in the list, the last one not included. */
export interface RowRange {
  from: number;
  to: number;
}

/** The rows that stand between two distances from the list's start. */
export function rowsBetween(heights: readonly number[], start: number, end: number): RowRange {
  let [from, to, edge] = [0, 0, 0];
  for (const height of heights) {
    if (edge >= end) break;
    edge += height;
    to++;
    if (edge <= start) from = to;
  }
  return { from, to };
}

const isWithin = (inner: RowRange, outer: RowRange) => outer.from <= inner.from && inner.to <= outer.to;

/**
 * The rows to draw while a list shows what lies between `start` and `end`: those in sight and a screen on both sides.
 * What is drawn stays as long as half of that is left, so that few movements cost anything.
 */
export function fitRange(drawn: RowRange, heights: readonly number[], start: number, end: number): RowRange {
  const screen = end - start;
  const needed = rowsBetween(heights, start - screen / 2, end + screen / 2);
  const most = rowsBetween(heights, start - 2 * screen, end + 2 * screen);
  if (isWithin(needed, drawn) && isWithin(drawn, most)) return drawn;
  return rowsBetween(heights, start - screen, end + screen);
}
