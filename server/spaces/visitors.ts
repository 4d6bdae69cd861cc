/*
 * Keeps track of who is inside each room and tells them what happens there. Both ways of telling
 * go through the sets that visitorsOf hands out: tellRoom sends changed records, filtered for each
 * visitor, while announce sends one payload as it is. endSpace changes the records first and then
 * says so through tellRoom.
 */
import type { Pk } from '../../app/state/records';
import { maySee } from '../rights';
import { show } from '../show/show';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { endVideo } from './video';

const INFO_MS = 6000;

export type Send = (msg_type: string, payload: object) => void;

export interface Visitor {
  me: Pk;
  send: Send;
  /** Of somebody's devices, the one that shows the people of their circle. */
  isInCall?: boolean;
}

/**
 * Held weakly, so a world that is no longer used takes its visitors with it. The sets hold
 * visitors and not people, since somebody may be inside with several devices.
 */
const visitors = new WeakMap<World, Map<Pk, Set<Visitor>>>();

/**
 * Hands out the live set, made at the first request, and not a copy: what a caller adds or deletes
 * there decides whom tellRoom and announce reach.
 */
export function visitorsOf(world: World, space: Pk): Set<Visitor> {
  const rooms = visitors.get(world) ?? new Map<Pk, Set<Visitor>>();
  visitors.set(world, rooms);
  const inside = rooms.get(space) ?? new Set();
  rooms.set(space, inside);
  return inside;
}

export type Changes = {
  peep_spaces?: Row<'peepSpaces'>[];
  circles?: Row<'circles'>[];
  space_zones?: Row<'spaceZones'>[];
  [removed: `removed_${string}`]: Pk[];
};

/** What changed in a room, as each of the people in it may see it. */
export function tellRoom(
  world: World,
  space: Pk,
  msg_type: string,
  changes: Changes,
  to: Iterable<Visitor> = visitorsOf(world, space),
) {
  for (const { me, send } of to) {
    const view = { world, me };
    // Numbers are pks of removed records and pass as they are; rows go through maySee and show for
    // this visitor. Of two circles of which one may be seen, the list keeps one. A list that is
    // undefined stays so, and JSON leaves it out.
    const shown = Object.entries(changes).map(([name, rows]) => [
      name,
      rows?.flatMap(row => (typeof row === 'number' ? row : maySee(view, row) ? show(view, row) : [])),
    ]);
    send(msg_type, { pk: space, _model_type: 'Space', ...Object.fromEntries(shown) });
  }
}

/**
 * Says by pk whether somebody gets an announcement; without it, everybody does.
 */
type Hears = (peep: Pk) => boolean;

/** The same to everybody in a room, or to some of them. */
export function announce(world: World, space: Pk, msg_type: string, payload: object, hears?: Hears) {
  for (const { me, send } of visitorsOf(world, space)) if (hears?.(me) ?? true) send(msg_type, payload);
}

/** A line of the room's ticker. */
export const tellLine = (world: World, space: Pk, text: string, hears?: Hears) =>
  announce(world, space, 'space.infolog', { text, created_on: world.nowIso(), duration_ms: INFO_MS }, hears);

/** Sends everybody home. */
export function endSpace(world: World, space: Pk) {
  // Both lists are read before anything changes. The calls have to end first too, because they are
  // found through active_circle_id, which the updates below set to null.
  const people = world.where('peepSpaces', { space });
  const circles = world.where('circles', { space });
  for (const { active_circle_id: circle, peep_id } of people) {
    const row = world.get('circles', circle);
    if (row) endVideo(row, peep_id);
  }
  for (const { pk } of circles) world.update('circles', pk, { active: false });
  for (const { pk } of people) world.update('peepSpaces', pk, { active: false, active_circle_id: null });
  // Only pks are sent, so maySee has no part in this and everybody hears the same.
  tellRoom(world, space, 'peepspace.leave', {
    removed_peep_space_ids: people.map(({ pk }) => pk),
    removed_circle_ids: circles.map(({ pk }) => pk),
  });
}
