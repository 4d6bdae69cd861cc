/*
 * Keeps the albums that grow out of pictures posted in a bubble, and answers the requests for
 * them. An album has no list of its pictures: each forum thread carries the pk of its album, and
 * the album points back only to its cover. Filing, choosing a cover and the festival's row of
 * pictures all depend on that field, while albumThreads supplies the pictures wherever an album is
 * opened or judged.
 */
import { section } from '../feeds/section';
import { get, list, need, needNamed, patch, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { areFriends, matchOf } from '../people/relations';
import type { Deed } from '../rights';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { albumThreads } from './shapes';

const POSTS_IN_SECTION = 12;
const POPULAR_LIKES = 5;

/** Everybody has one album for each event; it begins with their first picture. */
export function fileInAlbum(world: World, thread: Row<'forumThreads'>): Row<'forumThreads'> {
  const { peep, bubble, image_url } = thread;
  // refuse does not return, so both values are set from here on.
  if (!bubble || !image_url) refuse(400, 'Albums hold photos and videos of events.');
  // The pair of person and bubble identifies an album. A first picture creates it and becomes its
  // cover; a second one finds it and leaves the cover as it is.
  const known = world.find('albums', { peep, bubble });
  const album = known ?? world.insert('albums', { peep, bubble, name: '', cover_forum_thread: thread.pk });
  return world.update('forumThreads', thread.pk, { album: album.pk });
}

/** The row of pictures above the forum of a festival. */
export function albumSection(call: Call, bubble: Row<'bubbles'>) {
  if (!bubble.date_start) return [];
  // The album field is what marks a thread as a picture here. The list is turned round before it
  // is cut, so the twelve that stay come from the end of the stored order.
  const pictures = call.world
    .where('forumThreads', { bubble: bubble.pk })
    .filter(({ album }) => album)
    .toReversed();
  return [
    section(call, pictures.slice(0, POSTS_IN_SECTION), {
      key: `bubbleAlbum${bubble.pk}`,
      title: `${bubble.display_name} Album`,
      more_text: 'More',
      more_url: `zephora://bubbles/${bubble.pk}/albums`,
      widget: {
        type: 'BUBBLE_ALBUM',
        bubble_name: bubble.display_name,
        create_url: `zephora://forum_threads/album_create?bubbleId=${bubble.pk}`,
      },
    }),
  ];
}

const needAlbum = (call: Call, deed?: Deed<'albums'>) => need(call, 'albums', 'album', deed);

function chooseCover(call: Call) {
  // The right to change the album is asked for before the cover is looked at.
  const album = needAlbum(call, 'change');
  const cover = needNamed(call, 'forumThreads', 'cover_forum_thread_id');
  // Without this an album could show a picture from somebody else's. A post that is in no album
  // fails as well.
  if (cover.album !== album.pk) refuse(400, 'The cover must be one of the album’s pictures.');
  return call.world.update('albums', album.pk, { cover_forum_thread: cover.pk });
}

function albumsOfBubble(call: Call) {
  const { world, me, query } = call;
  // Counts the likes over all pictures of the album: three pictures with 2, 2 and 1 likes make 5
  // and just pass as popular.
  const likes = (album: Row<'albums'>) =>
    albumThreads(call, album).reduce(
      (sum, { pk }) => sum + world.where('threadLikes', { forum_thread: pk }).length,
      0,
    );
  // The filters add up: an album must pass each one that is set, and a flag that is missing lets
  // everything through. Albums in which albumThreads finds nothing for this call are left out in
  // any case. Likes are counted last, and only if popular albums are asked for.
  return world.where('albums', { bubble: need(call, 'bubbles', 'bubble').pk }).filter(album => {
    const peep = album.peep ?? 0;
    return (
      albumThreads(call, album).length > 0 &&
      (!query.flag('filter_friends') || areFriends(world, me, peep)) &&
      (!query.flag('filter_matches') || !!matchOf(world, me, peep)) &&
      (!query.flag('filter_popular') || likes(album) >= POPULAR_LIKES)
    );
  });
}

export const albumEndpoints = [
  list('/albums', ({ world, query }) => {
    const [peep, bubble] = [query.pk('peep_id')?.toCompare, query.pk('bubble_id')?.toCompare];
    // Spreading undefined adds no key, so a missing id does not narrow the search; without both
    // ids all albums are returned.
    return world.where('albums', { ...(peep && { peep }), ...(bubble && { bubble }) }).toReversed();
  }),
  get('/albums/:album', needAlbum),
  patch('/albums/:album', chooseCover),
  list('/albums/:album/items', call => albumThreads(call, needAlbum(call))),
  list('/bubbles/:bubble/albums', albumsOfBubble),
];
