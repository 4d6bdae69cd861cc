import type { Entities, Pk } from '../state/records';
import type { RichMessage } from '../state/richMessage';
import type { RootState } from '../state/rootReducer';
import { partial } from './endpoint';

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

const withCount = (count: number, forumThreadPk: Pk, parentCommentId?: Pk): Partial<Entities> =>
  parentCommentId
    ? partial('forumComments', parentCommentId, { num_child_comments: count })
    : partial('forumThreads', forumThreadPk, { total_comments: count });

/** Counts a new comment where it stands, unless the server has done so with its answer. */
export function countNewComment(
  [before, after]: [RootState, RootState],
  forumThreadPk: Pk,
  parentCommentId?: Pk,
): Partial<Entities> {
  const count = countOf(before, forumThreadPk, parentCommentId);
  if (countOf(after, forumThreadPk, parentCommentId) !== count) return {};
  return withCount(count + 1, forumThreadPk, parentCommentId);
}

/** Counts a removed comment no longer. */
export function countRemovedComment(state: RootState, forumThreadPk: Pk, pk: Pk): Partial<Entities> {
  const parentCommentId = state.entities.forumComments.get(pk)?.parent_comment_id ?? undefined;
  const count = countOf(state, forumThreadPk, parentCommentId);
  return withCount(Math.max(0, count - 1), forumThreadPk, parentCommentId);
}
