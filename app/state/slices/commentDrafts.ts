import { createAction } from '../../foundation/requestConf';
import type { Pk } from '../records';
import { withoutLostFile, type RichMessage } from '../richMessage';
import { slice } from '../slice';
import { rehydrationComplete } from './statePersistence';

interface CommentDraft {
  message: RichMessage;
  /** The comment that it answers. */
  replyingTo: Pk | null;
}

/** Comments that are half written, or that could not be posted, by the post they belong to. */
export type CommentDraftsState = Record<Pk, CommentDraft | undefined>;

export const keepCommentDraft = createAction<{ forumThreadPk: Pk; draft?: CommentDraft }>(
  'KEEP_COMMENT_DRAFT',
);

export const commentDrafts = slice<CommentDraftsState>({}, on => [
  on(keepCommentDraft, (drafts, { forumThreadPk, draft }) => ({ ...drafts, [forumThreadPk]: draft })),
  on(rehydrationComplete, drafts =>
    Object.fromEntries(
      Object.entries(drafts).map(([pk, draft]) => [
        pk,
        draft && { ...draft, message: withoutLostFile(draft.message) },
      ]),
    ),
  ),
]);
