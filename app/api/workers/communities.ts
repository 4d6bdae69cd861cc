import { call, delay, put, select } from 'typed-redux-saga';

import { showAlert } from '../../foundation/alert';
import { hasStatus, refusalReason, refusedOrKept } from '../../foundation/errors';
import { LIKABLE_OBJ_TYPE, type LikableObjType } from '../../foundation/likes';
import { logError } from '../../foundation/log';
import {
  closeBubblePages,
  openUrl,
  popRoute,
  pushBubbleDetail,
  pushRoute,
} from '../../state/navigationActions';
import { selectStagedThread, selectUser } from '../../state/selectors/core';
import { inDialog, rememberScreen } from '../../state/sequels';
import { keepFormDraft } from '../../state/slices/formDrafts';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import {
  postThreadFailure,
  postThreadRequest,
  postThreadSuccess,
  type ThreadDestination,
} from '../../state/slices/postThread';
import { likeObjFailure, likeObjRequest, likeObjSuccess } from '../../state/slices/requestStatus';
import { answering, follow } from '../answering';
import { changeBubbleStatus, postBubbleSuggestion } from '../endpoints/bubbles';
import {
  fetchCommentLikes,
  fetchThreadLikes,
  likeForumComment,
  likeForumThread,
  postThread,
} from '../endpoints/forum';
import { watch, type Watcher } from '../watchers';

const likes = {
  [LIKABLE_OBJ_TYPE.THREAD]: { post: likeForumThread, fetch: fetchThreadLikes },
  [LIKABLE_OBJ_TYPE.COMMENT]: { post: likeForumComment, fetch: fetchCommentLikes },
} satisfies Record<LikableObjType, unknown>;

function* upvote({ likableObjPk, likableObjType, isPositive }: ReturnType<typeof likeObjRequest>) {
  const about = `${likableObjType} ${likableObjPk}`;
  yield* put(withdrawGlobalSnacks({ about }));
  try {
    const user = yield* select(selectUser);
    const response = yield* call(likes[likableObjType].post, likableObjPk, isPositive, user);
    yield* put(likeObjSuccess(response, likableObjType));
  } catch (error) {
    yield* put(likeObjFailure(likableObjType, error, likableObjPk));
    logError(error);
    const text = refusalReason(error) || 'That didn’t get through. Please try again.';
    yield* put(enqueueGlobalSnack({ text, about }));
  }
}

/** Shows where the new post has gone. */
function showPost({ bubbleId, planId }: ThreadDestination, isMarketplace: boolean) {
  const forum = { marketplaceSelected: true };
  if (isMarketplace && bubbleId) {
    return [pushBubbleDetail(bubbleId, true)];
  }
  if (isMarketplace) return [pushRoute('zephoraLocal', forum)];
  if (planId) return [popRoute(), openUrl({ url: `zephora://plans/${planId}?forum=1` })];
  return [popRoute({ toTop: true })];
}

function* postStagedThread({ payload }: ReturnType<typeof postThreadRequest>) {
  const { bubbleSuggestionName: name, ...destination } = payload;
  const isInFront = rememberScreen();
  yield* put(withdrawGlobalSnacks({ about: 'post' }));
  try {
    const user = yield* select(selectUser);
    const staged = yield* select(selectStagedThread);
    const response = name
      ? yield* call(postBubbleSuggestion, user, { name })
      : yield* call(postThread, user, { ...destination, ...staged });
    const isMarketplace = !name && staged.isMarketplace;
    const wasInFront = isInFront();
    if (wasInFront) yield* follow(showPost(destination, isMarketplace), wasInFront);
    else if (!name)
      yield* put(
        enqueueGlobalSnack({
          text: 'Your post is out.',
          linkUrl: `zephora://forum_threads/${response.result}`,
        }),
      );
    if (isMarketplace && wasInFront) {
      // The tabs turn to the post in their next draw, and would close what had opened before.
      yield* delay(0);
      yield* put(pushRoute('friendInviter'));
      showAlert(
        'Invite friends to vouch',
        'Posts with vouches are displayed higher in the feed and more likely to be seen. Invite your friends to get started!',
      );
    }
    if (name) {
      yield* put(keepFormDraft({ form: 'event request' }));
      yield* put(enqueueGlobalSnack({ text: `“${name}” is on the Event Requests Board` }));
    }
    yield* put(postThreadSuccess({ response, keepDraft: !!name }));
  } catch (error) {
    yield* put(postThreadFailure(error));
    if (hasStatus(error, 429))
      yield* follow(
        inDialog(
          'Sorry about that 😲',
          "Looks like you're posting a lot from a new account - You'll be able to post more in a few hours, so slow down until then!",
        ),
        isInFront(),
      );
    else {
      logError(error);
      const text = refusedOrKept(error);
      // The form of a request lies over the place where snacks show.
      if (name) yield* follow(inDialog('Your request couldn’t be sent', text), isInFront());
      else yield* put(enqueueGlobalSnack({ text: `Your post couldn’t be sent. ${text}`, about: 'post' }));
    }
  }
}

export const communityRequests = answering({
  changeBubbleStatusConf: {
    endpoint: changeBubbleStatus,
    policy: { latestPer: ({ bubbleId }) => bubbleId },
    onSuccess: (_, { bubbleId, joinedStatus, accessLevel }) =>
      joinedStatus === 'NO' || accessLevel === 'UNJOINED' ? closeBubblePages({ bubbleId }) : undefined,
    onFailure(error) {
      logError(error);
      return error.message ? inDialog('Sorry!', error.message) : undefined;
    },
  },
  fetchLikesConf: (user, { type, ...page }) => likes[type].fetch(user, page),
});

export const communityWatchers: Watcher[] = [
  watch(postThreadRequest, 'latest', postStagedThread),
  watch(
    likeObjRequest,
    { latestPer: ({ likableObjType, likableObjPk }) => `${likableObjType} ${likableObjPk}` },
    upvote,
  ),
];
