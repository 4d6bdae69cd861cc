/*
 * Runs the comment worker against a fake server: a test dispatches sendComment, waits for settled,
 * then reads the outcome from state. Two places in state matter: outgoingComments.waiting, where a
 * failed comment stays with flags for the kind of failure, and the forumThreads entity, which a
 * success or a 404 changes. The status the server answers with decides which flags are expected.
 */
import { expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { settled, startWorkers } from '../../../test/workers';
import { sendComment, type OutgoingComment } from '../../state/slices/outgoingComments';
import { apiRoot } from '../apiRoot';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));

/**
 * The second is written after a fixed 0, so it has to be a single digit: 1 gives 12:00:01.
 */
const comment = (text: string, second: number, imageUri?: string): OutgoingComment => ({
  forumThreadPk: 1,
  message: { text, imageUri },
  replyingTo: null,
  createdOn: `2026-07-01T12:00:0${second}.000Z`,
});

test('comments go out in their order; one that fails keeps its photo until it is sent again', async () => {
  const server = fakeServer();
  let posts = 0;
  // posts is raised before the pk is built, so the first call gets 500, the second pk 92 and the
  // third 93.
  server.answerBy(() => (posts++ === 0 ? 500 : { pk: 90 + posts, message: '' }));
  const app = startWorkers(apiRoot, { forumThreads: { 1: { pk: 1, total_comments: 3 } } });
  app.dispatch(sendComment(comment('See you there', 1, 'file:photo.jpg')));
  app.dispatch(sendComment(comment('Who brings soup?', 2)));
  await settled();
  const said = server.calls.map(({ body }) => Object.fromEntries(body as [string, unknown][]).message);
  expect(said).toEqual(['See you there', 'Who brings soup?']);
  const [failed, ...others] = app.state().outgoingComments.waiting;
  expect(failed).toMatchObject({
    ...comment('See you there', 1, 'file:photo.jpg'),
    hasFailed: true,
    isTooLate: false,
  });
  expect([others, app.state().outgoingComments.lastPosted?.topLevelPk]).toEqual([[], 92]);

  // The failed comment goes back as it was kept, flags included.
  app.dispatch(sendComment(failed));
  await settled();
  expect(app.state().outgoingComments.waiting).toEqual([]);
  // The list follows arrival, not createdOn: 93 was written first but arrived last. The total
  // rises from 3 to 5, one for each success and none for the failure.
  expect(app.state().entities.forumThreads.get(1)).toMatchObject({ comments: [92, 93], total_comments: 5 });
});

test('a comment on what was removed meanwhile is kept, known to be too late, and shows that the post has gone', async () => {
  // The comment itself gets a plain 404, while the thread that is fetched afterwards comes as an
  // object with status_code 404, which marks the entity _inactive.
  fakeServer().answerBy(line => (line === 'GET /forum_threads/1' ? { pk: 1, status_code: 404 } : 404));
  const app = startWorkers(apiRoot, { forumThreads: { 1: { pk: 1 } } });
  app.dispatch(sendComment({ ...comment('So do I', 1), replyingTo: 5 }));
  await settled();
  expect(app.state().outgoingComments.waiting).toMatchObject([{ hasFailed: true, isTooLate: true }]);
  expect(app.state().entities.forumThreads.get(1)?._inactive).toBe(true);
});

test('a comment that is too long for the server is known to need a change', async () => {
  fakeServer().answerBy(() => 400);
  const app = startWorkers(apiRoot, { forumThreads: { 1: { pk: 1 } } });
  app.dispatch(sendComment(comment('A long story', 1)));
  await settled();
  expect(app.state().outgoingComments.waiting).toMatchObject([{ hasFailed: true, isRefused: true }]);
});
