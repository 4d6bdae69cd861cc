/*
 * Checks which links openOutside hands to the system: those that may not leave give false without
 * a call of openURL.
 */
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';

import { openOutside } from './outsideLinks';

test.each([
  ['https://example.com', true],
  [' MAILTO:ada@example.com', true],
  ['zephora://plans/7', true],
  ['javascript:alert(1)', false],
  ['file:///etc/passwd', false],
  ['intent://scan/#Intent;end', false],
  ['example.com', false],
])('%s may leave the app: %s', async (url, may) => {
  const open = vi.spyOn(Linking, 'openURL').mockResolvedValue(true);
  // Spying again on the same method keeps the earlier calls, so the count starts over for each
  // row.
  open.mockClear();
  expect(await openOutside(url)).toBe(may);
  expect(open).toHaveBeenCalledTimes(may ? 1 : 0);
});
