/*
 * Checks that `fitForReport` cuts queries and fragments from the addresses in an error, while its
 * name and the surrounding text stay.
 */
import { expect, test } from 'vitest';

import { fitForReport } from './addresses';

test('a report says which address failed, not what it was asked', () => {
  const error = new TypeError(
    'GET https://zephora.test/api/places?near=52.5,13.4 failed, opened by zephora://events?search_text=jazz#top "x"',
  );
  expect(fitForReport(error)).toMatchObject({
    name: 'TypeError',
    message: 'GET https://zephora.test/api/places failed, opened by zephora://events "x"',
  });
  // V8 repeats the message at the head of the stack, so shortening the message alone would still
  // give the search away.
  expect(fitForReport(error).stack).not.toMatch(/jazz|52\.5/);
});
