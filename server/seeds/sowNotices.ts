/*
 * Gives the people listed in introductions a short history of notifications. For one person,
 * noticesOf gathers entries with fixed ages and entries read from records in the world; sowNotices
 * then sorts them by age and turns them into rows. It looks up bubbles, rooms, places, requests,
 * comments and crushes, so these have to be sown before it runs.
 */
import { ONE_HOUR_MS } from '../../app/foundation/timing';
import type { FeedItemKey, Pk } from '../../app/state/records';
import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { bubbleNamed } from './sowCommunities';
import { after, pkOf } from './sowPeople';
import { introductions } from './texts/people';

interface SeedNotice {
  from: Pk;
  /** Follows the name of the one who caused it. */
  text: string;
  url?: string;
  about?: FeedItemKey;
  /**
   * Age counted back from the world's present, so a larger number means an older notice.
   */
  hours: number;
  /**
   * Leaves seen_on empty; without it the notice counts as seen one hour after it came.
   */
  isNew?: boolean;
}

/** What has happened to somebody lately, as far as it did happen. */
function noticesOf(world: World, peep: Pk): SeedNotice[] {
  const lanternfall = bubbleNamed(world, 'Lanternfall');
  const invitation = world.find('gatheringRequests', { peep_to: peep });
  const gathering = world.get('convos', invitation?.gathering);
  const superHey = world.find('crushes', { peep_to: peep });
  const thread = world.where('forumThreads', { peep }).find(({ last_comment_on }) => last_comment_on);
  // The last comment row by somebody else on that thread. If only the person's own comments are
  // there, this is undefined and the notice is left out below.
  const comment =
    thread &&
    world.where('forumComments', { forum_thread: thread.pk }).findLast(({ peep: author }) => author !== peep);
  const room = world.find('spaces', { name: 'The Listening Room' });
  const place = world.find('places', { name: 'Low Tide' });
  const accepted = world.find('friendRequests', { peep_from: peep, status: 'ACCEPTED' });
  // For theo this finds the accepted request to mara. For those without one, the person five
  // places on stands in, since relate makes friends at that distance unless theo is one of the
  // two.
  const friend = accepted?.peep_to ?? after(peep, 5);
  // A record made 90 minutes before the world's present gives 1.5; one without created_on gives 0.
  const hoursSince = ({ created_on }: { created_on?: string }) =>
    (world.now() - Date.parse(created_on ?? world.nowIso())) / ONE_HOUR_MS;
  return [
    {
      from: pkOf('kofi'),
      text: 'is setting up at **Low Tide** for the open jam',
      url: `zephora://places/${place?.pk}`,
      hours: 71,
    },
    {
      from: pkOf('otis'),
      text: 'opened **The Listening Room**. Come in, pick a record!',
      url: `zephora://spaces/${room?.pk}`,
      hours: 30,
    },
    ...(comment
      ? [
          {
            from: comment.peep,
            text: `commented: ${comment.message}`,
            about: { schema: 'forumThreads', id: thread.pk } as const,
            hours: hoursSince(comment),
          },
        ]
      : []),
    {
      from: after(peep, 9),
      text: `joined **${lanternfall.display_name}**`,
      url: `zephora://bubbles/${lanternfall.pk}`,
      hours: 50,
    },
    ...(superHey
      ? [
          {
            from: superHey.peep_from,
            text: 'sent you a Super Hey',
            url: `zephora://peeps/${superHey.peep_from}`,
            hours: hoursSince(superHey),
          },
        ]
      : []),
    {
      from: friend,
      text: 'accepted your friend request',
      url: `zephora://peeps/${friend}`,
      hours: 26,
    },
    ...(invitation && gathering
      ? [
          {
            from: gathering.owner ?? 0,
            text: `invited you to **${gathering.name}**`,
            url: `zephora://convos/${gathering.pk}`,
            hours: hoursSince(invitation),
          },
        ]
      : []),
    {
      from: after(peep, 1),
      text: 'is going out this week. See the plans!',
      url: `zephora://peeps/${after(peep, 1)}`,
      hours: 3,
      isNew: true,
    },
  ];
}

export function sowNotices(world: World) {
  for (const peep of Object.keys(introductions).map(pkOf)) {
    // Oldest first, so rows go in by the order of events; the fixed ones come as 71, 50, 30, 26
    // and 3.
    const notices = noticesOf(world, peep).toSorted((a, b) => b.hours - a.hours);
    for (const { from, text, url, about, hours, isNew } of notices) {
      const author = world.get('peeps', from);
      // The version with bold marks is kept as text_md, and the plain text is made from it by
      // dropping the '**'.
      const text_md = `**${author?.first_name}** ${text}`;
      const created_on = hoursAgo(world, hours);
      world.insert('notifications', {
        peep,
        from,
        text: text_md.replaceAll('**', ''),
        text_md,
        image_url: author?.photos[0]?.image_thumb_url,
        custom: url ? JSON.stringify({ url }) : null,
        content_link_object: about,
        seen_on: isNew ? null : hoursAgo(world, hours - 1),
        created_on,
        updated_on: created_on,
      });
    }
  }
}
