/*
 * Checks how the store merges answers that arrive late or out of order. A question takes a number
 * when it is asked, and its answer carries that number as askedAt. Fields that changed after that
 * number keep their value, while the others take the answer's. Each test uses a fresh store whose
 * root worker does nothing, so only the dispatched answers shape the state.
 */
import { expect, test } from 'vitest';

import { numberQuestion } from './changes';
import { createStore } from './createStore';
import { syncEntities } from './entities';
import type { Entities } from './records';

/**
 * The same pk throughout, so that successive answers meet in one record. The cast lets a test send
 * only the fields it is about.
 */
const thread = (fields: object) =>
  ({ forumThreads: { 7: { pk: 7, _model_type: 'ForumThread', ...fields } } }) as unknown as Partial<Entities>;

test('an answer that was on its way while something changed does not undo it, and the next one may', () => {
  const { dispatch, getState } = createStore(function* nothing() {});
  const answer = (askedAt: number) =>
    dispatch(
      syncEntities({
        response: { entities: thread({ message: 'Hello', total_comments: 3, _inactive: false }), askedAt },
      }),
    );
  const shown = () => getState().entities.forumThreads.get(7);

  dispatch(syncEntities({ response: { entities: thread({ _inactive: true }) } }));
  // Taken after the first change, so the answer may still overturn it and _inactive goes back to
  // false.
  const askedAt = numberQuestion();
  answer(askedAt);
  expect(shown()).toMatchObject({ _inactive: false });
  dispatch(syncEntities({ response: { entities: thread({ total_comments: 4 }) } }));
  dispatch(syncEntities({ response: { entities: thread({ _inactive: true }) } }));
  // The same answer again, now older than two changes: total_comments stays 4 rather than 3, and
  // _inactive stays true.
  answer(askedAt);
  expect(shown()).toMatchObject({ message: 'Hello', total_comments: 4, _inactive: true });
  // A new number is later than both changes, so the same content now goes through.
  answer(numberQuestion());
  expect(shown()).toMatchObject({ total_comments: 3, _inactive: false });
});

test('what a question marks as seen stays so, and undoes nothing that has changed since it was asked', () => {
  const { dispatch, getState } = createStore(function* nothing() {});
  const tell = (message: string, num_new: number, more?: { askedAt: number; isChange?: boolean }) =>
    dispatch(syncEntities({ response: { entities: thread({ message, num_new }), ...more } }));
  const askedAt = numberQuestion();
  dispatch(syncEntities({ response: { entities: thread({ message: 'Edited' }) } }));
  // Judged field by field: message was edited after the question and stays, while num_new has not
  // changed since and becomes 0.
  tell('Hello', 0, { askedAt, isChange: true });
  expect(getState().entities.forumThreads.get(7)).toMatchObject({ message: 'Edited', num_new: 0 });
  // As old as the marking but without isChange, so its 3 does not replace the 0.
  tell('Hello', 3, { askedAt });
  expect(getState().entities.forumThreads.get(7)).toMatchObject({ message: 'Edited', num_new: 0 });
  // With isChange the same number is enough to set num_new again.
  tell('Hello', 1, { askedAt, isChange: true });
  expect(getState().entities.forumThreads.get(7)).toMatchObject({ message: 'Edited', num_new: 1 });
});

test('of two answers the one asked for later stands', () => {
  const { dispatch, getState } = createStore(function* nothing() {});
  const [first, second] = [numberQuestion(), numberQuestion()];
  const tell = (total_likes: number, askedAt: number) =>
    dispatch(syncEntities({ response: { entities: thread({ total_likes }), askedAt } }));
  // Arrives first but was asked second, so the 4 that follows comes too late.
  tell(5, second);
  tell(4, first);
  expect(getState().entities.forumThreads.get(7)).toMatchObject({ total_likes: 5 });
});

test('a late answer does not bring back a counter that has gone down since', () => {
  const { dispatch, getState } = createStore(function* nothing() {});
  const [late, newer] = [numberQuestion(), numberQuestion()];
  // The counter travels in peepMeta and lands in the user state, so the rule is checked there
  // apart from entities.
  const tell = (askedAt: number, num_friend_request_pending: number) =>
    dispatch(syncEntities({ response: { entities: {}, peepMeta: { num_friend_request_pending }, askedAt } }));
  tell(newer, 2);
  tell(late, 3);
  expect(getState().user.numFriendRequestPending).toBe(2);
});
