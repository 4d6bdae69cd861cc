import type { Pk } from '../../app/state/records';
import { seat } from '../chats/members';
import { newestBy } from '../http/search';
import { matchKey } from '../people/relations';
import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { bubbleNamed } from './sowCommunities';
import { after, everybody } from './sowPeople';
import { dialogues, groups } from './texts/talk';

/** Who has matched: everybody with the people these many places down the list, each with another talk. */
const MATCHES: [places: number, dialogue: number][] = [
  [9, 3],
  [3, 0],
  [7, 6],
  [11, 4],
];
const MINUTES_BETWEEN = 4;

/** Files a talk that ended some hours ago; the last one to read it has not yet seen the end. */
export function talk(world: World, convo: Pk, lines: readonly [peep: Pk, text: string][], hours: number) {
  lines.forEach(([peep, message], index) => {
    const created_on = hoursAgo(world, hours + ((lines.length - index) * MINUTES_BETWEEN) / 60);
    world.insert('privateMessages', { convo, peep, message, created_on, updated_on: created_on });
  });
  world.update('convos', convo, { updated_on: hoursAgo(world, hours) });
}

export const sitDown = (
  world: World,
  convo: Pk,
  peep: Pk,
  readHoursAgo: number,
  level?: Parameters<typeof seat>[3],
) =>
  world.update('peepConvos', seat(world, convo, peep, level).pk, { seen_on: hoursAgo(world, readHoursAgo) });

const lastWordHoursAgo = (a: Pk, b: Pk) => ((a * 7 + b * 3) % 90) / 2 + 0.3;

function sowMatch(world: World, [a, b, dialogue]: readonly [Pk, Pk, number]) {
  const hours = lastWordHoursAgo(a, b);
  const { pk } = world.insert('convos', {
    _model_type: 'Match',
    match_key: matchKey(a, b),
    created_on: hoursAgo(world, hours + 30),
  });
  const lines = dialogues[dialogue % dialogues.length];
  talk(
    world,
    pk,
    lines.map(([speaker, text]) => [speaker === 'a' ? a : b, text]),
    hours,
  );
  const lastSpeaker = lines.at(-1)?.[0] === 'a' ? a : b;
  // Whoever spoke last has read everything; half of the others still have something to discover.
  for (const peep of [a, b])
    sitDown(world, pk, peep, peep === lastSpeaker || (a + b) % 2 ? hours : hours + 1);
}

/** Friends have a chat, though some never wrote in it. */
export function sowQuietChats(world: World, talking: ReadonlySet<string> = new Set()) {
  const known = new Set([...talking, ...world.where('convos').map(({ match_key }) => match_key)]);
  const quiet = world
    .where('friendships')
    .filter(({ peep, friend }) => peep < friend && !known.has(matchKey(peep, friend)));
  for (const { peep, friend, created_on } of quiet.toSorted(newestBy('created_on')).toReversed()) {
    const { pk } = world.insert('convos', {
      _model_type: 'Match',
      match_key: matchKey(peep, friend),
      created_on,
      updated_on: created_on,
    });
    for (const one of [peep, friend]) sitDown(world, pk, one, 0);
  }
}

export function sowChats(world: World) {
  const matches = MATCHES.flatMap(([places, dialogue]) =>
    everybody.map(pk => [pk, after(pk, places), pk + dialogue] as const),
  );
  // Whoever met last has the highest number, as in a world that has grown by itself.
  sowQuietChats(world, new Set(matches.map(([a, b]) => matchKey(a, b))));
  const metHoursAgo = ([a, b]: readonly Pk[]) => lastWordHoursAgo(a, b);
  for (const match of matches.toSorted((one, other) => metHoursAgo(other) - metHoursAgo(one)))
    sowMatch(world, match);

  groups.forEach((group, index) => {
    const members = everybody.filter(pk => (pk + index) % 5 === 0 || pk === index + 1);
    const hours = index * 5 + 0.5;
    const { pk } = world.insert('convos', {
      _model_type: 'Huddle',
      name: group.name,
      description: group.description,
      join_req_type: group.ask?.[0] ?? 'NONE',
      join_req_text: group.ask?.[1] ?? '',
      verified: !!group.featured,
      owner: members[0],
      bubbles: group.bubble ? [bubbleNamed(world, group.bubble).pk] : [],
      created_on: hoursAgo(world, 900 + index),
    });
    talk(
      world,
      pk,
      group.lines.map((text, line) => [members[line % members.length], text]),
      hours,
    );
    members.forEach((peep, place) =>
      sitDown(
        world,
        pk,
        peep,
        place % 2 ? hours : hours + 1,
        place === 0 ? 'OWNER' : place === 1 ? 'MOD' : 'STANDARD',
      ),
    );
  });
}

const FULL_HOURS = 60 * 24;

/** Nobody fills a chat in one evening: people came over two months, its owner first. */
export function spreadArrivals(world: World) {
  for (const { pk, peep, convo, access_level } of world.where('peepConvos')) {
    const share = access_level === 'OWNER' ? 1 : ((peep * 17 + convo * 5) % 60) / 60;
    world.update('peepConvos', pk, { created_on: hoursAgo(world, 5 + share * FULL_HOURS) });
  }
}
