/*
 * Fills the world with communities and their members, then with cities, and last with the
 * programme of one festival: days, stages, sets, artists and a fan chat for each artist. Records
 * are tied together by the keys that inserts return, or by display name through bubbleNamed. The
 * programme looks its festival up by name and counts from its start, so the communities have to be
 * sown before it.
 */
import { ONE_HOUR_MS } from '../../app/foundation/timing';
import type { Pk } from '../../app/state/records';
import { enrol } from '../bubbles/members';
import { seat } from '../chats/members';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { hoursAgo, onDay, wallClockZone } from './clock';
import { icon, photo, picture } from './pictures';
import { after, everybody, pkOf } from './sowPeople';
import { bubbles, cities, sets, type SeedBubble } from './texts/bubbles';

const weekday = new Intl.DateTimeFormat('en', { weekday: 'long', timeZone: wallClockZone });

export function bubbleNamed(world: World, name: string): Row<'bubbles'> {
  // A misspelt name in the seed texts stops the sowing here, instead of leaving a record without
  // its community.
  const bubble = world.find('bubbles', { display_name: name });
  if (!bubble) throw new Error(`There is no community called ${name} in the sample world`);
  return bubble;
}

export function sowBubble(world: World, seed: SeedBubble, index: number) {
  const [startsIn, days] = seed.dates ?? [];
  // Compared with undefined because a start of 0 means today. A start of 10 with 3 days runs from
  // noon on day 10 to 23:00 on day 12, as the first day counts.
  const starts = startsIn !== undefined && days !== undefined;
  const image = picture('festivals', seed.picture);
  const { pk } = world.insert('bubbles', {
    ...(seed.pk && { pk: seed.pk }),
    display_name: seed.name,
    info: seed.info,
    tinsel: seed.tinsel ?? null,
    address: seed.address ?? null,
    community_guidelines: seed.guidelines,
    info_url: seed.website ?? null,
    tags_text: seed.tags ?? '',
    promo_image_url: seed.hasPoster ? picture('wide', 1) : null,
    photo_url: image,
    icon_url: icon('festivals', seed.picture),
    creator: pkOf(seed.by),
    timezone: wallClockZone,
    date_start: starts ? onDay(world, startsIn, 12) : null,
    date_end: starts ? onDay(world, startsIn + days - 1, 23) : null,
    created_on: hoursAgo(world, 5000 - index),
  });
  const since = (hours: number) => ({
    created_on: hoursAgo(world, hours),
    updated_on: hoursAgo(world, hours),
  });
  const ofStaff = {
    joined_status: starts ? ('YES' as const) : null,
    accepted_guidelines_on: hoursAgo(world, 4999),
    ...since(4999),
  };
  enrol(world, pk, pkOf(seed.by), 'OWNER', ofStaff);
  // The first of the mods becomes ADMIN, those after them MOD.
  seed.mods?.forEach((mod, place) => enrol(world, pk, pkOf(mod), place ? 'MOD' : 'ADMIN', ofStaff));
  const staff = new Set([seed.by, ...(seed.mods ?? [])].map(pkOf));
  for (const peep of everybody) {
    // Staff are skipped so that they aren't enrolled again as STANDARD. With every = 3 and index
    // 1, peeps 2, 5 and 8 join; the index shifts the choice, so that communities of the same
    // density differ in members.
    if (staff.has(peep) || (peep + index) % seed.every !== 0) continue;
    enrol(world, pk, peep, 'STANDARD', {
      joined_status: starts ? (peep % 3 === 0 ? 'MAYBE' : 'YES') : null,
      ...since(2000 - peep * 11 - index * 7),
    });
  }
}

function sowLineup(world: World) {
  const festival = bubbleNamed(world, 'Lanternfall');
  const startMs = Date.parse(festival.date_start ?? '');
  // The festival starts at noon, hence the minus 12: day 1 at hour 20 is 24 + 20 - 12 = 32 hours
  // after the start. Without a start date the result is NaN and toISOString throws.
  const at = (day: number, hour: number) =>
    new Date(startMs + (day * 24 + hour - 12) * ONE_HOUR_MS).toISOString();
  const artistBubbles = new Map<string, Pk>();
  const stages = new Map<string, Pk>();

  for (const day of [0, 1, 2])
    world.insert('scheduleDays', {
      bubble: festival.pk,
      date: at(day, 12).slice(0, 10),
      name: weekday.format(new Date(at(day, 12))),
    });
  sets.forEach((set, index) => {
    // Sets on the same stage share one record, made when its name first comes up.
    const stage = stages.get(set.stage) ?? world.insert('stages', { name: set.stage }).pk;
    stages.set(set.stage, stage);
    const subble = world.insert('subbles', {
      bubble: festival.pk,
      name: set.name,
      stage,
      datetime_start: at(set.day, set.hour),
      datetime_end: at(set.day, set.hour + 2),
    });
    for (const name of set.artists) {
      // An artist who plays again keeps the photo and numbers of their first set; one first met at
      // index 2 has 900 + 2 * 4711 = 10322 followers.
      const known = world.find('artists', { name });
      const artist =
        known ??
        world.insert('artists', {
          name,
          photos: [photo(world, 0, 'artists', index + 1)],
          fb_page_num_followers: 900 + index * 4711,
          fb_page_name: index % 3 ? name.replace(/\W/g, '').toLowerCase() : null,
          soundcloud_name: index % 2 ? null : name.replace(/\W/g, '-').toLowerCase(),
        });
      // The fan chat is made only when the name is new to the map, so several sets lead to one
      // chat.
      const artist_bubble =
        artistBubbles.get(name) ??
        world.insert('artistBubbles', {
          artist: artist.pk,
          bubble: festival.pk,
          huddle: fanChat(world, name, festival.pk),
        }).pk;
      artistBubbles.set(name, artist_bubble);
      world.insert('artistSubbles', { artist: artist.pk, subble: subble.pk, artist_bubble });
    }
  });
}

function fanChat(world: World, name: string, bubble: Pk): Pk {
  const { pk } = world.insert('convos', {
    _model_type: 'Huddle',
    name: `${name} fans`,
    description: `Everybody who’ll be in the front row for ${name}.`,
    join_req_type: 'NONE',
    bubbles: [bubble],
    owner: pkOf('greta'),
    created_on: hoursAgo(world, 300),
    updated_on: hoursAgo(world, 200),
  });
  seat(world, pk, pkOf('greta'), 'OWNER');
  // The length of the name picks the fans, so names of equal length get the same four.
  for (const places of [3, 8, 15, 22]) seat(world, pk, after(name.length, places));
  return pk;
}

export function sowCommunities(world: World) {
  bubbles.forEach((seed, index) => sowBubble(world, seed, index));
  cities.forEach(([display_name, location_point], index) =>
    world.insert('bubbles', {
      display_name,
      info: `Everything that happens in ${display_name}.`,
      photo_url: picture('cities', index + 1),
      icon_url: icon('cities', index + 1),
      location_point,
      is_city: true,
    }),
  );
  sowLineup(world);
}
