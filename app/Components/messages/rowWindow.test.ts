/*
 * Checks the arithmetic that decides which rows are drawn, with plain numbers and no list on
 * screen.
 */
import { expect, test } from 'vitest';

import type { MessageRow } from '../../state/selectors/messages';
import { fitRange, followRows, rowsBetween } from './rowWindow';

const HEIGHTS = Array.from({ length: 100 }, () => 10);

test.each([
  ['the start', 0, 30, { from: 0, to: 3 }],
  ['rows that are cut on both sides', 15, 45, { from: 1, to: 5 }],
  ['the end', 980, 2000, { from: 98, to: 100 }],
  ['what lies before the start', -50, 20, { from: 0, to: 2 }],
])('%s', (_, start, end, range) => {
  expect(rowsBetween(HEIGHTS, start, end)).toEqual(range);
});

test('what is drawn stays while half a screen of it is left on both sides, and is not much too long', () => {
  const drawn = fitRange({ from: 0, to: 0 }, HEIGHTS, 400, 500);
  expect(drawn).toEqual({ from: 30, to: 60 });
  // 440 to 540 needs rows 39 to 59, which 30 to 60 still covers. The same object must come back,
  // as the list sets its state only when it differs.
  expect(fitRange(drawn, HEIGHTS, 440, 540)).toBe(drawn);
  expect(fitRange(drawn, HEIGHTS, 460, 560)).toEqual({ from: 36, to: 66 });
  expect(fitRange({ from: 0, to: 100 }, HEIGHTS, 400, 500)).toEqual({ from: 30, to: 60 });
});

test('the oldest row that is drawn stays so, however many come in below it', () => {
  const rows = Array.from({ length: 60 }, (_, index) => ({ pk: 60 - index }) as MessageRow);
  // The list may draw more than the chat has.
  const short = { from: 0, to: 30, rows: rows.slice(40) };
  expect(followRows(short, rows)).toEqual({ from: 0, to: 60 });
  const readBack = { from: 10, to: 15, rows: rows.slice(40) };
  // The oldest drawn row moves from index 14 to 54, so both ends shift by 40. A range that starts
  // at 0 keeps that start instead.
  expect(followRows(readBack, rows)).toEqual({ from: 50, to: 55 });
});
