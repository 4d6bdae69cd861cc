/*
 * Works out the fields that threads, comments and albums gain when they are shown to somebody.
 * Likes, comments and ranks are counted or looked up in the world at the time of showing, so no
 * stored total has to be kept in step. Comments of threads and replies go through commentsFor,
 * which leaves out what the viewer may not see, so two people can get different totals for the
 * same post.
 */
import { membershipIn } from '../bubbles/members';
import { newestBy } from '../http/search';
import { maySee } from '../rights';
import { firstWithEnded, pksOf, type Shape, type View } from '../show/view';
import type { Row } from '../world/rows';

const ITEMS_IN_ALBUM = 12;
const REPLIES_SHOWN = 2;

const levelIn = ({ world }: View, bubble: number | null | undefined, peep: number) =>
  bubble ? membershipIn(world, bubble, peep)?.access_level : undefined;

const commentsFor = (view: View, where: Partial<Row<'forumComments'>>) =>
  view.world.where('forumComments', where).filter(comment => maySee(view, comment));

export const threadShape: Shape<'forumThreads'> = {
  hidden: ['last_comment_on'],
  // Whether notices are on follows the viewer's own followings row. Without one it is true for the
  // author and undefined for others, which matches likeThread, where an author counts as muted
  // only by an explicit false.
  fields(view, { pk, peep, bubble }) {
    const { world, me } = view;
    const likes = world.where('threadLikes', { forum_thread: pk });
    const following = world.find('followings', { forum_thread: pk, peep: me });
    return {
      total_likes: likes.length,
      has_liked: likes.some(like => like.peep === me),
      // Replies are counted by the comment that they answer.
      total_comments: commentsFor(view, { forum_thread: pk, parent_comment_id: null }).length,
      bubble_access_level: levelIn(view, bubble, peep),
      notifications_enabled: following?.notifications_enabled ?? (peep === me ? true : undefined),
    };
  },
};

export const commentShape: Shape<'forumComments'> = {
  fields(view, { pk, peep, forum_thread, active }) {
    const { world, me } = view;
    // A comment that is no longer active can still be shown as a place in the conversation, but
    // its contents are blanked and it gets no counts.
    if (!active) return { message: null, image_url: null, image_full_url: null, movie_url: null };
    const likes = world.where('commentLikes', { forum_comment: pk });
    const replies = commentsFor(view, { parent_comment_id: pk });
    return {
      // The app keeps replies by the id of the comment that they answer.
      parent_comment: undefined,
      num_likes: likes.length,
      total_likes: likes.length,
      has_liked: likes.some(like => like.peep === me),
      num_child_comments: replies.length,
      child_comments: pksOf(
        firstWithEnded(world.everyOf('forumComments', { parent_comment_id: pk }), REPLIES_SHOWN),
      ),
      bubble_access_level: levelIn(view, world.get('forumThreads', forum_thread)?.bubble, peep),
    };
  },
};

/** The album's posts: the chosen cover, then the newest. */
export const albumThreads = ({ world }: View, album: Row<'albums'>): Row<'forumThreads'>[] =>
  world
    .where('forumThreads', { album: album.pk })
    .toSorted(
      (a, b) =>
        Number(b.pk === album.cover_forum_thread) - Number(a.pk === album.cover_forum_thread) ||
        newestBy('created_on')(a, b),
    );

export const albumShape: Shape<'albums'> = {
  // An empty album gives a null cover and zeros. The comments are summed with their replies,
  // unlike total_comments of a thread, which leaves replies out. The items are added only up to
  // one step deep, at most 12 of them.
  fields(view, album, { steps }) {
    const threads = albumThreads(view, album);
    const count = (kind: 'threadLikes' | 'forumComments') =>
      threads.reduce((sum, { pk }) => sum + view.world.where(kind, { forum_thread: pk }).length, 0);
    return {
      // Without the chosen cover, the newest picture takes its place.
      cover_forum_thread: threads[0]?.pk ?? null,
      num_items: threads.length,
      num_likes: count('threadLikes'),
      num_comments: count('forumComments'),
      items:
        steps <= 1
          ? pksOf(threads.slice(0, ITEMS_IN_ALBUM)).map(id => ({ schema: 'forumThreads', id }))
          : undefined,
    };
  },
};
