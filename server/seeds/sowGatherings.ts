/*
 * Sows crews and gatherings, which are both chats of the model type Gathering; crews carry is_crew
 * and have no dates. Each is inserted first, then its people are seated, its talk is filed and
 * requests to join are added, all by the key of the new chat. People and communities have to be
 * there already, and places too if a gathering is to show its location.
 */
import type { Pk } from '../../app/state/records';
import type { World } from '../world/world';
import { hoursAgo, onDay, wallClockZone } from './clock';
import { icon } from './pictures';
import { sitDown, talk } from './sowChats';
import { bubbleNamed } from './sowCommunities';
import { after, pkOf } from './sowPeople';
import { crews, gatherings, type SeedGathering } from './texts/gatherings';

function sowCrew(world: World, [bubbleName, name, handles, text, lines]: (typeof crews)[number]) {
  const bubble = bubbleNamed(world, bubbleName);
  const members = handles.map(pkOf);
  const { pk } = world.insert('convos', {
    _model_type: 'Gathering',
    is_crew: true,
    name,
    description: text,
    owner: members[0],
    invite_required: true,
    join_req_type: 'NONE',
    bubbles: [bubble.pk],
    created_on: hoursAgo(world, 400),
  });
  members.forEach((peep, index) => sitDown(world, pk, peep, 0, index === 0 ? 'OWNER' : 'STANDARD'));
  // The second member opens the talk and the owner comes last in each round: with three members
  // the speakers are 1, 2, 0, 1. It ended between 12 and 41 hours ago, depending on the key.
  talk(
    world,
    pk,
    lines.map((line, index) => [members[(index + 1) % members.length], line]),
    12 + (pk % 30),
  );
  ask(world, pk, after(members[0], 17), 'PENDING');
}

/** Somebody wants to join. */
const ask = (world: World, gathering: Pk, peep_from: Pk, status: 'PENDING' | 'ACCEPTED' | 'IGNORED') =>
  world.insert('gatheringRequests', {
    gathering,
    peep_from,
    request_type: 'APPLICATION',
    status,
    created_on: hoursAgo(world, 3 + ((peep_from * 7) % 40)),
  });

function sowGathering(world: World, seed: SeedGathering, index: number) {
  const host = pkOf(seed.by);
  const place = world.find('places', { name: seed.place });
  const { pk } = world.insert('convos', {
    _model_type: 'Gathering',
    name: seed.name,
    description: seed.text,
    additional_info_for_members: seed.forMembers ?? '',
    owner: host,
    icon: seed.icon ? icon('festivals', seed.icon) : null,
    verified: !!seed.verified,
    invite_required: !seed.isOpen,
    join_req_type: 'NONE',
    datetime_start: onDay(world, seed.day, seed.hour),
    datetime_end: onDay(world, seed.day, seed.hour + seed.lasts),
    timezone: wallClockZone,
    location_name: place?.name,
    location_address: place?.address,
    location_google_place_id: place?.google_place_id,
    location_latitude: place?.location_point?.lat,
    location_longitude: place?.location_point?.lng,
    location_point: place?.location_point,
    external_link_url: seed.link ?? '',
    bubbles: seed.bubble ? [bubbleNamed(world, seed.bubble).pk] : [],
    created_on: hoursAgo(world, 60 + index),
    updated_on: hoursAgo(world, 30 + index),
  });
  // With three going, the guests are 8, 12 and 16 places after the host.
  const guests = Array.from({ length: seed.going }, (_, guest) => after(host, 8 + guest * 4));
  sitDown(world, pk, host, 0, 'OWNER');
  for (const peep of guests) sitDown(world, pk, peep, 1);
  // Host and first guest take turns, so a seed with two lines or more needs somebody going. Even
  // without lines this call moves updated_on from 30 + index to 5 + index hours ago.
  talk(
    world,
    pk,
    (seed.lines ?? []).map((line, number) => [number % 2 ? guests[0] : host, line]),
    5 + index,
  );
  // Requests are left for the host of a closed gathering that is today or later.
  if (seed.isOpen || seed.day < 0) return;
  // Guests sit at steps of four from 8, so 6, 14 and 25 don't fall on their places.
  for (const places of [6, 14]) ask(world, pk, after(host, places), 'PENDING');
  ask(world, pk, after(host, 25), 'IGNORED');
  // Here the host is the sender, and peep_to is the one who may answer; an application is answered
  // by the chat's owner.
  for (const handle of seed.invites ?? [])
    world.insert('gatheringRequests', {
      gathering: pk,
      peep_from: host,
      peep_to: pkOf(handle),
      request_type: 'INVITATION',
      status: 'PENDING',
      created_on: hoursAgo(world, 4 + index),
    });
}

export function sowGatherings(world: World) {
  for (const crew of crews) sowCrew(world, crew);
  gatherings.forEach((seed, index) => sowGathering(world, seed, index));
}
