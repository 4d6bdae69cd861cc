/*
 * Covers the text helpers of ./wording together with the neighbouring modules for handles,
 * geometry, colours, base64 pictures and large files. Nearly everything here is a table of inputs
 * and exact results. The last test differs: it reads the dialog that is open at the moment, so its
 * steps depend on their order.
 */
import { afterEach, expect, test } from 'vitest';

import { dialogs } from './alert';
import { setClock } from './clock';
import { hexToRGB } from './colors';
import { constrainImageSizeStyle, getPairings, ptInCircle, rectDistance } from './geometry';
import { handleAtSelectionIndex, insertHandle } from './handles';
import { maybeAlertLargeFile } from './largeFiles';
import {
  camelCasedObj,
  countString,
  formatNumber,
  intStrToBool,
  nounString,
  parseB64,
  sentence,
  smartTruncate,
  snakeCasedObj,
} from './wording';

afterEach(() => setClock());

test('words agree with their number', () => {
  expect([0, 1, 2].map(count => nounString('friend', count))).toEqual(['friends', 'friend', 'friends']);
  expect(nounString('repl', 1, 'ies', 'y')).toBe('reply');
  expect([0, undefined, 1, 3].map(count => countString(count, 'upvote'))).toEqual([
    'upvotes',
    'upvotes',
    '1 upvote',
    '3 upvotes',
  ]);
});

// The emoji takes two UTF-16 units, at positions 99 and 100, so a cut after 100 units would keep
// its first half. That half is dropped as well, which leaves 99 letters before the dots. The flag
// also turns true when only trimming or a line break changed the text.
test.each([
  ['x'.repeat(100), 'x'.repeat(100), false],
  ['x'.repeat(120), `${'x'.repeat(100)}... `, true],
  [`${'x'.repeat(99)}🥳!`, `${'x'.repeat(99)}... `, true],
  [' hi \n', 'hi', true],
  ['a\nb', 'a  b', true],
])('%j is shortened to %j', (text, short, isChanged) => {
  expect(smartTruncate(text)).toEqual([short, isChanged]);
});

// parseInt skips leading spaces and stops at the first character that is no digit, so '2x' counts
// as 2. 'yes' gives NaN, which is false like 0.
test.each([
  ['1', true],
  [' 1', true],
  ['2x', true],
  ['0', false],
  ['yes', false],
  ['', false],
  [undefined, false],
])('the setting %j means %s', (text, isOn) => expect(intStrToBool(text)).toBe(isOn));

test.each([
  [2005, '2,005'],
  [9999, '9,999'],
  [10_000, '10k'],
  [15_400, '15k'],
  [1_234_567, '1.2m'],
])('%i is written %s', (n, text) => expect(formatNumber(n)).toBe(text));

test('only keys change their case', () => {
  expect(camelCasedObj({ date_start: { a_b: 1 } })).toEqual({ dateStart: { a_b: 1 } });
  expect(snakeCasedObj({ joinReqType: 'NONE' })).toEqual({ join_req_type: 'NONE' });
});

test.each([
  ['hi @ada', 7, 'ada'],
  ['hi @ada!', 6, 'ad'],
  ['hi @Zoë', 7, 'Zoë'],
  ['hi @', 4, ''],
  ['hi @ada ', 8, ''],
  ['@ada', 0, ''],
])('in %j at %i the handle is %j', (text, cursor, handle) => {
  expect(handleAtSelectionIndex(text, cursor)).toBe(handle);
});

test.each([
  ['Ask @ma|ra. Now', 'Ask @mara |. Now'],
  ['Ask @no|or. Now', 'Ask @mara |. Now'],
  ['@ma|I think so', '@mara |I think so'],
  ['@mara.|', '@mara |'],
  ['@Zoë| and I', '@mara | and I'],
])('choosing "mara" in %j leaves %j', (typed, left) => {
  // The bar's index is also the cursor's place in the text without the bar, because nothing before
  // it is removed.
  const cursor = typed.indexOf('|');
  const written = insertHandle(typed.replace('|', ''), cursor, 'mara', word =>
    ['mara', 'noor'].includes(word),
  );
  expect(`${written.text.slice(0, written.cursor)}|${written.text.slice(written.cursor)}`).toBe(left);
});

test('a sentence waits for the names in it', () => {
  expect(sentence`${'Mara'} at ${'Lanternfall'}`).toBe('Mara at Lanternfall');
  // An empty name counts as unknown just like undefined, and then the whole sentence is empty, not
  // merely the gap.
  expect([undefined, ''].map(name => sentence`${'Mara'} at ${name}`)).toEqual(['', '']);
});

test('pictures, colours and places', () => {
  expect(parseB64('data:image/png;base64,a\r\nb')).toBe('data:image/png;base64,ab');
  expect(parseB64('ab')).toBe('data:image/png;base64,ab');
  expect(hexToRGB('#17BEBB', 0.5)).toBe('rgba(23, 190, 187, 0.5)');
  // Without a '#' a seventh digit makes the colour invalid; it isn't cut off.
  expect(hexToRGB('17BEBB7')).toBeNull();
  expect(constrainImageSizeStyle({ width: 10, height: 5 }, { width: 100, height: 100 })).toEqual({
    width: 100,
    height: 50,
  });
  expect(getPairings(['a', 'b', 'c'])).toEqual([
    ['a', 'b'],
    ['a', 'c'],
    ['b', 'c'],
  ]);
  // The point is exactly 5 away from the centre, and the rim doesn't belong to the circle.
  expect(ptInCircle({ x: 3, y: 4 }, { x: 0, y: 0 }, 5)).toBe(false);
  expect(rectDistance({ min: { x: 0, y: 0 }, max: { x: 10, y: 10 } }, { x: 13, y: 14 })).toBe(5);
});

test('people are warned about files over 100 MB', () => {
  // Exactly 100 MB must stay silent, and this has to be checked before the larger file opens a
  // dialog. The 150.5 MB of that file are written as 150, rounded down.
  maybeAlertLargeFile(100_000_000);
  expect(dialogs.current()).toBeUndefined();
  maybeAlertLargeFile(150_500_000);
  expect(dialogs.current()?.text).toMatch(/^It's 150MB, anything over 100MB might/);
});
