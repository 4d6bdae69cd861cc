/*
 * Sends outgoing comments in turn for each forum thread and books the result in state. On success
 * the answer enters the entities first, then the thread's counts are worked out from the states
 * before and after, and commentPosted comes last. On failure the comment is handed back with flags
 * for a 404 and a 400, and a snack tells the user. That snack is tagged with the comment's
 * createdOn, so the next try of the same comment withdraws it.
 */
import { call, put, select } from 'typed-redux-saga';

import { hasStatus, notSaved } from '../../foundation/errors';
import { logError } from '../../foundation/log';
import { syncEntities } from '../../state/entities';
import { fetchCommentsConf, fetchSingleThreadConf } from '../../state/requestConfs';
import type { RootState } from '../../state/rootReducer';
import { selectUser } from '../../state/selectors/core';
import { rememberScreen } from '../../state/sequels';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import { commentFailed, commentPosted, sendComment } from '../../state/slices/outgoingComments';
import { addressed, countNewComment } from '../comments';
import { postComment } from '../endpoints/forum';
import { watch, type Watcher } from '../watchers';
import { IN_TURN_MS } from './chat';

const selectAll = (state: RootState) => state;

function* postOne({ payload: comment }: ReturnType<typeof sendComment>) {
  const { forumThreadPk, message, replyingTo, createdOn: about } = comment;
  const isInFront = rememberScreen();
  yield* put(withdrawGlobalSnacks({ about }));
  // Kept from before the request: it settles whom the comment addresses and is the first of the
  // two sides that countNewComment compares.
  const before = yield* select(selectAll);
  const addressee = addressed(message, replyingTo, before);
  try {
    const response = yield* call(postComment, yield* select(selectUser), {
      ...message,
      ...addressee,
      forumThreadPk,
    });
    yield* put(syncEntities({ response }));
    // The second side has to be read after the put above, or both sides would lack the new
    // comment.
    const sides: [RootState, RootState] = [before, yield* select(selectAll)];
    const entities = countNewComment(sides, forumThreadPk, addressee.parentCommentId);
    yield* put(syncEntities({ response: { entities } }));
    // An answer is filed under its parent, so one below comment 5 gives 5; a comment without a
    // parent gives its own new pk.
    yield* put(commentPosted({ comment, topLevelPk: addressee.parentCommentId ?? response.result }));
  } catch (error) {
    // The post has ended, or the comment that this one answers.
    const isTooLate = hasStatus(error, 404);
    // The flags come after the spread, so those of an earlier try are overwritten: a comment
    // refused with 400 and then failing with 500 ends with isRefused false.
    yield* put(commentFailed({ ...comment, isTooLate, isRefused: hasStatus(error, 400) }));
    logError(error);
    const text = notSaved('Your comment', 'posted')(error);
    const linkUrl = isInFront() ? undefined : `zephora://forum_threads/${forumThreadPk}`;
    yield* put(enqueueGlobalSnack({ text, linkUrl, about }));
    // Other failures leave the thread as it is; after a 404 it and its first comments are fetched
    // again.
    if (!isTooLate) return;
    yield* put(fetchSingleThreadConf.requestAction({ forumThreadPk }));
    yield* put(fetchCommentsConf.requestAction({ forumThreadPk, offset: 0 }));
  }
}

export const commentWatchers: Watcher[] = [
  watch(sendComment, { inTurnMs: IN_TURN_MS, per: ({ payload }) => payload.forumThreadPk }, postOne),
];
