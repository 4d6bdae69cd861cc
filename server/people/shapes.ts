import { kmBetween, pksOf, type Shape } from '../show/view';
import { settingsOf } from './person';
import { friendshipStatus, friendsOf, matchOf, mutualFriends } from './relations';

const monthAndYear = new Intl.DateTimeFormat('en', { month: 'long', year: 'numeric', timeZone: 'UTC' });

export const peepShape: Shape<'peeps'> = {
  always({ world, me }, peep) {
    const settings = settingsOf(world, peep.pk);
    const shown = {
      pulse: world.where('pulses', { peep: peep.pk }).at(-1)?.pk ?? null,
      num_friends: friendsOf(world, peep.pk).size,
    };
    if (peep.pk === me) return { ...shown, ...settings.own };
    return {
      ...shown,
      birthday: peep.shows_age ? settings.own.birthday : null,
      match_id: matchOf(world, me, peep.pk)?.pk ?? null,
      friendship_status: friendshipStatus({ world, me }, peep.pk),
      num_mutual_friends: mutualFriends(world, me, peep.pk).length,
      km_away: peep.shows_location ? kmBetween(settingsOf(world, me).position, settings.position) : null,
    };
  },
  page({ world, me }, peep) {
    const crush = world.find('crushes', { peep_from: peep.pk, peep_to: me });
    const memberships = world.where('peepBubbles', { peep: peep.pk });
    return {
      member_for_text: `Member since ${monthAndYear.format(new Date(peep.created_on ?? 0))}`,
      num_events: memberships.length,
      num_forum_threads: world.where('forumThreads', { peep: peep.pk }).length,
      peep_bubbles: pksOf(memberships),
      is_supercrushable: !world.find('crushes', { peep_from: me, peep_to: peep.pk }),
      pending_supercrush: crush ? { pk: crush.pk, super_text: crush.super_text } : null,
    };
  },
};
