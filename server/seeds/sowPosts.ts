/*
 * Writes the forum: posts with comments and likes, album pictures, suggestions for bubbles and a
 * thread where newcomers say hello. sowPost and sowAlbumPicture make threads, and sowComment adds
 * to one and moves its last_comment_on. Likes come from likers, which computes them from numbers
 * instead of chance. Bubbles, plans and friendships are looked up on the way, so they have to be
 * sown before the posts that need them.
 */
import type { Pk } from '../../app/state/records';
import { fileInAlbum } from '../forum/albums';
import { mentioned } from '../forum/threads';
import { friendsOf } from '../people/relations';
import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { picture, type Subject } from './pictures';
import { bubbleNamed } from './sowCommunities';
import { everybody, pkOf } from './sowPeople';
import {
  albumPosts,
  captions,
  laterPosts,
  posts,
  suggestions,
  ticketGuide,
  type SeedPost,
} from './texts/posts';
import { hellos } from './texts/visitors';

/** Some people like everything a little, everybody likes something. */
const likers = (seed: number) => everybody.filter(pk => (pk * 7 + seed * 13) % 11 < 1 + (seed % 4));

/** Width by height, as they were drawn. */
const aspects: Partial<Record<Subject, number>> = { posts: 1, festivals: 1.5, wide: 3.2, tall: 0.4 };

/**
 * Without a number there is no image and no ratio. A video has the path of its picture with .mp4
 * in place of .jpg.
 */
function withPicture(subject: Subject, number?: number, hasVideo = false) {
  const image_url = number ? picture(subject, number) : null;
  return {
    image_url,
    movie_url: hasVideo ? image_url?.replace('.jpg', '.mp4') : null,
    image_full_url: image_url,
    image_thumb_url: image_url,
    aspect_ratio: number ? aspects[subject] : null,
  };
}

interface SeedComment {
  thread: Pk;
  parent?: Pk;
  peep: Pk;
  message: string;
  hours: number;
}

function sowComment(world: World, { thread, parent, peep, message, hours }: SeedComment): Pk {
  const written = hoursAgo(world, hours);
  // Overwritten by the latest call, not by the latest time, so the comments of one thread have to
  // be sown from oldest to newest.
  world.update('forumThreads', thread, { last_comment_on: written });
  const { pk } = world.insert('forumComments', {
    peep,
    forum_thread: thread,
    parent_comment_id: parent ?? null,
    message,
    created_on: written,
    updated_on: written,
  });
  // The comment's pk is the seed. With seed 3, those whose (pk * 7 + 39) % 11 is under 4 like it,
  // such as pk 1 with 46 % 11 = 2. A comment takes the first three of them, a reply just one.
  for (const liker of likers(pk).slice(0, parent ? 1 : 3))
    world.insert('commentLikes', { forum_comment: pk, peep: liker });
  return pk;
}

function sowPost(world: World, seed: SeedPost, index: number): Pk {
  const created_on = hoursAgo(world, seed.hours);
  const author = pkOf(seed.by);
  const { pk: thread } = world.insert('forumThreads', {
    ...(seed.pk && { pk: seed.pk }),
    peep: author,
    bubble: seed.bubble ? bubbleNamed(world, seed.bubble).pk : null,
    plan: seed.plan ? world.find('plans', { name: seed.plan })?.pk : null,
    message: seed.text,
    is_marketplace: !!seed.market,
    show_on_timeline: true,
    peep_tags: mentioned({ world, me: author }, seed.text),
    created_on,
    updated_on: created_on,
    ...withPicture(seed.shape ?? 'posts', seed.shape ? 1 : seed.picture, seed.hasVideo),
  });
  // For what somebody sells, only their friends vouch.
  const friends = friendsOf(world, author);
  for (const peep of likers(index).filter(one => !seed.market || friends.has(one)))
    world.insert('threadLikes', { forum_thread: thread, peep });

  // Flattens comments and their replies into one list of pairs, so a comment with two replies
  // counts as 3.
  const all = seed.comments?.flatMap(([by, text, ...replies]) => [[by, text], ...replies]).length ?? 0;
  let written = 0;
  // Keeps the comments between the post and now: for a post 10 hours old with 3 comments the ages
  // are 7.75, 5.5 and 3.25. A call counts one up, so it has to be made once per comment, in the
  // order of writing.
  const hoursOfNext = () => seed.hours * (1 - (0.9 * ++written) / (all + 1));
  for (const [by, message, ...replies] of seed.comments ?? []) {
    const parent = sowComment(world, { thread, peep: pkOf(by), message, hours: hoursOfNext() });
    for (const [other, reply] of replies)
      sowComment(world, { thread, parent, peep: pkOf(other), message: reply, hours: hoursOfNext() });
  }
  return thread;
}

/**
 * A negative age puts the post in the future: 2 becomes -2.
 */
export const sowLaterPosts = (world: World) =>
  laterPosts.forEach(([inHours, by, text], index) => sowPost(world, { by, text, hours: -inHours }, index));

export const sowTicketGuide = (world: World) => sowPost(world, ticketGuide, 3);

/** Where newcomers say hello, one after the other. */
export function sowHellos(world: World, newcomers: readonly Pk[]) {
  const thread = sowPost(
    world,
    {
      by: 'yuki',
      text: 'New here? Say hello below: where you’re from, and one thing you can do. I’ll start: Yuki, noodles.',
      bubble: 'New in Town',
      hours: 79,
    },
    7,
  );
  const helpers = ['mara', 'yuki', 'ivy'].map(pkOf);
  hellos.forEach((message, index) => {
    // Hellos are 3.3 hours apart, so a reply one hour later still comes before the next hello and
    // last_comment_on keeps rising. The newcomers have to be at least as many as the hellos.
    const hours = 76 - index * 3.3;
    const parent = sowComment(world, { thread, peep: newcomers[index], message, hours });
    // Hellos 0, 4 and 8 are answered by mara, yuki and ivy in turn, since 4 % 3 is 1 and 8 % 3 is
    // 2.
    if (index % 4 === 0)
      sowComment(world, {
        thread,
        parent,
        peep: helpers[index % helpers.length],
        message: 'Welcome! 💛 Picnic on Saturday, yellow blanket.',
        hours: hours - 1,
      });
  });
}

interface AlbumPicture {
  peep: Pk;
  bubble: string;
  message: string;
  hours: number;
  subject?: Subject;
  number: number;
}

function sowAlbumPicture(
  world: World,
  { peep, bubble, message, hours, subject = 'posts', number }: AlbumPicture,
) {
  const created_on = hoursAgo(world, hours);
  const thread = world.insert('forumThreads', {
    peep,
    bubble: bubbleNamed(world, bubble).pk,
    message,
    album_only: true,
    show_on_timeline: true,
    created_on,
    updated_on: created_on,
    ...withPicture(subject, number),
  });
  for (const liker of likers(thread.pk))
    world.insert('threadLikes', { forum_thread: thread.pk, peep: liker });
  fileInAlbum(world, thread);
}

/** Everybody who was at the harbour has some pictures of it; one of them has too many. */
export function sowHarbourAlbums(world: World, guests: readonly Pk[]) {
  const albums = guests.map((peep, index) => ({ peep, size: 1 + (index % 4) }));
  for (const { peep, size } of [...albums, { peep: pkOf('greta'), size: 14 }])
    for (let index = 0; index < size; index++) {
      // Switches between odd and even from one picture to the next, so a person's pictures
      // alternate between the two subjects. 103 gives number 18 of the posts; 104 is itself the
      // number among the festivals.
      const turn = peep + index;
      sowAlbumPicture(world, {
        peep,
        bubble: 'Harbour Lights',
        message: captions[(peep * 3 + index) % captions.length],
        hours: 120 + ((peep * 5 + index) % 400),
        ...(turn % 2 ? { number: 15 + (turn % 10) } : { subject: 'festivals', number: turn }),
      });
    }
}

export function sowPosts(world: World) {
  // Sown from oldest to newest. The index after sorting also picks the likers, so a post added in
  // between changes the likes of the newer ones.
  posts.toSorted((a, b) => b.hours - a.hours).forEach((seed, index) => sowPost(world, seed, index));
  albumPosts.forEach(([by, bubble, message, number], index) =>
    sowAlbumPicture(world, { peep: pkOf(by), bubble, message, hours: 70 - index, number }),
  );
  suggestions.forEach((name, index) => {
    const thread = world.insert('forumThreads', {
      peep: pkOf(index % 2 ? 'emil' : 'greta'),
      bubble: null,
      message: '',
      bubble_suggestion: { name },
      created_on: hoursAgo(world, 80 + index),
    });
    for (const peep of likers(index + 5)) world.insert('threadLikes', { forum_thread: thread.pk, peep });
  });
}
