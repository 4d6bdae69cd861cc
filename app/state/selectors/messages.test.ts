/*
 * Runs the message selectors against states built from records and slice actions, under a clock
 * that stands at 18:00. Some tests build the state once, while others send further actions through
 * the root reducer and select again. The latter keep one selector instance, because the window of
 * shown messages and the made rows live inside it. Rows come newest first, so several helpers
 * reverse them to compare in order of time.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { setClock } from '../../foundation/clock';
import { syncEntities } from '../entities';
import type { Convo, PrivateMessage } from '../records';
import rootReducer, { type RootState } from '../rootReducer';
import {
  postPrivateMessageFailure,
  postPrivateMessageRequest,
  showMoreMessages,
} from '../slices/privateMessages';
import {
  makeSelectMessages,
  selectIsLastUnsent,
  selectLastActiveMessage,
  selectTimeOfNextMessage,
} from './messages';

const today = (time: string) => `2026-07-20T${time}:00.000Z`;
const chat = { convoPk: 1 };

// The fixed time decides how old a message is, and with that which break calls for a heading; it
// is also the earliest time a new message can get.
beforeEach(() => setClock(() => Date.parse(today('18:00'))));
afterEach(() => setClock());

const message = (pk: number, created_on: string, more: Partial<PrivateMessage> = {}): PrivateMessage => ({
  pk,
  convo: 1,
  peep: OWN_PK,
  active: true,
  created_on,
  message: `${pk}`,
  ...more,
});
/**
 * The chat lists its messages in the order given, so a test chooses whether they are stored oldest
 * or newest first.
 */
const chatWith = (privateMessages: PrivateMessage[], _model_type: Convo['_model_type'] = 'Match') => ({
  convos: [{ pk: 1, _model_type, messages: privateMessages.map(({ pk }) => pk) }],
  privateMessages,
});

test('a chat shows its newest active messages, page by page', () => {
  // Message 26 is the newest but inactive, so it must neither show nor take up a place on the
  // page.
  const messages = Array.from({ length: 26 }, (_, index) =>
    message(index + 1, today('10:00'), { active: index !== 25 }),
  );
  const records = chatWith(messages.toReversed());
  const pksOf = (state: RootState) => makeSelectMessages()(state, chat).map(({ pk }) => pk);
  // A page holds 20, so of the 25 active messages 25 down to 6 show; the slice from index 5 starts
  // at pk 6.
  expect(pksOf(stateWith(records))).toEqual(
    messages
      .slice(5, 25)
      .map(({ pk }) => pk)
      .toReversed(),
  );
  expect(pksOf(stateWith(records, showMoreMessages({ ...chat, numShown: 20, total: 25 })))).toHaveLength(25);
  // The last active message is searched from whichever end holds the higher pk, so both stored
  // orders have to lead to 25.
  for (const pks of [messages, messages.toReversed()])
    expect(selectLastActiveMessage(stateWith(chatWith(pks)), chat)?.pk).toBe(25);
});

test('what one reads stays while newer messages arrive; after a whole page at once nothing shows that may follow a gap', () => {
  const range = (first: number, last: number) =>
    Array.from({ length: last - first + 1 }, (_, index) => message(first + index, today('10:00')));
  // One instance serves the whole test, since it remembers the oldest pk that it showed; a fresh
  // one would cut back to the newest 20.
  const select = makeSelectMessages();
  let state = stateWith({});
  const shownAfter = (...messages: PrivateMessage[]) => {
    const { convos, privateMessages } = chatWith(messages);
    const entities = {
      convos: { 1: convos[0] },
      privateMessages: Object.fromEntries(privateMessages.map(one => [one.pk, one])),
    };
    state = rootReducer(state, syncEntities({ response: { entities } }));
    const pks = select(state, chat).map(({ pk }) => pk);
    // The oldest pk, the newest pk and the number of rows.
    return [pks.at(-1), pks[0], pks.length];
  };
  expect(shownAfter(...range(3, 22))).toEqual([3, 22, 20]);
  // The newest 20 would begin at 6, but 3 showed before, so the window keeps reaching down to it:
  // 3 to 25 makes 23.
  expect(shownAfter(...range(6, 25))).toEqual([3, 25, 23]);
  // Message 25 is known already, so this page joins on without a gap, and 3 to 44 makes 42.
  expect(shownAfter(...range(25, 44))).toEqual([3, 44, 42]);
  // The server tells of all that were removed, also of those before the gap.
  const removed = message(30, today('10:00'), { active: false });
  // None of the 20 new messages was known, so some between 44 and 81 may be missing. The removed
  // message 30 is known, but must not pass for a link between old and new.
  expect(shownAfter(removed, ...range(81, 100))).toEqual([81, 100, 20]);
  state = rootReducer(state, showMoreMessages({ ...chat, numShown: 20, total: 100 }));
  // Asking for more must not bring back what lies before the gap; the empty answer adds nothing.
  expect(shownAfter()).toEqual([81, 100, 20]);
  // The page before joins on at 80, and both pages show.
  expect(shownAfter(...range(61, 80))).toEqual([61, 100, 40]);
});

// The first message has none before it and gets a heading. Today 2 hours are too short a break and
// 4 are enough; for messages older than 7 days 10 hours are too short and 25 are enough.
test.each([
  ['today, after more than 3 hours', ['20T10:00', '20T12:00', '20T16:00'], [true, false, true]],
  ['long ago, after more than a day', ['01T10:00', '01T20:00', '02T21:00'], [true, false, true]],
])('times stand above messages: %s', (_, times, shown) => {
  const messages = times.map((time, index) => message(index + 1, `2026-07-${time}:00.000Z`));
  const timesIn = (state: RootState) =>
    makeSelectMessages()(state, chat)
      .map(({ showTime }) => showTime)
      .toReversed();
  expect(timesIn(stateWith(chatWith(messages)))).toEqual(shown);
  // While the last one is on its way, too.
  const { created_on: createdOn, message: text } = messages[2];
  const sending = postPrivateMessageRequest({ ...chat, createdOn, text: text ?? '' });
  // The third message is now pending and is measured against the newest row from the server, so
  // its heading doesn't wait for the answer.
  expect(timesIn(stateWith(chatWith(messages.slice(0, 2)), sending))).toEqual(shown);
});

// Note that isOwn is true for the messages of others, here the one of peep 6.
test('sides, names and the read receipt follow the kind of chat', () => {
  const seen = { seen_on: today('17:00') };
  const messages = [
    message(1, today('10:00'), seen),
    message(2, today('10:01'), seen),
    message(3, today('10:02'), { peep: 6, ...seen }),
    message(4, today('10:03')),
  ];
  const rowsIn = (kind: Convo['_model_type']) =>
    makeSelectMessages()(stateWith(chatWith(messages, kind)), chat).map(row => [
      row.pk,
      row.isOwn,
      row.peepNameVisible,
      row.seenOn,
    ]);
  // The receipt stands at the newest own message that was seen. Message 4 is unseen, 3 is someone
  // else's, and 1 is older than 2.
  expect(rowsIn('Match')).toEqual([
    [4, false, false, undefined],
    [3, true, false, undefined],
    [2, false, false, today('17:00')],
    [1, false, false, undefined],
  ]);
  // Outside a Match the names of others show, and no message carries a receipt.
  expect(rowsIn('Huddle')[1]).toEqual([3, true, true, undefined]);
  expect(rowsIn('Huddle')[2]).toEqual([2, false, false, undefined]);

  const select = makeSelectMessages();
  const state = stateWith(chatWith(messages));
  // This first call fills the row memory. Message 2 stays the same record afterwards, so its row
  // with the receipt would come back if the memory didn't compare seenOn too.
  select(state, chat);
  const privateMessages = { 4: { ...messages[3], ...seen } };
  const read = rootReducer(state, syncEntities({ response: { entities: { privateMessages } } }));
  expect(select(read, chat).map(row => row.seenOn)).toEqual([
    today('17:00'),
    undefined,
    undefined,
    undefined,
  ]);
});

// The late message has both a photo and words, which become two pending parts with the same time.
test('what is on its way stands among the messages by its time', () => {
  const early = { ...chat, createdOn: today('09:00'), text: 'Failed' };
  const late = { ...chat, createdOn: today('11:00'), text: 'Words', imageUri: 'file:photo.jpg' };
  const sending = [
    postPrivateMessageRequest(early),
    postPrivateMessageFailure({ ...early, error: null }),
    postPrivateMessageRequest(late),
  ];
  const rowsOf = (state: RootState) =>
    makeSelectMessages()(state, chat).map(({ text, imageUri, status }) => `${text ?? imageUri} ${status}`);
  const messages = [message(1, today('08:00')), message(2, today('10:00'))];
  // At equal times the words count as newer than their photo and so come first in this list. The
  // failed message of 09:00 falls between those of 08:00 and 10:00.
  expect(rowsOf(stateWith(chatWith(messages), ...sending))).toEqual([
    'Words PENDING',
    'file:photo.jpg PENDING',
    '2 SUCCESS',
    'Failed FAILURE',
    '1 SUCCESS',
  ]);
  // With no chat record there are no rows from the server, yet the pending parts still show.
  expect(rowsOf(stateWith({}, ...sending))).toHaveLength(3);

  // Its answer got lost on the way back. Some servers write microseconds.
  const arrived = message(3, early.createdOn.replace('Z', '000Z'), { message: early.text });
  // The times are compared as moments, not as strings, so 09:00 with six decimals matches the
  // pending 09:00; neither has an image, so the part counts as sent.
  expect(rowsOf(stateWith(chatWith([...messages, arrived]), ...sending))).not.toContain('Failed FAILURE');
});

test('a chat’s row tells of a failed message until something newer is there', () => {
  const failed = { ...chat, createdOn: today('09:00'), text: 'Failed' };
  const sending = [postPrivateMessageRequest(failed), postPrivateMessageFailure({ ...failed, error: null })];
  const isLastUnsent = (sentAt: string, actions = sending) =>
    selectIsLastUnsent(stateWith(chatWith([message(1, today(sentAt))]), ...actions), chat);
  expect(isLastUnsent('08:00')).toBe(true);
  expect(isLastUnsent('10:00')).toBe(false);
  // With the request alone the message is still pending, which is no failure.
  expect(isLastUnsent('08:00', sending.slice(0, 1))).toBe(false);
});

test('what is written stands below all that is there, though the device’s clock is behind', () => {
  // The first message has a time that can't be parsed and counts as 0; the second is ten minutes
  // ahead of the clock.
  let state = stateWith(chatWith([message(1, 'no time'), message(2, today('18:10'))]));
  // The state has to move on between the two, as the second time is taken from the first pending
  // message: 18:10:00.001, then 18:10:00.002.
  for (const text of ['first', 'second'])
    state = rootReducer(
      state,
      postPrivateMessageRequest({ ...chat, text, createdOn: selectTimeOfNextMessage(state, 1) }),
    );
  const texts = makeSelectMessages()(state, chat).map(({ text }) => text);
  expect(texts).toEqual(['second', 'first', '2', '1']);
  // An empty chat has no latest time, so the clock alone decides.
  expect(selectTimeOfNextMessage(stateWith(chatWith([])), 1)).toBe(today('18:00'));
});

test('a new message leaves the other rows as they are, one elsewhere leaves the list', () => {
  const select = makeSelectMessages();
  const theirs = { peep: 7 };
  const first = stateWith(chatWith([message(1, today('10:00')), message(2, today('10:01'), theirs)]));
  const rows = select(first, chat);
  const receive = (state: RootState, pk: number, convo: number, others = {}) =>
    rootReducer(
      state,
      syncEntities({
        response: {
          entities: {
            privateMessages: { ...others, [pk]: message(pk, today('10:02'), { convo }) },
            convos: { [convo]: { pk: convo, _model_type: 'Match', messages: [pk] } },
          },
        },
      }),
    );
  // The message table has changed, so the window is computed again, but it holds the same records
  // and the earlier list comes back.
  expect(select(receive(first, 9, 2), chat)).toBe(rows);
  // Whoever answers has read what came before.
  const read = { 2: message(2, today('10:01'), { ...theirs, seen_on: today('10:02') }) };
  const more = select(receive(first, 3, 1, read), chat);
  expect(more).toHaveLength(3);
  expect([more[1], more[2]]).toEqual([rows[0], rows[1]]);
  // Message 2 is a new record by its seen_on, which a row shows for the receipt alone. The row
  // made from it equals the earlier one, and that object is kept.
  expect(more[1]).toBe(rows[0]);
});
