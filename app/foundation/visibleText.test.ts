/*
 * Checks what counts as blank, and how names and titles written from right to left are kept from
 * disturbing the text around them.
 */
import { expect, test } from 'vitest';

import { fromLeft, isBlank, isolated, toPlainLine } from './visibleText';

test.each([
  ['', true],
  [' \n\u00A0\u3000', true],
  ['\u200B\u200D\u2060', true],
  ['\u3164\u2800', true],
  ['\u202E\uFE0F\u0301', true],
  ['.', false],
  ['👩‍🚀', false],
  ['مرحبا', false],
])('%j has nothing to see: %s', (text, expected) => expect(isBlank(text)).toBe(expected));

test('a name leaves what stands beside it alone', () => {
  expect(toPlainLine('Ada\n# Winner\u202E')).toBe('Ada# Winner');
  // A zero-width joiner holds this emoji together: isBlank counts it as invisible, but toPlainLine
  // must keep it.
  expect(toPlainLine('👩‍🚀 Noé')).toBe('👩‍🚀 Noé');
  expect(isolated('Mara')).toBe('Mara');
  expect(isolated('\u200FMara')).toBe('\u200E\u2068Mara\u2069');
  // A closing isolate mark inside the name would end the isolation early, so it has to go before
  // the name is wrapped.
  expect(isolated('\u2069נועה')).toBe('\u200E\u2068נועה\u2069');
});

test('a title that begins with a name from right to left keeps the order of its words', () => {
  expect(fromLeft("נועה's Friends (9)")).toBe("\u200Eנועה's Friends (9)");
  expect(fromLeft('Your Album')).toBe('Your Album');
});
