import type { FriendshipStatus, Pk } from '../../app/state/records';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import type { World } from '../world/world';

export const friendsOf = (world: World, peep: Pk): Set<Pk> =>
  new Set(world.where('friendships', { peep }).map(({ friend }) => friend));

/** Whoever presses the number of their friends among others looks for these. */
export function friendsFirst<R>({ world, me }: View, rows: Iterable<R>, peepOf: (row: R) => Pk): R[] {
  const friends = friendsOf(world, me);
  return [...rows].toSorted((a, b) => Number(friends.has(peepOf(b))) - Number(friends.has(peepOf(a))));
}

export const areFriends = (world: World, peep: Pk, friend: Pk) =>
  !!world.find('friendships', { peep, friend });

export function mutualFriends(world: World, a: Pk, b: Pk): Pk[] {
  const theirs = friendsOf(world, b);
  return [...friendsOf(world, a)].filter(friend => theirs.has(friend));
}

export const befriend = (world: World, a: Pk, b: Pk, created_on = world.nowIso()) => {
  world.insert('friendships', { peep: a, friend: b, created_on });
  world.insert('friendships', { peep: b, friend: a, created_on });
};

export function unfriend(world: World, a: Pk, b: Pk) {
  for (const friendship of [
    ...world.where('friendships', { peep: a }),
    ...world.where('friendships', { peep: b }),
  ])
    if ([a, b].includes(friendship.friend)) world.update('friendships', friendship.pk, { active: false });
}

/** The one-to-one chat of two people, once they have matched. */
export const matchOf = (world: World, a: Pk, b: Pk): Row<'convos'> | undefined =>
  world.find('convos', { match_key: matchKey(a, b) });

export const matchKey = (a: Pk, b: Pk) => [Math.min(a, b), Math.max(a, b)].join('-');

/** The other one of two who chat. */
export const otherIn = ({ match_key }: Row<'convos'>, me: Pk): Pk | undefined =>
  match_key
    ?.split('-')
    .map(Number)
    .find(peep => peep !== me);

/** What somebody is up for right now. */
export const livePulse = (world: World, peep: Pk): Row<'pulses'> | undefined =>
  world.where('pulses', { peep }).findLast(({ expiration }) => (expiration ?? '') > world.nowIso());

export const blockBetween = (world: World, a: Pk, b: Pk) =>
  world.find('peepBlocks', { peep_from: a, peep_to: b }) ??
  world.find('peepBlocks', { peep_from: b, peep_to: a });

export const isBlocked = (world: World, a: Pk, b: Pk) => !!blockBetween(world, a, b);

/** The caller's address book, without people who keep apart from them. */
export const contactsOf = ({ world, me }: View) =>
  world
    .where('peepContacts', { peep: me })
    .filter(({ linked_peep }) => !linked_peep || !isBlocked(world, me, linked_peep));

export function friendshipStatus({ world, me }: View, peep: Pk): FriendshipStatus {
  const is_friend = areFriends(world, me, peep);
  const asked = (from: Pk, to: Pk) =>
    !!world.find('friendRequests', { peep_from: from, peep_to: to, status: 'PENDING' });
  const has_incoming_request = asked(peep, me);
  const has_outgoing_request = asked(me, peep);
  return {
    is_friend,
    has_incoming_request,
    has_outgoing_request,
    // People ask those whose number they have; everybody else gets a link from the other person.
    can_request:
      !is_friend && !has_outgoing_request && !!world.find('peepContacts', { peep: me, linked_peep: peep }),
    match_id: matchOf(world, me, peep)?.pk ?? null,
  };
}
