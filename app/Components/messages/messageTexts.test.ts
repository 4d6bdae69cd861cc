/*
 * Checks how a link's address is cut from the end of a message, and how the line above special
 * messages reads with and without a first name.
 */
import { expect, test } from 'vitest';

import { annoTypeToTopText, textAboveCard } from './messageTexts';

const url = 'https://zephora.example/links/Moon';

test.each([
  ['an address at the end goes', `Come along ${url}`, 'Come along'],
  ['in other letters too', `Come along ${url.toUpperCase()}  `, 'Come along'],
  ['an address alone leaves nothing', url, ''],
  ['one in the middle stays', `${url} is the place`, `${url} is the place`],
])('below a card that stands for it, %s', (_, text, shown) => {
  expect(textAboveCard(text, { url })).toBe(shown);
  // Without a link the text comes back untouched, even the trailing spaces that the upper-case row
  // loses above.
  expect(textAboveCard(text, null)).toBe(text);
});

test.each([
  ['HUDDLE_INTRO', "Theo's initiation", 'initiation'],
  ['PULSE', "Theo's Pulse", 'Pulse'],
  ['PULSE_RESPONSE', 'Response to Pulse', 'Response to Pulse'],
  ['SUPERCRUSH', 'Sent a Super Hey', 'Sent a Super Hey'],
  ['', '', ''],
])('the line above a message of type "%s"', (type, withName, withoutName) => {
  expect(annoTypeToTopText(type, 'Theo')).toBe(withName);
  expect(annoTypeToTopText(type)).toBe(withoutName);
});
