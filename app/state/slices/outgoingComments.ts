import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction } from '../../foundation/requestConf';
import type { IsoTime, Pk } from '../records';
import { withoutLostFile, type RichMessage } from '../richMessage';
import { slice } from '../slice';
import { rehydrationComplete } from './statePersistence';

/** A comment that the server has not taken yet. */
export interface OutgoingComment {
  forumThreadPk: Pk;
  message: RichMessage;
  /** The comment that it answers. */
  replyingTo: Pk | null;
  createdOn: IsoTime;
  hasFailed?: boolean;
  /** What it was written to has been removed: another try can't help. */
  isTooLate?: boolean;
  /** The server takes it only once it is changed, as when it is too long. */
  isRefused?: boolean;
}

export interface OutgoingCommentsState {
  waiting: OutgoingComment[];
  /** The newest one that arrived, by the comment under which it stands, or by itself. */
  lastPosted: { forumThreadPk: Pk; topLevelPk: Pk } | null;
}

/** Sends a comment, or one that has failed once more. */
export const sendComment = createAction<OutgoingComment>('SEND_COMMENT');
export const commentPosted = createAction<{ comment: OutgoingComment; topLevelPk: Pk }>('COMMENT_POSTED');
export const commentFailed = createAction<OutgoingComment>('COMMENT_FAILED');
export const discardComment = createAction<OutgoingComment>('DISCARD_COMMENT');

const without = (waiting: OutgoingComment[], { createdOn }: OutgoingComment) =>
  waiting.filter(comment => comment.createdOn !== createdOn);

/** Puts a comment in the place of its earlier copy, so that those that wait keep their order. */
function put(waiting: OutgoingComment[], comment: OutgoingComment): OutgoingComment[] {
  const index = waiting.findIndex(({ createdOn }) => createdOn === comment.createdOn);
  return index < 0 ? [...waiting, comment] : waiting.with(index, comment);
}

export const outgoingComments = slice<OutgoingCommentsState>(
  { waiting: EMPTY_ARRAY, lastPosted: null },
  on => [
    on(sendComment, (state, comment) => ({
      ...state,
      waiting: put(state.waiting, { ...comment, hasFailed: false }),
    })),
    on(commentFailed, (state, comment) => ({
      ...state,
      waiting: put(state.waiting, { ...comment, hasFailed: true }),
    })),
    on(commentPosted, (state, { comment, topLevelPk }) => ({
      waiting: without(state.waiting, comment),
      lastPosted: { forumThreadPk: comment.forumThreadPk, topLevelPk },
    })),
    // Nobody knows whether those that were under way have arrived.
    on(rehydrationComplete, ({ waiting }) => ({
      waiting: waiting
        .map(comment => ({ ...comment, message: withoutLostFile(comment.message), hasFailed: true }))
        .filter(({ message }) => message.text || message.imageUri),
      lastPosted: null,
    })),
    on(discardComment, (state, comment) => ({ ...state, waiting: without(state.waiting, comment) })),
  ],
);
