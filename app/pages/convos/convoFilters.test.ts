/*
 * Pins down how a filter turns into a query, how links choose a filter, how previews and chats are
 * merged, and how results are put into words.
 */
import { expect, test } from 'vitest';

import type { FeedItemKey } from '../../state/records';
import {
  describeNoResults,
  describeResults,
  toConvoQuery,
  toFilterKey,
  withPreviews,
  type ConvoFilterKey,
} from './convoFilters';

// 100 miles come to a little over 160 km and are rounded down. The two group filters carry no
// distance, although one is passed in.
test.each<[ConvoFilterKey, object]>([
  ['ALL', { km_away: 160 }],
  ['PEOPLE', { model_type: 'Match', km_away: 160 }],
  ['FRIENDS', { model_type: 'Match', is_friend: true, km_away: 160 }],
  ['GROUP_CHAT', { model_type: 'Huddle,Gathering' }],
  ['EVENT_CHAT', { model_type: 'Huddle,Gathering', has_plan_primary: true }],
])('within 100 miles, %s asks for %j', (key, expected) => {
  // The round trip through JSON drops the keys whose value is undefined, which `toConvoQuery`
  // leaves in its result.
  const query = toConvoQuery(key, { searchText: '', bubbleId: null, miAway: 100 });
  expect(JSON.parse(JSON.stringify(query))).toEqual({ limit: 15, ...expected });
});

// `toString` is inherited by ordinary objects, so this row fails if the check for own keys becomes
// a plain `in`.
test.each([
  [undefined, 'ALL'],
  ['PEOPLE', 'PEOPLE'],
  ['toString', 'ALL'],
])('a link with the filter %j opens %s', (key, expected) => {
  expect(toFilterKey(key)).toBe(expected);
});

const keys = (...ids: number[]): FeedItemKey[] => ids.map(id => ({ schema: 'convos', id }));

// The count includes the previews but not the headings: in the second row, one preview and a count
// of 3 leave room for chats 1 and 2. In the last row nothing is left over, so the second heading
// is absent too.
test.each<[number[], number[], number, (string | number)[]]>([
  [[], [1, 2, 3], 2, [1, 2]],
  [[3], [1, 2, 3, 4], 3, ['predefConvo1', 3, 'predefConvo2', 1, 2]],
  [[2, 1], [2, 1], 15, ['predefConvo1', 2, 1]],
])('previews %j of the chats %j, %i in all: %j', (previews, convos, count, expected) => {
  expect(withPreviews(keys(...previews), keys(...convos), count).map(({ id }) => id)).toEqual(expected);
});

// A count of 0 leaves no "(0)" behind, and group chats do not mention the 20 miles.
test('the results say what they are narrowed to', () => {
  const narrowing = { searchText: 'an', bubbleName: 'Lanternfall', miAway: 20 };
  expect(describeResults('ALL', narrowing, 3)).toBe(
    'All Results for "an" in Lanternfall within 20 miles (3)',
  );
  expect(describeResults('GROUP_CHAT', { searchText: '', miAway: 20 }, 0)).toBe('Group Chats');
  expect(describeNoResults('PEOPLE', narrowing)).toBe('No results for "an" in your People in Lanternfall');
  expect(describeNoResults('ALL', { searchText: '' })).toBe('No results in your Convos');
});
