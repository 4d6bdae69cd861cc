/*
 * Checks how a text is cut into links and plain stretches, both with handles turned on and by
 * default.
 */
import { expect, test } from 'vitest';

import { findLinks } from './findLinks';

const HANDLE = 'zephora://peeps/handle/';

test.each<[string, [string, string][]]>([
  ['see https://a.example/x?y=1, ok?', [['https://a.example/x?y=1', 'https://a.example/x?y=1']]],
  [
    'site.com and //b.com',
    [
      ['site.com', 'http://site.com'],
      ['//b.com', 'https://b.com'],
    ],
  ],
  ['write to bob@site.com.', [['bob@site.com', 'mailto:bob@site.com']]],
  ['open zephora://plans/3 now', [['zephora://plans/3', 'zephora://plans/3']]],
  ['zephora:plans/3', []],
  [' @night_owl!', [['@night_owl', `${HANDLE}night_owl`]]],
  ['(@bob)', [['@bob', `${HANDLE}bob`]]],
  ['@bob.', [['@bob.', `${HANDLE}bob.`]]],
  ['@@night, @a, x@night, @bob🔥', []],
  [`@${'a'.repeat(31)}`, []],
])('in "%s" the links are %j', (text, links) => {
  const stretches = findLinks(text, true);
  expect(stretches.flatMap(stretch => (stretch.url ? [[stretch.text, stretch.url]] : []))).toEqual(links);
  // Joined again, the stretches must give the text back unchanged.
  expect(stretches.map(stretch => stretch.text).join('')).toBe(text);
});

test('handles are plain text unless asked for', () => {
  expect(findLinks('ask @mara')).toEqual([{ text: 'ask @mara' }]);
});
