// @vitest-environment jsdom
import { expect, test } from 'vitest';

import { genParamList, wayMade } from './refreshFlight';

const PULL_LENGTH = 100;
const WIDTH = 390;

test('every piece starts out of sight and is home when the pull is long enough', () => {
  for (let run = 0; run < 200; run++) {
    const isLast = run % 4 === 3;
    const flight = genParamList(PULL_LENGTH, isLast, WIDTH);
    expect(Math.abs(flight.startX)).toBeGreaterThanOrEqual((WIDTH + 44) / 2);
    expect(flight.startY).toBeLessThanOrEqual(0);
    expect(wayMade(0, flight)).toBe(0);
    expect(wayMade(1, flight)).toBe(1);
    // The last piece completes the logo at the very end of the pull.
    if (isLast) expect(wayMade(0.99, flight)).toBeCloseTo(0.99);
  }
});
