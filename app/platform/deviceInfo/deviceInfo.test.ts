/*
 * Checks `regionCode`: a tag's own region, the likely one for a bare language, and US for
 * malformed names.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { deviceInfo } from '.';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['de-CH', 'CH'],
  ['pt', 'BR'],
  ['c', 'US'],
  ['en-US@posix', 'US'],
])('a browser that speaks %s is at home in %s', (language, region) => {
  vi.stubGlobal('navigator', { language });
  expect(deviceInfo.regionCode()).toBe(region);
});
