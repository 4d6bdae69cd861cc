/*
 * Fixes the exact text of query strings and addresses, and which links count as openable.
 */
import { expect, test } from 'vitest';

import { buildUrl, objToUrlParams, validDeeplink } from './urls';

// Keys sort as text, by character code: '10' stands before '9' and 'Zeta' before 'alpha'. An
// undefined value drops its key, while null is written out.
test.each([
  [{ offset: 0, limit: 20, bubble_id: undefined }, 'limit=20&offset=0'],
  [{ q: 'a b&c', none: null }, 'none=null&q=a%20b%26c'],
  [{ __peep_meta: ['one', 'two'] }, '__peep_meta=one%2Ctwo'],
  [{ alpha: 2, Zeta: 1, 9: true, 10: false }, '10=false&9=true&Zeta=1&alpha=2'],
])('%j becomes %s', (params, text) => expect(objToUrlParams(params)).toBe(text));

test('a query is added only when there is one', () => {
  expect(buildUrl('/peeps')).toBe('/peeps');
  expect(buildUrl('/peeps', {})).toBe('/peeps');
  expect(buildUrl('/peeps', { limit: 20 })).toBe('/peeps?limit=20');
  // The new parameter must go before the '#', since what follows it belongs to the fragment and
  // not to the query.
  expect(buildUrl('https://fair.test/?id=5#tickets', { referrer: 'us' })).toBe(
    'https://fair.test/?id=5&referrer=us#tickets',
  );
});

test.each([
  ['zephora://', false],
  ['zephora://plans/7', true],
  ['/plans/7', false],
  [undefined, false],
])('the link %s may be opened: %s', (url, may) => expect(validDeeplink(url)).toBe(may));
