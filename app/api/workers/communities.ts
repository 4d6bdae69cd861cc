/*
 * Handles posts, event requests, upvotes and changes of membership, from the request action to
 * what the user sees. A post request takes one of two paths: with a suggested name it becomes an
 * event request, otherwise the staged draft is sent. Both end in postThreadSuccess or, through
 * giveUp, in postThreadFailure. What the user is told depends on whether the screen they asked
 * from is still in front, so that is remembered before the request and asked again after it.
 * Upvotes run apart from this, with their own success and failure actions.
 */
import { call, delay, put, select } from 'typed-redux-saga';

import { showAlert } from '../../foundation/alert';
import { hasStatus, notSaved, ownWords, plainWords } from '../../foundation/errors';
import { LIKABLE_OBJ_TYPE, type LikableObjType } from '../../foundation/likes';
import { logError } from '../../foundation/log';
import {
  closeBubblePages,
  openUrl,
  popRoute,
  pushBubbleDetail,
  pushRoute,
} from '../../state/navigationActions';
import { selectLastRoutePushOn, selectStagedThread, selectUser } from '../../state/selectors/core';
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

/**
 * satisfies makes the compiler demand an entry for each likable type, while every function keeps
 * its own exact type.
 */
const likes = {
  [LIKABLE_OBJ_TYPE.THREAD]: { post: likeForumThread, fetch: fetchThreadLikes },
  [LIKABLE_OBJ_TYPE.COMMENT]: { post: likeForumComment, fetch: fetchCommentLikes },
} satisfies Record<LikableObjType, unknown>;

function* upvote({ likableObjPk, likableObjType, isPositive }: ReturnType<typeof likeObjRequest>) {
  // Names the object, as in 'forumThreads 1', so a new try withdraws the snack of the last failure
  // about this object and no other.
  const about = `${likableObjType} ${likableObjPk}`;
  yield* put(withdrawGlobalSnacks({ about }));
  try {
    const user = yield* select(selectUser);
    const response = yield* call(likes[likableObjType].post, likableObjPk, isPositive, user);
    yield* put(likeObjSuccess(response, likableObjType));
  } catch (error) {
    // Takes back the choice that the request action had already shown.
    yield* put(likeObjFailure(likableObjType, error, likableObjPk));
    logError(error);
    yield* put(enqueueGlobalSnack({ text: plainWords(error), about }));
  }
}

/** Shows where the new post has gone. */
function* showPost({ bubbleId, planId }: ThreadDestination, isMarketplace: boolean) {
  if (!isMarketplace) {
    // A post about plan 7 goes back one route and then opens that plan at its forum; without a
    // plan the way leads to the top.
    yield* put(popRoute({ toTop: !planId }));
    if (planId) yield* put(openUrl({ url: `zephora://plans/${planId}?forum=1` }));
    return;
  }
  // An offer without a bubbleId, null included, stands in the local marketplace.
  yield* put(
    bubbleId ? pushBubbleDetail(bubbleId, true) : pushRoute('zephoraLocal', { marketplaceSelected: true }),
  );
  // The tabs turn to the post in their next draw, and would close what had opened before.
  yield* delay(0);
  yield* put(pushRoute('friendInviter'));
  showAlert(
    'Invite friends to vouch',
    'Posts with vouches are displayed higher in the feed and more likely to be seen. Invite your friends to get started!',
  );
}

const TOO_MANY = inDialog(
  'Sorry about that 😲',
  "Looks like you're posting a lot from a new account - You'll be able to post more in a few hours, so slow down until then!",
);

/**
 * The common end of a failed post or event request. A 429 isn't logged, and its fixed dialog
 * replaces the news that the caller had prepared.
 */
function* giveUp(error: unknown, isInFront: boolean, news: Parameters<typeof follow>[0]) {
  yield* put(postThreadFailure(error));
  const isTooMany = hasStatus(error, 429);
  if (!isTooMany) logError(error);
  yield* follow(isTooMany ? TOO_MANY : news, isInFront);
}

function* postStaged(destination: ThreadDestination) {
  const isInFront = rememberScreen();
  yield* put(withdrawGlobalSnacks({ about: 'post' }));
  try {
    // The draft is read once. The same copy is sent and later decides where to lead the user, so
    // edits made while the request runs change neither.
    const staged = yield* select(selectStagedThread);
    const response = yield* call(postThread, yield* select(selectUser), { ...destination, ...staged });
    const linkUrl = `zephora://forum_threads/${response.result}`;
    // Has to be asked before showPost, which itself moves to another screen.
    const isWaitedFor = isInFront();
    if (isWaitedFor) yield* showPost(destination, staged.isMarketplace);
    // A list shows what one began there. After a restart none remembers, and the post would seem lost.
    const isShown = isWaitedFor && (yield* select(selectLastRoutePushOn)) !== null;
    // Tells of the post when the user has left, or when they are still here but no list remembers
    // that the post began there.
    if (!isShown) yield* put(enqueueGlobalSnack({ text: 'Your post is out.', linkUrl }));
    // Empties the staged draft, so it has to wait until the server has the post.
    yield* put(postThreadSuccess({ response }));
  } catch (error) {
    const text = notSaved('Your post', 'sent')(error);
    yield* giveUp(error, isInFront(), enqueueGlobalSnack({ text, about: 'post' }));
  }
}

function* requestEvent(name: string) {
  const isInFront = rememberScreen();
  try {
    const response = yield* call(postBubbleSuggestion, yield* select(selectUser), { name });
    yield* put(keepFormDraft({ form: 'event request' }));
    yield* put(enqueueGlobalSnack({ text: `“${name}” is on the Event Requests Board` }));
    // keepDraft spares the staged post, which has nothing to do with this form.
    yield* put(postThreadSuccess({ response, keepDraft: true }));
  } catch (error) {
    // Its form lies over the place where snacks show.
    yield* giveUp(error, isInFront(), inDialog('Sorry!', notSaved('Your request', 'sent')(error)));
  }
}

/**
 * The name is taken out of the payload, so it doesn't travel on with a destination. An empty name
 * counts as none, and the staged draft is sent.
 */
const post = ({ payload }: ReturnType<typeof postThreadRequest>) => {
  const { bubbleSuggestionName: name, ...destination } = payload;
  return name ? requestEvent(name) : postStaged(destination);
};

export const communityRequests = answering({
  changeBubbleStatusConf: {
    endpoint: changeBubbleStatus,
    policy: { latestPer: ({ bubbleId }) => bubbleId },
    // Returns the action that follows a success: the pages close after leaving, whether a festival
    // (NO) or a community (UNJOINED), and stay open after other changes.
    onSuccess: (_, { bubbleId, joinedStatus, accessLevel }) =>
      joinedStatus === 'NO' || accessLevel === 'UNJOINED' ? closeBubblePages({ bubbleId }) : undefined,
    onFailure(error) {
      logError(error);
      // An error without a message gives no dialog, as there would be nothing to read in it.
      return error.message ? inDialog('Sorry!', ownWords(error)) : undefined;
    },
  },
  // type only picks the endpoint; the rest of the payload is passed on as the page.
  fetchLikesConf: (user, { type, ...page }) => likes[type].fetch(user, page),
});

/**
 * An upvote replaces an earlier one that still runs only if both type and pk agree, so post 1 and
 * comment 1 don't disturb each other.
 */
export const communityWatchers: Watcher[] = [
  watch(postThreadRequest, 'latest', post),
  watch(
    likeObjRequest,
    { latestPer: ({ likableObjType, likableObjPk }) => `${likableObjType} ${likableObjPk}` },
    upvote,
  ),
];
