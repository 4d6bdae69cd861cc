/*
 * Pins down the short texts that stand for a record: the kind of a conversation, whether a place
 * counts as a venue, a festival's days and the referrer of a person's page.
 */
import { expect, test } from 'vitest';

import { convoTypeRepr, getReferrer, isEstablishment, toBubbleDateStr } from './entityTexts';

test('kinds of conversations', () => {
  expect(convoTypeRepr({ _model_type: 'Match' })).toBe('Match');
  expect(convoTypeRepr({ _model_type: 'Huddle' })).toBe('Group Chat');
  expect(convoTypeRepr({ _model_type: 'Gathering' })).toBe('Gathering');
  expect(convoTypeRepr({ _model_type: 'Gathering', is_crew: true })).toBe('Crew');
  // No type at all falls to the default branch, so a half-loaded record still gets a word.
  expect(convoTypeRepr({})).toBe('Convo');
});

test.each<[string[] | undefined, boolean]>([
  [undefined, true],
  [[], true],
  [['bar', 'establishment'], true],
  [['locality'], false],
])('a place of the types %j is a venue: %s', (place_types, expected) => {
  expect(isEstablishment({ place_types })).toBe(expected);
});

// The start, 20:00 UTC on Dec 30, is noon that day in Los Angeles but 05:00 on Dec 31 in Tokyo.
test('a festival has the days of the place where it is, wherever one reads about it', () => {
  const dates = { date_start: '2027-12-30T20:00:00Z', date_end: '2028-01-02T07:00:00Z' };
  const inLosAngeles = { ...dates, timezone: 'America/Los_Angeles' };
  expect(toBubbleDateStr(inLosAngeles, Date.parse('2027-12-01'))).toBe('Dec 30, 2027 - Jan 1, 2028');
  expect(toBubbleDateStr({ ...dates, timezone: 'Asia/Tokyo' }, 0)).toBe('Dec 31, 2027 - Jan 2, 2028');
});

test('what a missing record or field leaves', () => {
  expect(toBubbleDateStr({ date_start: '2026-08-01' }, 0)).toBe('');
});

// The bubble wins when both keys are given.
test.each([
  [12, 7, 'Potentials|12'],
  [null, 7, 'Potentials|Huddle=7'],
  [null, null, 'Potentials|'],
])('people of bubble %s and group chat %s are referred by "%s"', (bubbleId, huddleId, referrer) => {
  expect(getReferrer(bubbleId, huddleId)).toBe(referrer);
});
