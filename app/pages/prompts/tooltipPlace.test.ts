/*
 * Checks where a hint lands around a 50 by 50 target: below or above it, and from the left or the
 * right.
 */
import { expect, test } from 'vitest';

import { placeTooltip } from './tooltipPlace';

const window = { width: 390, height: 844 };

// The last case sits on the limit: 844 - (594 + 50) leaves exactly 200 points, which is not more
// than 200, so the card goes above, with bottom 844 - 594 + 8 = 258.
test.each([
  ['at the top left', { x: 2, y: 40 }, { top: 98, left: 8 }, { left: 25 }],
  ['in the middle', { x: 90, y: 40 }, { top: 98, left: 90 }, { left: 25 }],
  ['at the right', { x: 320, y: 40 }, { top: 98, right: 8 }, { right: 29 }],
  ['with 200 points below it', { x: 90, y: 594 }, { bottom: 258, left: 90 }, { left: 25 }],
])('the hint for something %s', (_, corner, card, arrow) => {
  const frame = { ...corner, width: 50, height: 50 };
  expect(placeTooltip(frame, window)).toMatchObject({ card, arrow, isBelow: 'top' in card });
});
