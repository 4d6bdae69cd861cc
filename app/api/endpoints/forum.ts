/*
 * Talks to the server about forum threads, their comments, likes and albums. Plain requests are
 * descriptions of path, query, body and answer handed to a helper, while reading a single thread
 * and giving likes call the client directly. Answers go through a schema into entities keyed by pk
 * plus a result. Where an answer does not show a consequence on another record, such as a thread
 * gaining a comment, the endpoint adds a partial record for it. Deleting marks the record inactive
 * instead of dropping it.
 */
import { LIKE_STATUS } from '../../foundation/likes';
import type { NormalizedResponse, Pk } from '../../state/records';
import { Schemas } from '../../state/schemas';
import type { Requester } from '../../state/selectors/core';
import { zephoraJsonGet, zephoraJsonSwitch } from '../client';
import {
  asking,
  get,
  listOf,
  one,
  partial,
  patch,
  photoFile,
  post,
  remove,
  toggle,
  videoFile,
  withFields,
  type Endpoint,
  type EndpointOf,
} from '../endpoint';
import { MultipartForm } from '../MultipartForm';

type ByThread = { forumThreadPk: Pk };

const PAGE_SIZE = 20;
const toThread = one(Schemas.FORUM_THREAD);
const toComment = one(Schemas.FORUM_COMMENT);

export interface ThreadForm {
  formKey?: string;
  text: string;
  imageUrl?: string | null;
  movieUrl?: string | null;
  movieType?: string | null;
  bubbleId?: Pk | null;
  planId?: Pk | null;
  isMarketplace: boolean;
  notifyOnCreate: boolean;
  showOnTimeline: boolean;
  albumOnly?: boolean;
  inAlbum?: boolean;
}

export const postThread: Endpoint<ThreadForm, NormalizedResponse<Pk>> = post({
  path: () => '/forum_threads',
  formKey: thread => thread.formKey,
  // Compares the thread that came back with the form that was sent. Texts match apart from outer
  // white space, so " Hi " equals "Hi", and a missing bubble or plan counts the same as null on
  // both sides. Pictures and the timeline and album flags take no part in the comparison.
  isAsSent(body, { text, bubbleId, planId, isMarketplace }) {
    const { entities, result } = toThread(body);
    const made = entities.forumThreads?.[result];
    return (
      (made?.message ?? '').trim() === text.trim() &&
      (made?.bubble ?? null) === (bubbleId ?? null) &&
      (made?.plan ?? null) === (planId ?? null) &&
      !!made?.is_marketplace === isMarketplace
    );
  },
  // A multipart form, because the picture and the movie travel as files in the same request as the
  // text fields.
  body: (thread, me) =>
    new MultipartForm([
      ['peep_id', me],
      ['message', thread.text],
      ['is_marketplace', thread.isMarketplace],
      ['notify_on_create', thread.notifyOnCreate],
      ['show_on_timeline', thread.showOnTimeline],
      ['album_only', thread.albumOnly],
      ['in_album', thread.inAlbum],
      ['bubble_id', thread.bubbleId],
      ['plan_id', thread.planId],
      ['image', photoFile(thread.imageUrl, me)],
      ['movie', videoFile(thread.movieUrl, me, thread.movieType)],
    ]),
  answer: toThread,
});

export const patchThread: EndpointOf<'patchForumThreadConf'> = patch({
  path: ({ forumThreadPk }) => `/forum_threads/${forumThreadPk}`,
  body: ({ showOnTimeline, inAlbum, isMarketplace }) => ({
    show_on_timeline: showOnTimeline,
    in_album: inAlbum,
    is_marketplace: isMarketplace,
  }),
  answer: toThread,
});

export const fetchSingleThread: EndpointOf<'fetchSingleThreadConf'> = asking(
  async (requester, { forumThreadPk }) => {
    // With the status handled here, a missing thread can become a record instead of an error.
    const body = await zephoraJsonGet(`/forum_threads/${forumThreadPk}`, null, requester, {
      handleStatusManually: true,
    });
    // The status is read from the body; a body without one counts as 200.
    const status = Number(body.status_code ?? 200);
    // A thread that is gone is an ordinary outcome: the caller still gets its pk as the result,
    // and the record is marked inactive.
    if (status === 404)
      return { entities: partial('forumThreads', forumThreadPk, { _inactive: true }), result: forumThreadPk };
    // Other failures, such as 500, reject, so the caller does not take them for a missing thread.
    if (status >= 400) throw new Error(`Sorry something went wrong with code ${status}!`);
    // Clears the mark that an earlier 404 or a deletion may have left on the record.
    return toThread({ ...body, _inactive: false });
  },
);

/**
 * The second function builds the change from the parameters alone, so nothing is read from the
 * server's answer.
 */
export const deleteForumThread = remove<ByThread>(
  ({ forumThreadPk }) => `/forum_threads/${forumThreadPk}`,
  ({ forumThreadPk }) => partial('forumThreads', forumThreadPk, { _inactive: true }),
);

/**
 * Giving and withdrawing a like are the same request with a different status, so repeating one
 * states the same wish again instead of flipping it.
 */
const like = async (path: string, isPositive: boolean, requester: Requester | null) =>
  zephoraJsonSwitch(path, { status: isPositive ? LIKE_STATUS.UP : LIKE_STATUS.NEUTRAL }, requester, {
    isPatient: true,
  });

export const likeForumThread = async (forumThreadPk: Pk, isPositive: boolean, requester: Requester | null) =>
  toThread(await like(`/forum_threads/${forumThreadPk}/likes`, isPositive, requester));
export const likeForumComment = async (
  forumCommentPk: Pk,
  isPositive: boolean,
  requester: Requester | null,
) => toComment(await like(`/forum_comments/${forumCommentPk}/likes`, isPositive, requester));

type LikesPage = { pk: Pk; offset: number };
/**
 * Keeps just the offset of the parameters and adds the page size: an offset of 40 asks for items
 * 41 to 60. Keys such as pk or forumThreadPk stay out of the query.
 */
const pageFrom = <P extends { offset: number }>({ offset }: P) => ({ offset, limit: PAGE_SIZE });

export const fetchThreadLikes: Endpoint<LikesPage, NormalizedResponse<Pk[]>> = get({
  path: ({ pk }) => `/forum_threads/${pk}/likes`,
  query: pageFrom,
  answer: listOf(Schemas.THREAD_LIKE),
});
export const fetchCommentLikes: Endpoint<LikesPage, NormalizedResponse<Pk[]>> = get({
  path: ({ pk }) => `/forum_comments/${pk}/likes`,
  query: pageFrom,
  answer: listOf(Schemas.COMMENT_LIKE),
});

export const postPeepForumThread: EndpointOf<'patchPeepForumThreadConf'> = toggle({
  path: ({ forumThreadPk }) => `/forum_threads/${forumThreadPk}/peep_forum_threads`,
  body: ({ forumThreadPk, notificationsEnabled }) => ({
    forum_thread_id: forumThreadPk,
    notifications_enabled: notificationsEnabled,
  }),
  answer: toThread,
});

export const postComment: EndpointOf<'postCommentConf'> = post({
  path: ({ forumThreadPk }) => `/forum_threads/${forumThreadPk}/comments`,
  isPatient: true,
  body: ({ parentCommentId, text, imageUri, movieUri, movieType }, me) =>
    new MultipartForm([
      ['peep_id', me],
      ['parent_comment_id', parentCommentId],
      ['message', text ?? ''],
      ['image', photoFile(imageUri, me)],
      ['movie', videoFile(movieUri, me, movieType)],
    ]),
  // A new comment has to be hung on its parent, or it would be known without being listed
  // anywhere. A reply goes into child_comments of the comment it answers, any other into comments
  // of the thread. Comment 9 on thread 3 gives thread 3 the list [9], which names the new one
  // alone and so relies on the merge to keep those already known.
  answer(body, { forumThreadPk, parentCommentId }) {
    const response = toComment(body);
    const { entities, result } = response;
    if (parentCommentId)
      return withFields(response, 'forumComments', parentCommentId, { child_comments: [result] });
    return {
      entities: { ...entities, ...partial('forumThreads', forumThreadPk, { comments: [result] }) },
      result,
    };
  },
});

export const fetchComments: EndpointOf<'fetchCommentsConf'> = get({
  path: ({ forumThreadPk }) => `/forum_threads/${forumThreadPk}/comments`,
  query: pageFrom,
  // Here the result is a list of pks, one page of them, and the same list is written to the thread
  // as its comments. An empty page gives an empty list.
  answer(body, { forumThreadPk }) {
    const { entities, result } = listOf(Schemas.FORUM_COMMENT)(body);
    return {
      entities: { ...entities, ...partial('forumThreads', forumThreadPk, { comments: result }) },
      result,
    };
  },
});

export const deleteForumComment = remove<{ forumCommentPk: Pk }>(
  ({ forumCommentPk }) => `/forum_comments/${forumCommentPk}`,
  ({ forumCommentPk }) => partial('forumComments', forumCommentPk, { _inactive: true }),
);

export const fetchAlbum: Endpoint<{ albumId: Pk }, NormalizedResponse<Pk>> = get({
  path: ({ albumId }) => `/albums/${albumId}`,
  answer: one(Schemas.ALBUM),
});

export const patchAlbum: Endpoint<{ albumId: Pk; coverForumThreadId: Pk }, NormalizedResponse<Pk>> = patch({
  path: ({ albumId }) => `/albums/${albumId}`,
  // The cover is chosen by naming a thread, not a photo.
  body: ({ coverForumThreadId }) => ({ cover_forum_thread_id: coverForumThreadId }),
  answer: one(Schemas.ALBUM),
});
