/*
 * Checks, on rows named by single letters, which ones findUnmoved still finds in their old order.
 */
import { expect, test } from 'vitest';

import { findUnmoved } from './useKeptPlace';

test.each([
  ['news on top', 'abcd', 'xyabcd', 'abcd'],
  ['a row that rose by itself', 'abcd', 'cabd', 'abd'],
  ['neighbours that rose together', 'abcdef', 'deabcf', 'abcf'],
  ['a row that rose and one that gave way to it', 'abcdef', 'fbcdae', 'bcde'],
  ['rows that left', 'abcd', 'bd', 'bd'],
])('%s', (_, before, now, unmoved) => {
  // The set is filled from the lowest row upwards, so it is turned round before it is compared.
  expect([...findUnmoved(String, [...before], [...now])].toReversed().join('')).toBe(unmoved);
});
