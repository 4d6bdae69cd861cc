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
