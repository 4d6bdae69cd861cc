/*
 * Handles the comments below a post: listing, writing, removing and liking them. Writing does the
 * most: it checks thread, content, parent and pace, stores the comment, stamps the thread and then
 * notifies those whom listeners names. Comments and replies share one table and differ only in
 * parent_comment_id, which is null at the top level.
 */
import { LIKE_STATUS } from '../../app/foundation/likes';
import { FORUMTHREAD_CHAR_LIMIT } from '../../app/foundation/limits';
import { list, named, need, post, remove, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { slowDown } from '../http/slowDown';
import { md, notify } from '../notices/notify';
import { nameOf } from '../people/person';
import type { Deed } from '../rights';
import type { Row } from '../world/rows';
import { mentioned, needThread } from './threads';

const FLOOD = { most: 20, spanMs: 60_000 };

const needComment = (call: Call, deed?: Deed<'forumComments'>) =>
  need(call, 'forumComments', 'comment', deed);

/** The author of the post, of the comment that is answered, who follows and who is named; each once. */
function listeners(call: Call, thread: Row<'forumThreads'>, comment: Row<'forumComments'>): Set<number> {
  // The muted are taken out last, so muting a post wins over every reason to be told, even over
  // having written it. With author 1, answered person 2, follower 3 and a mention of 1, the set is
  // 1, 2 and 3; if 2 has muted the post, 1 and 3 remain.
  const { world } = call;
  const followings = world.where('followings', { forum_thread: thread.pk });
  const muted = followings.filter(one => !one.notifications_enabled).map(({ peep }) => peep);
  const answered = world.get('forumComments', comment.parent_comment_id)?.peep;
  const following = followings.filter(one => one.notifications_enabled).map(({ peep }) => peep);
  const all = new Set([
    thread.peep,
    ...(answered ? [answered] : []),
    ...following,
    ...mentioned(call, comment.message),
  ]);
  for (const peep of muted) all.delete(peep);
  return all;
}

function postComment(call: Call) {
  const { world, me, body } = call;
  const thread = needThread(call, 'answer');
  const message = body.text('message', FORUMTHREAD_CHAR_LIMIT) ?? '';
  const [image, movie] = [body.file('image'), body.file('movie')];
  // A movie alone does not do; it needs a text or an image beside it.
  if (!message && !image) refuse(400, 'A comment needs a text or a photo.');
  const parent = named(call, 'forumComments', 'parent_comment_id', 'answer');
  // A parent from another post would tie the reply to a thread in which it is not listed.
  if (parent && parent.forum_thread !== thread.pk) refuse(400, 'This comment belongs to another post.');
  // Stands after the other checks and before the insert, so a comment that comes too fast leaves
  // no row and notifies nobody.
  slowDown(world, world.where('forumComments', { peep: me }), FLOOD);

  // If comment 11 is a reply to 10, an answer to 11 is stored with parent 10, just as an answer to
  // 10 itself.
  const comment = world.insert('forumComments', {
    peep: me,
    forum_thread: thread.pk,
    // Replies go one level deep: an answer to a reply stands beside it.
    parent_comment_id: parent ? (parent.parent_comment_id ?? parent.pk) : null,
    message,
    movie_url: movie?.url ?? null,
    image_url: image?.url ?? null,
    image_full_url: image?.url ?? null,
    aspect_ratio: image?.aspectRatio ?? null,
  });
  // Takes the comment's own time instead of asking the clock again, so the two agree exactly.
  world.update('forumThreads', thread.pk, { last_comment_on: comment.created_on });
  for (const peep of listeners(call, thread, comment))
    notify(world, peep, {
      text: md`**${nameOf(world, me)}** commented: ${message || (movie ? 'a video' : 'a photo')}`,
      from: me,
      about: { schema: 'forumThreads', id: thread.pk },
      unless: 'notifications_for_comments',
    });
  return comment;
}

function deleteComment(call: Call) {
  const comment = needComment(call, 'remove');
  // The row stays and is only marked, so replies that point to it still have their parent.
  call.world.update('forumComments', comment.pk, { active: false });
}

function likeComment(call: Call) {
  const { world, me } = call;
  const comment = needComment(call, 'answer');
  const known = world.find('commentLikes', { forum_comment: comment.pk, peep: me });
  // Anything but UP, also a missing status, counts as taking the like back.
  const likes = call.body.oneOf('status', Object.keys(LIKE_STATUS)) === LIKE_STATUS.UP;
  // Only a difference between the stored and the wanted state is written, so sending the same
  // status twice does not add a second like.
  if (known && !likes) world.update('commentLikes', known.pk, { active: false });
  if (!known && likes) world.insert('commentLikes', { forum_comment: comment.pk, peep: me });
  return comment;
}

/**
 * The list of a post gives only top-level comments; replies are fetched for each comment through
 * child_comments. Each of these lists looks up its thread or comment first, so it is built only
 * for one that the call can reach.
 */
export const commentEndpoints = [
  list('/forum_threads/:thread/comments', call =>
    call.world.everyOf('forumComments', { forum_thread: needThread(call).pk, parent_comment_id: null }),
  ),
  post('/forum_threads/:thread/comments', postComment),
  list('/forum_comments/:comment/child_comments', call =>
    call.world.everyOf('forumComments', { parent_comment_id: needComment(call).pk }),
  ),
  remove('/forum_comments/:comment', deleteComment),
  list('/forum_comments/:comment/likes', call =>
    call.world.where('commentLikes', { forum_comment: needComment(call).pk }).toReversed(),
  ),
  post('/forum_comments/:comment/likes', likeComment),
];
