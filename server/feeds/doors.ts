/*
 * Builds feed sections that lead to live rooms, communities, gatherings, crews and festival
 * line-ups. They all go through door, which returns a list of one section or an empty list, so
 * callers spread the results without asking whether there was anything to show. doorsOf gathers
 * what belongs to one bubble, while doorsOfTown picks from all communities for the home feed.
 */
import type { FeedSection, Pk } from '../../app/state/records';
import { communities } from '../bubbles/bubbles';
import { belongsTo } from '../bubbles/members';
import { openCrews } from '../gatherings/crews';
import { openGatherings } from '../gatherings/gatherings';
import type { Call } from '../http/endpoint';
import { publicRooms } from '../spaces/spaces';
import type { Row } from '../world/rows';
import { dateIn } from '../world/zones';
import { section } from './section';

// Sections that lead to what has no tab of its own.

const IN_SECTION = 5;

type Titles = Pick<FeedSection, 'key' | 'title'> & Partial<FeedSection>;

/**
 * The titles are spread last and so win over the defaults, which is how the rooms get rid of
 * "More". Only the first five rows are handed on, and section then drops those that the viewer may
 * not see.
 */
const door = (call: Call, items: readonly Row[], titles: Titles) =>
  items.length === 0
    ? []
    : [
        section(call, items.slice(0, IN_SECTION), {
          more_text: 'More',
          widget: { type: 'STANDARD' },
          ...titles,
        }),
      ];

const roomDoor = (call: Call) =>
  door(call, publicRooms(call), { key: 'rooms', title: 'Live rooms', more_text: '', more_url: '' });

const communityDoor = (call: Call, all: readonly Row<'bubbles'>[]) =>
  door(
    call,
    all.filter(({ pk, date_start }) => !date_start && !belongsTo(call.world, pk, call.me)),
    {
      key: 'communities',
      title: 'Communities to discover',
      more_url: 'zephora://events?entity_type=communities',
    },
  );

const gatheringDoor = (call: Call, { pk, display_name }: Row<'bubbles'>) =>
  door(call, openGatherings(call, pk), {
    key: `gatherings${pk}`,
    title: `Gatherings in ${display_name}`,
    more_url: `zephora://gatherings?bubblePk=${pk}`,
  });

const crewDoor = (call: Call, { pk, display_name, date_start }: Row<'bubbles'>) =>
  date_start
    ? door(call, openCrews(call, pk), {
        key: `crews${pk}`,
        title: `Crews for ${display_name}`,
        more_url: `zephora://crews?bubblePk=${pk}`,
      })
    : [];

/** A festival's days: the fan chats of who plays, and the way to the first set. */
function lineupDoors(call: Call, { pk: bubble, display_name, timezone }: Row<'bubbles'>) {
  const { world } = call;
  return world.where('scheduleDays', { bubble }).flatMap(({ pk, name, date }) => {
    // A set counts for the day on which it starts where the festival is, not in UTC: a start at
    // 01:00 UTC on Saturday belongs to Friday in New York. Without a timezone UTC decides.
    const sets = world
      .where('subbles', { bubble })
      .filter(set => dateIn(timezone ?? 'UTC', Date.parse(set.datetime_start ?? '')) === date);
    const artists = sets.flatMap(({ pk: subble }) => world.where('artistSubbles', { subble }));
    const fans = artists.flatMap(({ artist_bubble }) => {
      const huddle = world.get('artistBubbles', artist_bubble)?.huddle;
      // An artist without a huddle, or whose chat is not found, adds nothing, because flatMap
      // drops the empty list.
      return world.get('convos', huddle) ?? [];
    });
    // A day without sets has no fans either, and door then returns nothing, so a link without a pk
    // is never shown.
    return door(call, fans, {
      key: `lineup${pk}`,
      title: `${name} at ${display_name}`,
      more_text: sets[0]?.name,
      more_url: `zephora://subbles/${sets[0]?.pk}`,
    });
  });
}

/** What a community has beside its posts. */
export const doorsOf = (call: Call, bubble: Row<'bubbles'>) => [
  ...crewDoor(call, bubble),
  ...lineupDoors(call, bubble),
  ...gatheringDoor(call, bubble),
];

/** What is on in town, for the home feed. */
export function doorsOfTown(call: Call) {
  const all = communities(call);
  // Gives the one community with the highest count, or none if there are no communities. The sort
  // is stable, so with counts of 2, 5 and 5 the second one is taken. If even the best count is 0,
  // door leaves the section out.
  const liveliest = (count: (pk: Pk) => number) =>
    all.toSorted((a, b) => count(b.pk) - count(a.pk)).slice(0, 1);
  return [
    ...roomDoor(call),
    ...communityDoor(call, all),
    ...liveliest(pk => openGatherings(call, pk).length).flatMap(bubble => gatheringDoor(call, bubble)),
    ...liveliest(pk => openCrews(call, pk).length).flatMap(bubble => crewDoor(call, bubble)),
  ];
}
