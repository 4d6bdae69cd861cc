/*
 * Maps the names of counters to functions of the caller's View; `answer` looks them up by the
 * names that an endpoint declares or a request sends, so renaming a key changes the interface.
 */
import { unreadChats } from '../chats/lists';
import { invitesLeft } from '../gatherings/requests';
import { countHeysNearby, superHeysLeft } from '../people/heys';
import type { View } from '../show/view';

/** The per-user counters that a request may ask for in `__peep_meta`. */
export const counters: Record<string, (view: View) => number> = {
  num_supercrushes_left: superHeysLeft,
  num_gathering_invites_left: invitesLeft,
  num_pcrushes_received_local: countHeysNearby,
  num_friend_request_pending: ({ world, me }) =>
    world.where('friendRequests', { peep_to: me, status: 'PENDING' }).length,
  new_message_count: unreadChats,
  // Only notifications whose `seen_on` is still null count.
  new_notif_count: ({ world, me }) => world.where('notifications', { peep: me, seen_on: null }).length,
};
