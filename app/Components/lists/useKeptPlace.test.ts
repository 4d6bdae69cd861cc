import { expect, test } from 'vitest';

import { hasNotRisen } from './useKeptPlace';

test.each([
  ['news on top', 'abcd', 'xyabcd', 'abcd'],
  ['a row that rose by itself', 'abcd', 'cabd', 'abd'],
  ['two neighbours that rose together', 'abcd', 'bcad', 'ad'],
  ['rows that left', 'abcd', 'bd', 'bd'],
])('%s', (_, before, now, inPlace) => {
  const rows = [...now];
  const kept = rows.filter((row, i) => before.includes(row) && hasNotRisen(String, [...before], rows, i));
  expect(kept.join('')).toBe(inPlace);
});
