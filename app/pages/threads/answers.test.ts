/*
 * Checks which parent comment and which text an answer gets, depending on what it answers.
 */
import { expect, test } from 'vitest';

import { stateWith } from '../../../test/state';
import { addressed } from './answers';

const state = stateWith({
  peeps: [{ pk: 8, handle: 'noor' }],
  forumComments: [
    { pk: 1, peep: 8 },
    { pk: 2, peep: 8, parent_comment_id: 1 },
  ],
});

// Comment 2 stands under comment 1, so answering it gives parent 1 and the handle of peep 8.
test.each([
  ['the post', null, 'Hi', { parentCommentId: undefined, text: 'Hi' }],
  ['a comment', 1, 'Hi', { parentCommentId: 1, text: 'Hi' }],
  ['an answer', 2, 'Hi', { parentCommentId: 1, text: '@noor Hi' }],
  ['an answer, with a photo alone', 2, '', { parentCommentId: 1, text: '@noor ' }],
])('answering %s', (_, target, text, expected) => {
  expect(addressed({ text }, target, state)).toEqual(expected);
});
