/*
 * Checks that credentials vanish from records and are masked in addresses, while ordinary fields
 * stay readable.
 */
import { expect, test } from 'vitest';

import { maskUrl, withoutCredentials } from './redact';

// `countryCode` stays although it ends in "code": that ending counts only alone or after words
// such as "auth" or "verification".
test('credentials are left out of records at any depth', () => {
  expect(
    withoutCredentials({
      givenName: 'Ada',
      idToken: 'a',
      fbToken: 'b',
      user: { uid: '7', refresh_token: 'c', serverAuthCode: 'd', countryCode: 'US' },
      list: [{ verificationId: 'e', state: 'sent' }],
    }),
  ).toEqual({ givenName: 'Ada', user: { uid: '7', countryCode: 'US' }, list: [{ state: 'sent' }] });
});

// Parameters after # are masked like those after ?. Bounds are hidden as a position, not as a
// credential.
test.each([
  ['zephora://instagram?code=abc&state=1', 'zephora://instagram?code=***&state=1'],
  ['https://a.example/#access_token=x&type=y', 'https://a.example/#access_token=***&type=y'],
  ['https://a.example/plans?bounds=%7B%22ne%22%7D&limit=30', 'https://a.example/plans?bounds=***&limit=30'],
  ['zephora://peeps/7?referrer=Cell', 'zephora://peeps/7?referrer=Cell'],
])('%s is logged as %s', (url, masked) => expect(maskUrl(url)).toBe(masked));
