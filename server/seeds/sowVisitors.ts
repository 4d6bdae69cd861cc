/*
 * Adds the visitors from neighbouring towns and ties them to one another, to the festivals and to
 * the sample people. pkAt turns a position in the list into a pk, and the links are mostly written
 * as positions. People and communities have to be sown before. The visitors themselves are made
 * first here, since the later steps enrol them, let them say hello and fill albums in their name.
 */
import type { Pk } from '../../app/state/records';
import { enrol } from '../bubbles/members';
import { makePerson } from '../people/person';
import { befriend } from '../people/relations';
import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { photo } from './pictures';
import { bubbleNamed } from './sowCommunities';
import { everybody, hey, pkOf, request, superHey } from './sowPeople';
import { sowHarbourAlbums, sowHellos } from './sowPosts';
import { introductions } from './texts/people';
import { hellos, neighbours, visitors } from './texts/visitors';

/**
 * The people of the other list count from 1, so that list must not grow past 100.
 */
const FIRST_PK = 101;
const YEAR_HOURS = 365.25 * 24;

/** She volunteers at every festival, and everybody there is her friend. */
const KNOWS_EVERYBODY = 'greta';

/**
 * Goes round the end, so callers may pass positions beyond the list; visitors.length gives 101
 * again.
 */
const pkAt = (index: number): Pk => FIRST_PK + (index % visitors.length);

/** Which festivals they come to: every so many of them to each. */
const visits: [bubble: string, every: number][] = [
  ['Lanternfall', 2],
  ['Harbour Lights', 3],
  ['Desert Bloom', 4],
  ['Moonhouse', 5],
  ['Northern Echo', 6],
  ['New in Town', 9],
];

/** How many of them want to be friends with those who can sign in, and how many said Hey. */
const interest: Record<string, [requests: number, heys: number]> = {
  mara: [2, 9],
  theo: [2, 4],
  noor: [1, 7],
  juno: [15, 5],
  sam: [1, 3],
};

export function sowVisitors(world: World) {
  const metOn = (turn: number) => hoursAgo(world, 700 + turn);
  visitors.forEach(({ age, home, ...names }, index) => {
    const pk = pkAt(index);
    const { lat, lng } = neighbours[home];
    const step = ((index % 11) - 5) / 300;
    makePerson(
      world,
      {
        pk,
        ...names,
        shows_age: index % 4 !== 0,
        shows_location: index % 7 !== 3,
        location_text: home,
        photos: [photo(world, pk, 'visitors', index + 1)],
        badges: [],
        num_points: (pk * 29) % 90,
        created_on: hoursAgo(world, (40 + index * 3) * 24),
      },
      {
        own: {
          email: `${names.handle}@zephora.example`,
          birthday: hoursAgo(world, (age + (index % 10) / 11) * YEAR_HOURS),
        },
        position: { lat: lat + step, lng: lng - step },
      },
    );
    befriend(world, pk, pkAt(index + 1), metOn(index));
    // Those from the same town are eight people apart.
    befriend(world, pk, pkAt(index + 8), metOn(index));
  });

  const signsIn = new Set(Object.keys(introductions).map(pkOf));
  const star = pkOf(KNOWS_EVERYBODY);
  const known = new Set(world.where('friendships', { peep: star }).map(({ friend }) => friend));
  // Leaves out those who are friends with greta already, so no friendship is made twice, and those
  // who can sign in, whose circles stay as they are.
  const townsfolk = everybody.filter(pk => pk !== star && !known.has(pk) && !signsIn.has(pk));
  for (const pk of [...townsfolk, ...visitors.map((_, index) => pkAt(index))])
    befriend(world, star, pk, metOn(pk));
  befriend(world, pkOf('mara'), FIRST_PK, metOn(0));

  for (const [name, every] of visits) {
    const bubble = bubbleNamed(world, name);
    // A step of 2 takes positions 0, 2, 4 and so on. Where the bubble has a start date, positions
    // divisible by 5 answer MAYBE and the others YES.
    for (let index = 0; index < visitors.length; index += every)
      enrol(world, bubble.pk, pkAt(index), 'STANDARD', {
        joined_status: bubble.date_start ? (index % 5 ? 'YES' : 'MAYBE') : null,
        created_on: hoursAgo(world, 700 - index),
        updated_on: hoursAgo(world, 700 - index),
      });
  }

  // The same step of 9 as 'New in Town' has in visits, so those who say hello were enrolled there,
  // as long as the positions stay within the list.
  sowHellos(
    world,
    hellos.map((_, index) => pkAt(index * 9)),
  );
  sowHarbourAlbums(
    world,
    Array.from({ length: 16 }, (_, index) => pkAt(index * 3)),
  );
  superHey(world, pkAt(4), pkOf('mara'));
  superHey(world, pkAt(7), pkOf('noor'));

  Object.entries(interest).forEach(([handle, [requests, heys]], turn) => {
    const peep = pkOf(handle);
    // Sets 40 positions apart for one person: noor, with turn 2, starts at 90, so requests come
    // from 90 on, Heys from 110 on, and the request the other way goes to 125. More than 20
    // requests or 15 Heys would run into the next part.
    const from = turn * 40 + 10;
    for (let index = 0; index < requests; index++) request(world, pkAt(from + index), peep, 5 + index * 7);
    for (let index = 0; index < heys; index++) hey(world, pkAt(from + 20 + index), peep);
    request(world, peep, pkAt(from + 35), 50);
  });
}
