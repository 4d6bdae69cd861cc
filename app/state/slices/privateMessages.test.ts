/*
 * Folds lists of actions through the private message reducer and checks the pending parts and page
 * counters that come out. Longer lists are built by spreading shorter ones, so each expectation
 * continues the story of the one before it.
 */
import { expect, test } from 'vitest';

import {
  fetchPrivateMessagesFailure,
  fetchPrivateMessagesSuccess,
  navigateAwayFromMessaging,
  postPrivateMessageFailure,
  postPrivateMessageRequest,
  postPrivateMessageSuccess,
  privateMessages,
  showMoreMessages,
} from './privateMessages';

/**
 * A type that no reducer knows yields the initial state, from which the actions are then applied
 * in order.
 */
const after = (...actions: { type: string }[]) =>
  actions.reduce(privateMessages, privateMessages(undefined, { type: '' }));

const response = { entities: {}, result: 1 };
const createdOn = '2026-07-01T12:00:00.000Z';
const message = { convoPk: 7, createdOn, text: 'On my way', imageUri: 'file:photo.jpg' };
/**
 * One half of the message without its text, the other without its image: a pending part is matched
 * by createdOn, text and imageUri together, so the whole message would match neither.
 */
const { text: _, ...photo } = message;
const { imageUri: __, ...words } = message;

const partsIn = (state: ReturnType<typeof after>, convoPk = 7) =>
  state.pendingMessagesByConvo[convoPk].map(part => `${part.imageUri ?? part.text} ${part.status}`);

test('photo and text are sent, fail and are tried again each on its own', () => {
  const sent = [postPrivateMessageRequest(message), postPrivateMessageRequest({ ...message, convoPk: 8 })];
  expect(partsIn(after(...sent))).toEqual(['file:photo.jpg PENDING', 'On my way PENDING']);

  // Success takes the photo out, while failure only marks the text. Sending the words again then
  // replaces the failed part instead of adding a second.
  const failed = [
    ...sent,
    postPrivateMessageSuccess({ ...photo, response }),
    postPrivateMessageFailure({ ...words, error: new Error('Network request failed') }),
  ];
  expect(partsIn(after(...failed))).toEqual(['On my way FAILURE']);
  expect(partsIn(after(...failed, postPrivateMessageRequest(words)))).toEqual(['On my way PENDING']);
  // The same message in conversation 8 keeps both parts, since an answer counts only within its
  // own convoPk.
  expect(partsIn(after(...failed), 8)).toHaveLength(2);
});

test('what nobody waits for changes nothing', () => {
  const state = after();
  // Asks for the same object, not an equal one: an answer without a pending part must not produce
  // a new state.
  expect(privateMessages(state, postPrivateMessageSuccess({ ...words, response }))).toBe(state);
  expect(() => after({ type: 'POST_PRIVATE_MESSAGE_REQUEST' })).toThrow(
    'Action requires props: convoPk,createdOn',
  );
});

test('each look further back shows one page more, until the user leaves', () => {
  const convoPk = 7;
  // The counter is numShown plus one page, so 40 shown becomes 60, and the failed fetch doesn't
  // take that page back.
  const loaded = [
    showMoreMessages({ convoPk, numShown: 20, total: 90 }),
    fetchPrivateMessagesSuccess({ response, convoPk, numOlder: 50 }),
  ];
  const failed = [
    ...loaded,
    showMoreMessages({ convoPk, numShown: 40, total: 90 }),
    fetchPrivateMessagesFailure(new Error()),
  ];
  expect(after(...failed)).toMatchObject({
    isFetching: false,
    numMessagesShowingByConvo: { 7: 60 },
    numOlderMessagesByConvo: { 7: 50 },
  });

  // Leaving removes the counters of conversation 7, so the late answer finds no entry there and
  // its numOlder of 30 is ignored.
  const left = [...failed, navigateAwayFromMessaging({ convoPk, richMessage: { text: 'Half a sen' } })];
  const late = fetchPrivateMessagesSuccess({ response, convoPk, numOlder: 30 });
  expect(after(...left, late)).toMatchObject({
    numMessagesShowingByConvo: {},
    numOlderMessagesByConvo: {},
    unsentRichMessagesByConvo: { 7: { text: 'Half a sen' } },
  });
});
