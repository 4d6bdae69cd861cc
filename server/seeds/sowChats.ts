import type { Pk } from '../../app/state/records';
import { seat } from '../chats/members';
import { matchKey } from '../people/relations';
import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { bubbleNamed } from './sowCommunities';
import { after, everybody, pkOf } from './sowPeople';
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

const sitDown = (
  world: World,
  convo: Pk,
  peep: Pk,
  readHoursAgo: number,
  level?: Parameters<typeof seat>[3],
) =>
  world.update('peepConvos', seat(world, convo, peep, level).pk, { seen_on: hoursAgo(world, readHoursAgo) });

function sowMatch(world: World, a: Pk, b: Pk, dialogue: number) {
  const hours = ((a * 7 + b * 3) % 90) / 2 + 0.3;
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

export function sowChats(world: World) {
  for (const [places, dialogue] of MATCHES)
    for (const pk of everybody) sowMatch(world, pk, after(pk, places), pk + dialogue);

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
  sowGatherings(world);
}

const crews: [bubble: string, name: string, handles: string[]][] = [
  ['Lanternfall', 'Tent number nine', ['mara', 'theo', 'lena', 'kofi']],
  ['Lanternfall', 'The front row', ['noor', 'camila', 'ayla', 'greta', 'emil']],
  ['Moonhouse', 'Room to room', ['juno', 'sam', 'wren']],
];

const gatherings: [by: string, name: string, text: string, place: string, days: number][] = [
  [
    'mara',
    'Dinner for people who know nobody',
    'Eight chairs, one pot, no small talk about the weather.',
    'Mara’s kitchen',
    2,
  ],
  ['mateo', 'Twelve kinds of beans', 'You’ve been warned.', 'Mateo’s terrace', 5],
  ['caleb', 'Campfire songs', 'No ukulele. Really.', 'On the beach next to the yellow umbrella', 6],
];

function sowGatherings(world: World) {
  for (const [bubble, name, handles] of crews) {
    const { pk } = world.insert('convos', {
      _model_type: 'Gathering',
      is_crew: true,
      name,
      description: `Going to ${bubble} together.`,
      owner: pkOf(handles[0]),
      invite_required: true,
      join_req_type: 'NONE',
      bubbles: [bubbleNamed(world, bubble).pk],
      created_on: hoursAgo(world, 400),
    });
    handles.forEach((handle, index) =>
      sitDown(world, pk, pkOf(handle), 0, index === 0 ? 'OWNER' : 'STANDARD'),
    );
    talk(
      world,
      pk,
      [
        [pkOf(handles[1]), 'Who has a tent?'],
        [pkOf(handles[0]), 'I do! Who has a hammer?'],
      ],
      12,
    );
  }
  for (const [by, name, description, location_name, days] of gatherings) {
    const { pk } = world.insert('convos', {
      _model_type: 'Gathering',
      name,
      description,
      additional_info_for_members: 'Ring twice.',
      owner: pkOf(by),
      invite_required: true,
      join_req_type: 'NONE',
      datetime_start: hoursAgo(world, -24 * days),
      datetime_end: hoursAgo(world, -24 * days - 4),
      location_name,
      bubbles: [bubbleNamed(world, 'New in Town').pk],
      created_on: hoursAgo(world, 30),
      updated_on: hoursAgo(world, 30),
    });
    sitDown(world, pk, pkOf(by), 0, 'OWNER');
    for (const places of [6, 14])
      world.insert('gatheringRequests', {
        gathering: pk,
        peep_from: after(pkOf(by), places),
        request_type: 'APPLICATION',
        status: 'PENDING',
      });
  }
}

const FULL_HOURS = 60 * 24;

/** Nobody fills a chat in one evening: people came over two months. */
export function spreadArrivals(world: World) {
  for (const { pk, peep, convo } of world.where('peepConvos')) {
    const share = ((peep * 17 + convo * 5) % 60) / 60;
    world.update('peepConvos', pk, { created_on: hoursAgo(world, 5 + share * FULL_HOURS) });
  }
}
