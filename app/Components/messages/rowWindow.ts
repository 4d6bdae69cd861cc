import type { MessageRow } from '../../state/selectors/messages';
import { rowKey } from './rowsContract';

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

export interface DrawnRows extends RowRange {
  rows: readonly MessageRow[];
}

/** The same rows in a list that has changed. Newer ones are drawn too, unless there was room in their place. */
export function followRows({ from, to, rows: before }: DrawnRows, rows: readonly MessageRow[]): RowRange {
  // A short chat has fewer than may be drawn.
  const numBefore = Math.min(to, before.length);
  const oldest = before[numBefore - 1];
  const place = oldest && rows !== before ? rows.findIndex(row => rowKey(row) === rowKey(oldest)) : -1;
  const shift = place < 0 ? 0 : place + 1 - numBefore;
  return { from: Math.max(0, from && from + shift), to: Math.min(to + shift, rows.length) };
}
