import type { AccessLevel } from '../../app/foundation/access';
import { canAccessWithAccessLevel, isMod } from '../../app/state/accessLevels';
import type { Pk } from '../../app/state/records';
import { isStaff } from '../people/person';
import { isBlocked, matchKey, matchOf, otherIn } from '../people/relations';
import { takePart } from '../plans/participation';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import type { World } from '../world/world';

/** Somebody's place in a chat, also after they left or were removed. */
export const placeIn = (world: World, convo: Pk, peep: Pk) => world.find('peepConvos', { convo, peep });

export const isIn = (world: World, convo: Pk, peep: Pk) =>
  canAccessWithAccessLevel(placeIn(world, convo, peep)?.access_level);

/** Whether the caller is in a chat that goes on. Blocking somebody ends the chat with them. */
export function goesOn({ world, me }: View, chat: Row<'convos'>): boolean {
  const partner = otherIn(chat, me);
  return !!chat.active && isIn(world, chat.pk, me) && !(partner && isBlocked(world, me, partner));
}

export const wasRemoved = ({ world, me }: View, convo: Pk) =>
  placeIn(world, convo, me)?.access_level === 'REMOVED';

/** What lists of people may be narrowed by. */
export const meetsIn = (view: View, convo: Pk, peep: Pk) =>
  !wasRemoved(view, convo) && isIn(view.world, convo, peep);

export const membersOf = (world: World, convo: Pk): Row<'peepConvos'>[] =>
  world.where('peepConvos', { convo }).filter(place => canAccessWithAccessLevel(place.access_level));

/** A chat that all have left is in no list. */
export const hasMembers = (world: World, chat: Row<'convos'>) => membersOf(world, chat.pk).length > 0;

/** Whoever was invited, or applied. */
export const guestOf = ({ request_type, peep_from, peep_to }: Row<'gatheringRequests'>) =>
  request_type === 'INVITATION' ? peep_to : peep_from;

/**
 * Lets somebody into a chat, or changes what they may do there. An event's people are the members of its chat:
 * whoever joins or leaves the one joins or leaves the other.
 */
export function seat(
  world: World,
  convo: Pk,
  peep: Pk,
  access_level: AccessLevel = 'STANDARD',
): Row<'peepConvos'> {
  const event = world.get('convos', convo)?.plan_primary;
  const isComing = canAccessWithAccessLevel(access_level);
  if (event) takePart(world, event, peep, isComing);
  // Whichever way somebody comes in, their invitation or application waits no longer.
  if (isComing)
    for (const request of world.where('gatheringRequests', { gathering: convo }))
      if (guestOf(request) === peep) world.update('gatheringRequests', request.pk, { status: 'ACCEPTED' });
  const place = placeIn(world, convo, peep);
  if (place) return world.update('peepConvos', place.pk, { access_level, updated_on: world.nowIso() });
  return world.insert('peepConvos', {
    convo,
    peep,
    access_level,
    notifications_enabled: true,
    seen_on: world.nowIso(),
  });
}

/**
 * The chat of two people; it begins when they match or become friends. That is no news to the one who has just answered
 * the other.
 */
export function matchBetween(world: World, answering: Pk, other: Pk): Row<'convos'> {
  const known = matchOf(world, answering, other);
  if (known) return known;
  const chat = world.insert('convos', { _model_type: 'Match', match_key: matchKey(answering, other) });
  seat(world, chat.pk, answering);
  world.update('peepConvos', seat(world, chat.pk, other).pk, { seen_on: undefined });
  return chat;
}

/** Whether somebody has looked into a chat since a message arrived there, or since the chat began. */
export const hasRead = (
  place: Row<'peepConvos'> | undefined,
  { arrived_on, created_on = '' }: Row<'privateMessages'> | (Row<'convos'> & { arrived_on?: undefined }),
) => (place?.seen_on ?? '') >= (arrived_on ?? created_on);

/** Whether somebody knows what others have written in a chat, or that it has begun. */
export const isUpToDate = (world: World, convo: Row<'convos'>, peep: Pk) =>
  hasRead(
    placeIn(world, convo.pk, peep),
    world.where('privateMessages', { convo: convo.pk }).findLast(message => message.peep !== peep) ?? convo,
  );

/** Reading does not move a chat up, so its own time stays as it is. Whoever looks again has read it before. */
export function markRead(world: World, convo: Row<'convos'>, peep: Pk) {
  const place = placeIn(world, convo.pk, peep);
  if (place && !isUpToDate(world, convo, peep))
    world.update('peepConvos', place.pk, { seen_on: world.nowIso() });
}

/** Whether somebody hosts a gathering, was invited, or applied and was accepted, and not removed since. */
export const mayEnter = (view: View, gathering: Pk) =>
  !wasRemoved(view, gathering) &&
  (view.world.get('convos', gathering)?.owner === view.me ||
    view.world
      .where('gatheringRequests', { gathering })
      .some(
        request =>
          guestOf(request) === view.me &&
          (request.request_type === 'INVITATION' || request.status === 'ACCEPTED'),
      ));

export const mayModerate = (view: View, convo: Pk) =>
  isStaff(view) || isMod(placeIn(view.world, convo, view.me)?.access_level);
