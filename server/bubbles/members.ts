/*
 * Holds the questions about who belongs to a community, and the one function here that writes
 * memberships. A person's row outlives the membership, and the access level tells whether it still
 * counts. So membershipIn also finds people who left or were removed, while the lists filter by
 * access. Crews are ordinary chats, tied to a community through their bubbles field.
 */
import type { AccessLevel } from '../../app/foundation/access';
import { canAccessWithAccessLevel, isMod } from '../../app/state/accessLevels';
import type { Pk } from '../../app/state/records';
import { membersOf } from '../chats/members';
import { isStaff } from '../people/person';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import type { World } from '../world/world';

/** Somebody's membership in a community or event, also after it ended. */
export const membershipIn = (world: World, bubble: Pk, peep: Pk) =>
  world.find('peepBubbles', { bubble, peep });

/**
 * Somebody without a row has an undefined level, which goes through the same check as a known one.
 */
export const belongsTo = (world: World, bubble: Pk, peep: Pk) =>
  canAccessWithAccessLevel(membershipIn(world, bubble, peep)?.access_level);

export const bubbleMembers = (world: World, bubble: Pk): Row<'peepBubbles'>[] =>
  world.where('peepBubbles', { bubble }).filter(one => canAccessWithAccessLevel(one.access_level));

export const bubblesOf = (world: World, peep: Pk): Row<'peepBubbles'>[] =>
  world.where('peepBubbles', { peep }).filter(one => canAccessWithAccessLevel(one.access_level));

/**
 * Joins, leaves or changes a membership, and keeps one row per person and community by looking for
 * it first.
 */
export function enrol(
  world: World,
  bubble: Pk,
  peep: Pk,
  access_level: AccessLevel = 'STANDARD',
  more: Partial<Row<'peepBubbles'>> = {},
): Row<'peepBubbles'> {
  const known = membershipIn(world, bubble, peep);
  // What comes in more is spread last and so wins over the values before it, also over the default
  // that turns notifications on for a new member. An existing row keeps its own switch.
  if (known)
    return world.update('peepBubbles', known.pk, { access_level, updated_on: world.nowIso(), ...more });
  return world.insert('peepBubbles', { bubble, peep, access_level, notifications_enabled: true, ...more });
}

export const mayModerateBubble = (view: View, bubble: Pk | null | undefined) =>
  isStaff(view) || (!!bubble && isMod(membershipIn(view.world, bubble, view.me)?.access_level));

/** A new community is reviewed first; until then its maker alone finds it. */
export const isOpen = (view: View, bubble: Row<'bubbles'>) =>
  (bubble.review_ends_on ?? '') <= view.world.nowIso() || bubble.creator === view.me || isStaff(view);

/** Crews are small chats of friends who go somewhere together. */
export const crewsIn = (world: World, bubble: Pk, peep: Pk): Row<'convos'>[] =>
  world
    .where('peepConvos', { peep })
    .filter(place => canAccessWithAccessLevel(place.access_level))
    .flatMap(({ convo }) => world.get('convos', convo) ?? [])
    .filter(chat => chat.active && chat.is_crew && chat.bubbles?.includes(bubble));

/**
 * Goes through a set because crews overlap: crews of 1, 2 and of 1, 3 give 1, 2, 3. The person
 * asked about is not filtered out.
 */
export const crewMembers = (world: World, bubble: Pk, peep: Pk): Pk[] => [
  ...new Set(
    crewsIn(world, bubble, peep).flatMap(crew => membersOf(world, crew.pk).map(member => member.peep)),
  ),
];
