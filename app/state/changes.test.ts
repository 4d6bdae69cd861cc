import { expect, test } from 'vitest';

import { countChanges } from './changes';
import { createStore } from './createStore';
import { syncEntities } from './entities';
import type { Entities } from './records';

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
  const askedAt = countChanges();
  answer(askedAt);
  expect(shown()).toMatchObject({ _inactive: false });
  dispatch(syncEntities({ response: { entities: thread({ total_comments: 4 }) } }));
  dispatch(syncEntities({ response: { entities: thread({ _inactive: true }) } }));
  answer(askedAt);
  expect(shown()).toMatchObject({ message: 'Hello', total_comments: 4, _inactive: true });
  answer(countChanges());
  expect(shown()).toMatchObject({ total_comments: 3, _inactive: false });
});

test('what a question marks as seen stays so, and undoes nothing that has changed since it was asked', () => {
  const { dispatch, getState } = createStore(function* nothing() {});
  const tell = (message: string, num_new: number, more?: { askedAt: number; isChange?: boolean }) =>
    dispatch(syncEntities({ response: { entities: thread({ message, num_new }), ...more } }));
  const askedAt = countChanges();
  dispatch(syncEntities({ response: { entities: thread({ message: 'Edited' }) } }));
  tell('Hello', 0, { askedAt, isChange: true });
  expect(getState().entities.forumThreads.get(7)).toMatchObject({ message: 'Edited', num_new: 0 });
  tell('Hello', 3, { askedAt });
  expect(getState().entities.forumThreads.get(7)).toMatchObject({ message: 'Edited', num_new: 0 });
  tell('Hello', 1, { askedAt, isChange: true });
  expect(getState().entities.forumThreads.get(7)).toMatchObject({ message: 'Edited', num_new: 1 });
});
