import type { Pk } from '../../app/state/records';
import { fileInAlbum } from '../forum/albums';
import { mentioned } from '../forum/threads';
import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { picture } from './pictures';
import { bubbleNamed } from './sowCommunities';
import { after, everybody, pkOf } from './sowPeople';
import { introductions } from './texts/people';
import { albumPosts, posts, suggestions, type SeedPost } from './texts/talk';

/** Some people like everything a little, everybody likes something. */
const likers = (seed: number) => everybody.filter(pk => (pk * 7 + seed * 13) % 11 < 1 + (seed % 4));

function withPicture(number?: number, hasVideo = false) {
  const image_url = number ? picture('posts', number) : null;
  return {
    image_url,
    movie_url: hasVideo ? image_url?.replace('.jpg', '.mp4') : null,
    image_full_url: image_url,
    image_thumb_url: image_url,
    aspect_ratio: number ? 1.25 : null,
  };
}

function sowPost(world: World, seed: SeedPost, index: number) {
  const created_on = hoursAgo(world, seed.hours);
  const thread = world.insert('forumThreads', {
    peep: pkOf(seed.by),
    bubble: seed.bubble ? bubbleNamed(world, seed.bubble).pk : null,
    message: seed.text,
    is_marketplace: !!seed.market,
    show_on_timeline: true,
    peep_tags: mentioned(world, seed.text),
    created_on,
    updated_on: created_on,
    ...withPicture(seed.picture, seed.hasVideo),
  });
  for (const peep of likers(index)) world.insert('threadLikes', { forum_thread: thread.pk, peep });

  const comment = (by: string, message: string, parent_comment_id: Pk | null, order: number) => {
    const written = hoursAgo(world, seed.hours * (1 - 0.2 * (order + 1)));
    world.update('forumThreads', thread.pk, { last_comment_on: written });
    return world.insert('forumComments', {
      peep: pkOf(by),
      forum_thread: thread.pk,
      parent_comment_id,
      message,
      created_on: written,
      updated_on: written,
    }).pk;
  };
  seed.comments?.forEach(([by, text, reply], order) => {
    const pk = comment(by, text, null, order);
    for (const peep of likers(pk).slice(0, 3)) world.insert('commentLikes', { forum_comment: pk, peep });
    if (reply) comment(...reply, pk, order + 0.5);
  });
}

export function sowPosts(world: World) {
  posts.toSorted((a, b) => b.hours - a.hours).forEach((seed, index) => sowPost(world, seed, index));
  albumPosts.forEach(([by, bubble, message, number], index) => {
    const created_on = hoursAgo(world, 70 - index);
    const thread = world.insert('forumThreads', {
      peep: pkOf(by),
      bubble: bubbleNamed(world, bubble).pk,
      message,
      album_only: true,
      show_on_timeline: true,
      created_on,
      ...withPicture(number),
    });
    for (const peep of likers(index + 2)) world.insert('threadLikes', { forum_thread: thread.pk, peep });
    fileInAlbum(world, thread);
  });
  suggestions.forEach((name, index) => {
    const thread = world.insert('forumThreads', {
      peep: pkOf('greta'),
      bubble: null,
      message: '',
      bubble_suggestion: { name },
      created_on: hoursAgo(world, 80 + index),
    });
    for (const peep of likers(index + 5)) world.insert('threadLikes', { forum_thread: thread.pk, peep });
  });
  sowNotices(world);
}

function sowNotices(world: World) {
  for (const handle of Object.keys(introductions)) {
    const peep = pkOf(handle);
    const [first, second, third] = [1, 5, 9].map(places => world.get('peeps', after(peep, places)));
    const lanternfall = bubbleNamed(world, 'Lanternfall');
    const notices = [
      {
        from: third,
        text: `**${third?.first_name}** joined **${lanternfall.display_name}**`,
        url: `zephora://bubbles/${lanternfall.pk}`,
        hours: 50,
        seen: true,
      },
      {
        from: second,
        text: `**${second?.first_name}** accepted your friend request`,
        url: `zephora://peeps/${second?.pk}`,
        hours: 26,
        seen: true,
      },
      {
        from: first,
        text: `**${first?.first_name}** is going out this week. See the plans!`,
        url: `zephora://peeps/${first?.pk}`,
        hours: 3,
        seen: false,
      },
    ];
    for (const { from, text, url, hours, seen } of notices) {
      const created_on = hoursAgo(world, hours);
      world.insert('notifications', {
        peep,
        text: text.replaceAll('**', ''),
        text_md: text,
        image_url: from?.photos[0]?.image_thumb_url,
        custom: JSON.stringify({ url }),
        seen_on: seen ? hoursAgo(world, hours - 1) : null,
        created_on,
        updated_on: created_on,
      });
    }
  }
}
