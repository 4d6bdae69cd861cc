import type { Point } from '../../app/foundation/geometry';
import type { Pk } from '../../app/state/records';
import { isBlocked } from '../people/relations';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { endVideo } from './video';
import { tellRoom, visitorsOf, type Visitor } from './visitors';

/** Invites the device in somebody's hand to a circle's video room. The cameras of their others stay off. */
export function startCall(world: World, by: Visitor, person: Row<'peepSpaces'>, circle: Row<'circles'>) {
  for (const visitor of visitorsOf(world, person.space))
    if (visitor.me === by.me) visitor.isInCall = visitor === by;
  tellRoom(world, person.space, 'room.join', { peep_spaces: [person], circles: [circle] }, [by]);
}

/**
 * Takes somebody from their circle to another or to none, in one message. A circle ends with its last person, and
 * passes to the next one when its host leaves.
 */
export function changeCircle(world: World, person: Row<'peepSpaces'>, to?: Row<'circles'>, by?: Visitor) {
  const { space } = person;
  const from = world.get('circles', person.active_circle_id);
  if (from?.pk === to?.pk) return;
  // The host decides for everybody in the circle whether it talks or dances.
  const host = world.get('peepSpaces', to?.host_ps);
  const moved = world.update('peepSpaces', person.pk, {
    active_circle_id: to?.pk ?? null,
    // Nobody takes the open microphone along to a circle of their own.
    audio_mode: to ? (host ?? person).audio_mode : 'dance',
  });
  const circles = to ? [to] : [];
  const removed_circle_ids: Pk[] = [];
  if (from) {
    endVideo(from, person.peep_id);
    const [next] = world.where('peepSpaces', { active_circle_id: from.pk });
    if (!next) {
      world.update('circles', from.pk, { active: false });
      removed_circle_ids.push(from.pk);
    } else if (from.host_ps === person.pk) {
      circles.push(world.update('circles', from.pk, { host_ps: next.pk }));
    }
  }
  tellRoom(world, space, 'circle.update', { peep_spaces: [moved], circles, removed_circle_ids });
  if (to && by) startCall(world, by, moved, to);
}

const OUTSIDE = 40;

/** Just outside a circle, on the side where the floor goes on. */
export function placeBeside({ center, radius }: Row<'circles'>, { width, height }: Row<'spaces'>): Point {
  const toMiddle = Math.atan2(height / 2 - center.y, width / 2 - center.x);
  const angle = toMiddle + ((Math.random() - 0.5) * Math.PI) / 2;
  const distance = radius + OUTSIDE;
  return { x: center.x + Math.cos(angle) * distance, y: center.y + Math.sin(angle) * distance };
}

/** Puts somebody beside the circle that they are in. */
export function stepOut(world: World, guest: Row<'peepSpaces'>) {
  const circle = world.get('circles', guest.active_circle_id);
  const space = world.get('spaces', guest.space);
  if (!circle || !space) return;
  changeCircle(world, world.update('peepSpaces', guest.pk, { location: placeBeside(circle, space) }));
}

/** Whoever keeps apart from somebody loses sight of them in a room, until they may meet again. */
export function partInRooms(world: World, me: Pk, peep: Pk) {
  for (const theirs of world.where('peepSpaces', { peep_id: peep })) {
    const { space, active_circle_id: circle } = theirs;
    const mine = world.find('peepSpaces', { space, peep_id: me });
    if (!mine) continue;
    const isApart = isBlocked(world, me, peep);
    // A host stays in their circle, or else whoever wanted it so.
    if (isApart && circle && circle === mine.active_circle_id)
      stepOut(world, world.get('circles', circle)?.host_ps === theirs.pk ? mine : theirs);
    for (const [viewer, other] of [[me, theirs] as const, [peep, mine] as const]) {
      const to = [...visitorsOf(world, space)].filter(visitor => visitor.me === viewer);
      if (isApart) tellRoom(world, space, 'peepspace.leave', { removed_peep_space_ids: [other.pk] }, to);
      else tellRoom(world, space, 'peepspace.join', { peep_spaces: [other] }, to);
    }
  }
}
