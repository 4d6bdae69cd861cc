import { DAY_MS } from '../../app/foundation/timing';
import type { Pk } from '../../app/state/records';
import { bubblesOf } from '../bubbles/members';
import { timelineOf } from '../forum/timeline';
import { canSee, currentStory } from '../plans/rules';
import { seen } from '../rights';
import { kmBetween, pksOf, type Shape, type View } from '../show/view';
import { canSuperHey, pendingSuperHey } from './heys';
import { ownRoomOf, settingsOf } from './person';
import { friendshipStatus, friendsOf, isBlocked, livePulse, matchOf, mutualFriends } from './relations';

const monthAndYear = new Intl.DateTimeFormat('en', { month: 'long', year: 'numeric', timeZone: 'UTC' });

const WEEK_MS = 7 * DAY_MS;

/** No screen looks farther back than this week; whoever has been here for years has joined hundreds. */
const recentPlans = (view: View, peep: Pk) =>
  view.world.where('peepPlans', { peep }).filter(({ plan: pk }) => {
    const plan = view.world.get('plans', pk);
    const endMs = Date.parse(plan?.times?.upper ?? '');
    return plan?.active && endMs > view.world.now() - WEEK_MS && canSee(view, plan);
  });

export const peepShape: Shape<'peeps'> = {
  fields(view, peep, { steps, inside }) {
    const { world, me } = view;
    const { own, position } = settingsOf(world, peep.pk);
    const isMe = peep.pk === me;
    const shown = {
      pulse: livePulse(world, peep.pk)?.pk ?? null,
      featured_plan: currentStory(view, peep.pk)?.pk ?? null,
      num_friends: [...friendsOf(world, peep.pk)].filter(friend => seen(view, 'peeps', friend)).length,
      // A story also shows the events that its maker goes to.
      ...((steps === 0 || (inside && 'is_container' in inside)) && {
        peep_plans: pksOf(recentPlans(view, peep.pk)),
      }),
      ...(isMe
        ? own
        : {
            last_name: null,
            birthday: peep.shows_age ? own.birthday : null,
            ...(isBlocked(world, me, peep.pk)
              ? { match_id: null, friendship_status: null }
              : {
                  match_id: matchOf(world, me, peep.pk)?.pk ?? null,
                  friendship_status: friendshipStatus(view, peep.pk),
                }),
            num_mutual_friends: mutualFriends(world, me, peep.pk).length,
            ...(peep.shows_location
              ? { km_away: kmBetween(settingsOf(world, me).position, position) }
              : { km_away: null, location_text: null }),
          }),
    };
    if (steps > 0) return shown;
    const superHey = isMe ? undefined : pendingSuperHey(view, peep.pk);
    const memberships = bubblesOf(world, peep.pk);
    return {
      ...shown,
      member_for_text: `Member since ${monthAndYear.format(new Date(peep.created_on ?? 0))}`,
      num_events: memberships.length,
      num_forum_threads: timelineOf(view, peep.pk).length,
      space: isMe ? ownRoomOf(view)?.pk : undefined,
      peep_bubbles: isMe ? pksOf(memberships) : undefined,
      is_supercrushable: canSuperHey(view, peep.pk),
      pending_supercrush: superHey ? { pk: superHey.pk, super_text: superHey.super_text } : null,
    };
  },
};

export const pulseShape: Shape<'pulses'> = {
  fields: ({ world }, { pk, peep }) => ({
    active: livePulse(world, peep)?.pk === pk,
    num_responses: world.where('pulseResponses', { pulse: pk }).length,
  }),
};

export const contactShape: Shape<'peepContacts'> = {
  fields: ({ world, me }, { peep, phone_number }) =>
    peep === me
      ? // How many members have this number in their address book.
        { num_contacts_on_zephora: world.where('peepContacts', { phone_number }).length }
      : // Whoever is tagged in a story has a name for everybody; the rest stays in the address book.
        { phone_number: undefined, record_id: undefined, linked_peep: undefined },
};

export const crushShape: Shape<'crushes'> = {
  fields: ({ world }, { peep_from, peep_to }) => ({
    match_id: matchOf(world, peep_from, peep_to)?.pk ?? null,
  }),
};
