import type { View } from '../show/view';

/** The per-user counters that a request may ask for in `__peep_meta`. */
export const counters: Record<string, (view: View) => number> = {
  num_supercrushes_left: ({ world, me }) => world.find('settings', { peep: me })?.supercrushes_left ?? 0,
  num_gathering_invites_left: ({ world, me }) =>
    world.find('settings', { peep: me })?.gathering_invites_left ?? 0,
  num_friend_request_pending: ({ world, me }) =>
    world.where('friendRequests', { peep_to: me, status: 'PENDING' }).length,
  num_pcrushes_received_local: () => 0,
  new_message_count: () => 0,
  new_notif_count: ({ world, me }) =>
    world.where('notifications', { peep: me }).filter(note => !note.seen_on).length,
};
