// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { DAY_MS } from '../../foundation/timing';
import type { Convo, PrivateMessage } from '../../state/records';
import rootReducer from '../../state/rootReducer';
import { ConvoCell } from './ConvoCell';

vi.mock('../../platform/location', () => ({ location: {} }));

/**
 * Nobody here has pk 9; the cases below use that number for a person who isn't in the store.
 */
const peeps = [
  { pk: OWN_PK, first_name: 'Ada', photos: [] },
  { pk: 2, first_name: 'Theo', photos: [] },
];
/**
 * Counted back from now, so the ages hold on whatever day the tests run.
 */
const daysAgo = (days: number) => new Date(Date.now() - days * DAY_MS).toISOString();
/**
 * One event without a time, one that was removed, and one that ended three days ago.
 */
const plans = [
  { pk: 4, name: 'Night swim', times: null },
  { pk: 5, name: 'Rained off', times: null, active: false },
  { pk: 6, name: 'Soup', times: { lower: daysAgo(3), upper: daysAgo(3) } },
];

/**
 * Renders the row of one chat from a store filled for the case, and returns its whole text.
 * Messages are numbered from 1 in the order given, and come from Theo and are active unless the
 * case says otherwise.
 */
function rowOf(convo: Partial<Convo>, messages: Partial<PrivateMessage>[] = []) {
  const privateMessages = messages.map((message, index) => ({
    pk: index + 1,
    active: true,
    peep: 2,
    ...message,
  }));
  // The case's own fields come last, so they can override the defaults, such as `is_member`.
  const whole = { pk: 7, is_member: true, messages: privateMessages.map(({ pk }) => pk), ...convo };
  const state = stateWith({ peeps, plans, privateMessages, convos: [whole] });
  render(
    <Provider store={createStore(rootReducer, state)}>
      <ConvoCell convoPk={7} />
    </Provider>,
  );
  // `queryByRole` gives null instead of throwing, so a chat that draws no row yields undefined.
  // The case of the removed event expects just that by leaving out its text.
  return screen.queryByRole('button')?.textContent;
}

const match = { _model_type: 'Match', peep: 2 } as const;
const huddle = { _model_type: 'Huddle', name: 'Soup', created_on: '2026-05-01T10:00:00.000Z' } as const;
const photo = { image_url: 'http://zephora.test/a.jpg' };

// The expected text is the row's parts run together: "TheoHey" is the name Theo and the message
// Hey. The inactive "Oops" after it is passed over. In the group, the words of a message win over
// its photo.
test.each<[string, Partial<Convo>, Partial<PrivateMessage>[], string?]>([
  ['a new match', match, [], 'Theo👋'],
  ['a match', match, [{ message: 'Hey' }, { message: 'Oops', active: false }], 'TheoHey'],
  ['a match with a photo', match, [photo], 'TheoTheo sent a photo'],
  [
    'a match with a video',
    match,
    [{ ...photo, movie_url: 'http://zephora.test/a.mp4' }],
    'TheoTheo sent a video',
  ],
  ['one’s own photo', match, [{ ...photo, peep: OWN_PK }], 'TheoYou sent a photo'],
  ['a match without its person', { ...match, peep: 9, name: 'Somebody' }, [], 'Somebody👋'],
  ['a group', huddle, [{ message: 'Look', ...photo }], 'SoupTheo: Look'],
  [
    'a group of the user',
    { ...huddle, owner: OWN_PK },
    [{ message: 'Hi', peep: OWN_PK }],
    'SoupcreatorAda: Hi',
  ],
  ['a group where a stranger wrote', huddle, [{ message: 'Hi', peep: 9 }], 'SoupHi'],
  ['a silent group', huddle, [], 'SoupCreated May 1, 2026'],
  ['a group of others', { ...huddle, is_member: false }, [], 'SoupJoin to see messages in chat'],
  ['an event’s chat', { ...huddle, plan_primary: 4 }, [], 'tbdNight swim'],
  ['the chat of an event that was removed', { ...huddle, plan_primary: 5 }, []],
])('%s', (_, convo, messages, text) => {
  expect(rowOf(convo, messages)).toBe(text);
});

// Only the start is matched, and the weekday is left open, because it depends on the day of the
// run.
test('the day of an event that is over reads like no coming one', () => {
  expect(rowOf({ ...huddle, plan_primary: 6 })).toMatch(/^last \w+day/);
});

// The width has to be faked before the resize event, which makes the window's size be read again.
// 400 days are 57 full weeks and one day, hence "57w" and no date with a year.
test('on a small phone the time of an old chat takes no room from its name, in another year neither', () => {
  vi.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(360);
  window.dispatchEvent(new Event('resize'));
  expect(rowOf({ ...match, updated_on: daysAgo(400) })).toBe('Theo57w👋');
});

// The mark is looked up by its accessible name, so this also checks that a screen reader is told
// about unread chats.
test.each([
  [false, 1],
  [true, 0],
])('a chat that was seen: %s has %i marks', (has_seen, marks) => {
  rowOf({ ...match, has_seen });
  expect(screen.queryAllByRole('img', { name: 'Unread' })).toHaveLength(marks);
});
