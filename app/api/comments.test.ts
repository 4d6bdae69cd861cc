/*
 * Checks how an answer finds its parent comment and its addressee, and how the counts of comments
 * move when one is added or removed. The functions get plain states and give back partial
 * entities, so no server or store takes part.
 */
import { expect, test } from 'vitest';

import { stateWith } from '../../test/state';
import { addressed, countNewComment, countRemovedComment } from './comments';

const state = stateWith({
  peeps: [{ pk: 8, handle: 'noor' }],
  forumComments: [
    { pk: 1, peep: 8 },
    { pk: 2, peep: 8, parent_comment_id: 1 },
  ],
});

test.each([
  ['the post', null, 'Hi', { parentCommentId: undefined, text: 'Hi' }],
  ['a comment', 1, 'Hi', { parentCommentId: 1, text: 'Hi' }],
  ['an answer', 2, 'Hi', { parentCommentId: 1, text: '@noor Hi' }],
  ['an answer, with a photo alone', 2, '', { parentCommentId: 1, text: '@noor ' }],
])('answering %s', (_, target, text, expected) => {
  expect(addressed({ text }, target, state)).toEqual(expected);
});

test('a new answer is counted once, by the app or by the server', () => {
  const withCount = (num_child_comments: number) =>
    stateWith({ forumComments: [{ pk: 1, num_child_comments }] });
  // The pair holds the state before and after the server's answer. Still 3 afterwards, the app
  // writes 4; already 4, it adds nothing.
  const count = (after: number) => countNewComment([withCount(3), withCount(after)], 7, 1);
  expect(count(3)).toEqual({ forumComments: { 1: { pk: 1, num_child_comments: 4 } } });
  expect(count(4)).toEqual({});
});

test('a removed comment is missing in the count of what it stood under', () => {
  const forumThreads = [{ pk: 7, total_comments: 3 }];
  const forumComments = [
    { pk: 1, num_child_comments: 1 },
    { pk: 2, parent_comment_id: 1 },
  ];
  const counted = stateWith({ forumThreads, forumComments });
  expect(countRemovedComment(counted, 7, 1)).toEqual({ forumThreads: { 7: { pk: 7, total_comments: 2 } } });
  // Comment 2 stands under comment 1, so that count falls from 1 to 0 and the thread's total stays
  // out of the result.
  expect(countRemovedComment(counted, 7, 2)).toEqual({
    forumComments: { 1: { pk: 1, num_child_comments: 0 } },
  });
});
