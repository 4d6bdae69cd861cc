import { partial } from '../../api/endpoint';
import type { Entities, Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import type { RichMessage } from '../../state/slices/privateMessages';

/**
 * Answers stand in one row under the first comment. One that is meant for another answer names its author, so that
 * everybody knows who is spoken to.
 */
export function addressed({ text = '' }: RichMessage, replyingTo: Pk | null, { entities }: RootState) {
  const target = entities.forumComments.get(replyingTo);
  const parentCommentId = target?.parent_comment_id ?? replyingTo ?? undefined;
  const handle = target?.parent_comment_id ? entities.peeps.get(target.peep)?.handle : undefined;
  return { parentCommentId, text: handle ? `@${handle} ${text}` : text };
}

const countOf = ({ entities }: RootState, forumThreadPk: Pk, parentCommentId?: Pk) =>
  (parentCommentId
    ? entities.forumComments.get(parentCommentId)?.num_child_comments
    : entities.forumThreads.get(forumThreadPk)?.total_comments) ?? 0;

/** Counts a new comment where it stands, unless the server has done so with its answer. */
export function countNewComment(
  [before, after]: [RootState, RootState],
  forumThreadPk: Pk,
  parentCommentId?: Pk,
): Partial<Entities> {
  const count = countOf(before, forumThreadPk, parentCommentId);
  if (countOf(after, forumThreadPk, parentCommentId) !== count) return {};
  return parentCommentId
    ? partial('forumComments', parentCommentId, { num_child_comments: count + 1 })
    : partial('forumThreads', forumThreadPk, { total_comments: count + 1 });
}
