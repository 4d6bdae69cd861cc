/*
 * Runs the workers against a fake server and reads the count of comments back from the store after
 * each answer. The steps build on each other: the thread must be known before the first comment is
 * posted, and the comment that the first answer brings, number 8, is the one deleted at the end.
 */
import { expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { settled, startWorkers } from '../../../test/workers';
import { syncEntities } from '../../state/entities';
import { deleteCommentConf, postCommentConf } from '../../state/requestConfs';
import { apiRoot } from '../apiRoot';
import { partial } from '../endpoint';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));

test('a post counts its comments as they come and go, but not the answers to them', async () => {
  const server = fakeServer();
  const app = startWorkers(apiRoot);
  const count = () => app.state().entities.forumThreads.get(3)?.total_comments;
  // Without a known count to start from, countComment would return no action and count() would
  // stay undefined.
  app.dispatch(syncEntities({ response: { entities: partial('forumThreads', 3, { total_comments: 2 }) } }));

  server.answerWith({ pk: 8, _model_type: 'ForumComment', forum_thread: 3 });
  app.dispatch(postCommentConf.requestAction({ forumThreadPk: 3, text: 'Count me in', imageUri: null }));
  await settled();
  expect(count()).toBe(3);
  app.dispatch(
    postCommentConf.requestAction({ forumThreadPk: 3, text: 'Me too', imageUri: null, parentCommentId: 8 }),
  );
  await settled();
  expect(count()).toBe(3);
  // The stored comment 8 belongs to thread 3 and has no parent, so it takes one off: 3 becomes 2.
  app.dispatch(deleteCommentConf.requestAction({ forumCommentPk: 8 }));
  await settled();
  expect(count()).toBe(2);
});
