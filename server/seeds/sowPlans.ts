/*
 * Sows the places and three kinds of plans that refer to them: events with guests and a chat,
 * check-ins that are going on now, and stories that cover four days. Places go in first because
 * placeNamed throws for an unknown name, and the town itself is one of them. Events come before
 * stories, since a story looks for an event by the same creator. The three kinds share one table
 * and differ in the fields they fill.
 */
import { DAY_MS } from '../../app/foundation/timing';
import type { Pk } from '../../app/state/records';
import { seat } from '../chats/members';
import { openPlanChat } from '../plans/plans';
import { isOfThisWeek } from '../plans/rules';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { weekStart } from '../world/zones';
import { hoursAgo, onDay, wallClockZone } from './clock';
import { picture } from './pictures';
import { talk } from './sowChats';
import { bubbleNamed } from './sowCommunities';
import { after, hey, pkOf } from './sowPeople';
import { areas, town } from './texts/people';
import {
  checkIns,
  events,
  places,
  spots,
  stories,
  storyAnswers,
  zones,
  type SeedEvent,
} from './texts/places';

/**
 * One letter stands for one day of a story; a dot leaves the day without an answer.
 */
const ANSWERS: Record<string, 'GOING' | 'MAYBE' | ''> = { G: 'GOING', M: 'MAYBE', '.': '' };

function placeNamed(world: World, name: string): Row<'places'> {
  const place = world.find('places', { name });
  if (!place) throw new Error(`There is no place called ${name} in the sample world`);
  return place;
}

const at = ({ pk, name, address, location_point }: Row<'places'>) => ({
  place: pk,
  location_name: name,
  address,
  location_point,
});

function sowEvent(world: World, seed: SeedEvent) {
  const creator = pkOf(seed.by);
  const spot = places.find(([name]) => name === seed.place)?.[1];
  // A place whose spot has no zone of its own falls back to the wall clock zone. The event's hours
  // are read in the zone chosen here.
  const timezone = (spot && zones[spot]) ?? wallClockZone;
  // People hear of an event, and join it, before it happens.
  const hoursSince = 24 * Math.max(0, -seed.day);
  // An event two days ago has hoursSince 48 and is created 48 + 200 + 2 = 250 hours ago; one five
  // days ahead has 0 and is created 195 hours ago.
  const plan = world.insert('plans', {
    name: seed.name,
    description_public: seed.text,
    creator,
    visibility: seed.for ?? 'PUBLIC',
    external_url: seed.tickets ?? '',
    verified: !!seed.verified,
    bubble: seed.bubble ? bubbleNamed(world, seed.bubble).pk : null,
    times: {
      lower: onDay(world, seed.day, seed.hour, timezone),
      upper: onDay(world, seed.day, seed.hour + seed.lasts, timezone),
    },
    promo_image_url: seed.picture ? picture('events', seed.picture) : null,
    timezone,
    created_on: hoursAgo(world, hoursSince + 200 - seed.day),
    ...at(placeNamed(world, seed.place)),
  });
  const { huddle_primary } = openPlanChat(world, plan);
  const chat = huddle_primary ?? 0;
  // The creator is one of those going, hence one guest less. With going at 4 the guests stand 2, 5
  // and 8 places on.
  const guests = Array.from({ length: seed.going - 1 }, (_, index) => after(creator, index * 3 + 2));
  for (const peep of guests) seat(world, chat, peep);
  // Dates the rows that exist by now 31 to 90 hours further back than hoursSince. For peep 25 and
  // an event two days ago that is 48 + 90 - 25 = 113 hours.
  for (const { pk, peep } of world.where('peepPlans', { plan: plan.pk })) {
    const joined = hoursAgo(world, hoursSince + 90 - ((peep ?? 0) % 60));
    world.update('peepPlans', pk, { created_on: joined, updated_on: joined });
  }
  talk(
    world,
    chat,
    (seed.lines ?? []).map((text, index) => [index % 2 ? (guests[index] ?? creator) : creator, text]),
    2 + (plan.pk % 9),
  );
}

/** Thursday of the week that stories are about. */
const storyStart = (world: World) => weekStart(world.now()) + 3 * DAY_MS;

function sowStory(world: World, by: string, answers: string, text: string) {
  const creator = pkOf(by);
  const start = storyStart(world);
  const day = (index: number) => ({
    lower: new Date(start + index * DAY_MS).toISOString(),
    upper: new Date(start + (index + 1) * DAY_MS).toISOString(),
  });
  const created_on = hoursAgo(world, 1 + (creator % 40));
  const common = { creator, date_only: true, created_on, updated_on: created_on };
  // The container spans day 0 to the end of day 3, and the plans for the days below point to it
  // through parent.
  const story = world.insert('plans', {
    ...common,
    is_container: true,
    visibility: 'PUBLIC',
    description_public: text,
    times: { lower: day(0).lower, upper: day(3).upper },
    ...at(placeNamed(world, town.name)),
  });
  const tag = (plan: Pk, peep: Pk) => world.insert('peepPlans', { plan, peep });
  tag(story.pk, creator);
  tag(story.pk, after(creator, 1));
  // The answers 'G.M' would give three day plans: GOING on the first day, an empty status on the
  // second, MAYBE on the third.
  [...answers].forEach((answer, index) => {
    const saved = world.insert('plans', {
      ...common,
      parent: story.pk,
      times: day(index),
      status: ANSWERS[answer],
    });
    tag(saved.pk, creator);
  });
  [2, 5, 8, 12, 15, 20].forEach((places, index) => {
    const seen = hoursAgo(world, 0.5 + places / 10);
    const peep = after(creator, places);
    world.insert('looks', {
      peep,
      content_type: 'Plan',
      object_id: story.pk,
      look_start: seen,
      look_end: seen,
      created_on: seen,
    });
    const text = storyAnswers[(creator + index) % storyAnswers.length];
    // Half of the viewers, those 5, 12 and 20 places on, also answer and say Hey.
    if (index % 2) {
      world.insert('planResponses', { plan: story.pk, peep, text, created_on: seen });
      hey(world, peep, creator);
    }
  });
  // Whoever makes an event this week shows it in their story.
  const event = world
    .where('plans', { creator })
    .find(plan => plan.huddle_primary && isOfThisWeek(world.now(), plan.times));
  // Of the plans made here only events get a chat, so the test for huddle_primary keeps a story
  // from finding itself or its own days.
  if (event) world.update('plans', story.pk, { event_plans: [event.pk] });
}

export function sowPlans(world: World) {
  places.forEach(([name, spot, street, kind, number], index) => {
    const { lat, lng } = spots[spot];
    world.insert('places', {
      name,
      address: [street, spot, ...(spot in areas ? [town.name] : [])].join(', '),
      google_place_id: `sample-${index + 1}`,
      place_types: [kind, 'establishment'],
      // Two places of one quarter are some streets apart.
      location_point: { lat: lat + (index % 10) / 900, lng: lng + (index % 10) / 1100 },
      image_url: number ? picture('places', number) : null,
    });
  });
  world.insert('places', {
    name: town.name,
    address: town.name,
    google_place_id: 'sample-city',
    place_types: ['locality', 'political'],
    location_point: town.centre,
  });
  for (const seed of events) sowEvent(world, seed);
  for (const [by, description_public, place] of checkIns) {
    const creator = pkOf(by);
    const plan = world.insert('plans', {
      name: '',
      description_public,
      creator,
      visibility: 'PUBLIC',
      times: { lower: hoursAgo(world, 0.6), upper: hoursAgo(world, -3) },
      ...at(placeNamed(world, place)),
    });
    // No chat is opened for a check-in, so the creator's row is written here.
    world.insert('peepPlans', { plan: plan.pk, peep: creator });
  }
  for (const story of stories) sowStory(world, ...story);
}
