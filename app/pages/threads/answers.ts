import type { Pk } from '../../state/records';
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
