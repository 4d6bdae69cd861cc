/*
 * Keeps a thread's total_comments in step with comments that are posted and deleted. Both requests
 * hand their onSuccess to countComment, which reads the count from the state and returns an action
 * with the changed number, or nothing.
 */
import { syncEntities } from '../../state/entities';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { answering } from '../answering';
import { partial } from '../endpoint';
import { deleteForumComment, postComment } from '../endpoints/forum';

/** A post's count comes with the post, which doesn't notice its comments. */
function countComment({ entities }: RootState, threadPk: Pk, change: 1 | -1) {
  const count = entities.forumThreads.get(threadPk)?.total_comments;
  // Only a missing count ends here. A count of 0 goes on and becomes 1.
  if (count === undefined) return undefined;
  const fields = { total_comments: count + change };
  return syncEntities({ response: { entities: partial('forumThreads', threadPk, fields) } });
}

export const forumRequests = answering({
  postCommentConf: {
    endpoint: postComment,
    // Answers to comments aren't counted.
    onSuccess: (_, { forumThreadPk, parentCommentId }, state) =>
      parentCommentId ? undefined : countComment(state, forumThreadPk, 1),
  },
  deleteCommentConf: {
    endpoint: deleteForumComment,
    onSuccess(_, { forumCommentPk }, state) {
      // A comment that isn't in the store yields an empty object, so threadPk is undefined and no
      // count changes.
      const { forum_thread: threadPk, parent_comment: parent } =
        state.entities.forumComments.get(forumCommentPk) ?? {};
      return threadPk && !parent ? countComment(state, threadPk, -1) : undefined;
    },
  },
});
