import type { Pk } from '../../app/state/records';
import { areFriends } from '../people/relations';
import { pksOf, type Shape, type View } from '../show/view';
import type { Row } from '../world/rows';
import { canSee, participation } from './rules';

const SIMILAR = 2;

const lastLook = ({ world, me }: View, plan: Pk) =>
  world.where('looks', { object_id: plan, content_type: 'Plan', peep: me }).at(-1)?.look_end;

const isAhead = ({ world }: View, { times }: Row<'plans'>) => (times?.upper ?? '') > world.nowIso();

/**
 * Everybody who is tagged in a story. An event's people are the members of its chat, so it names only the
 * viewer, also after they left: else the app would go on counting it among their events.
 */
function peopleOf({ world, me }: View, { pk: plan, is_container, parent, huddle_primary }: Row<'plans'>) {
  const isStory = is_container || parent;
  return world
    .everyOf('peepPlans', { plan })
    .filter(({ peep, active }) => (!isStory && peep === me) || (active && !huddle_primary));
}

/** A story's days, and the events beside them that the viewer may see. */
function daysOf(view: View, { pk, event_plans = [] }: Row<'plans'>): Pk[] {
  const events = event_plans.flatMap(event => view.world.get('plans', event) ?? []);
  return pksOf([
    ...view.world.where('plans', { parent: pk }),
    ...events.filter(event => event.active && canSee(view, event)),
  ]);
}

function similarTo(view: View, plan: Row<'plans'>): Pk[] {
  const others = view.world
    .where('plans')
    .filter(
      other =>
        other.pk !== plan.pk &&
        other.huddle_primary &&
        isAhead(view, other) &&
        !participation(view, other.pk),
    );
  // What happens in the same community comes first.
  const likeness = ({ bubble }: Row<'plans'>) => Number(!!bubble && bubble === plan.bubble);
  return pksOf(
    others
      .toSorted((a, b) => likeness(b) - likeness(a))
      .filter(other => canSee(view, other))
      .slice(0, SIMILAR),
  );
}

export const planShape: Shape<'plans'> = {
  hidden: ['event_plans'],
  fields(view, plan, { steps }) {
    const { world, me } = view;
    const isMember = !!participation(view, plan.pk);
    const people = world.where('peepPlans', { plan: plan.pk }).flatMap(({ peep }) => peep ?? []);
    const looks = world.where('looks', { object_id: plan.pk, content_type: 'Plan' });
    return {
      is_member: isMember,
      // Unless told that it has a time of day, the app names the day alone.
      date_only: !!plan.date_only,
      description_private: isMember ? plan.description_private : undefined,
      num_peeps: people.length,
      num_friends: people.filter(peep => areFriends(world, me, peep)).length,
      peep_plans: pksOf(peopleOf(view, plan)),
      // An avatar's ring needs the story's times only.
      child_plans: plan.is_container && steps <= 2 ? daysOf(view, plan) : undefined,
      seen_on: lastLook(view, plan.pk),
      ...(plan.creator === me && {
        look_count: new Set(looks.flatMap(({ peep }) => (peep === me ? [] : peep))).size,
        response_count: world.where('planResponses', { plan: plan.pk }).length,
      }),
      similar_plans: steps === 0 && plan.huddle_primary ? similarTo(view, plan) : undefined,
    };
  },
};

export const placeShape: Shape<'places'> = {
  hidden: ['creator'],
  fields(view, { pk }) {
    const { world } = view;
    const plans = world
      .where('plans', { place: pk })
      .filter(plan => !plan.is_container && canSee(view, plan));
    return {
      attendance: plans.reduce((sum, plan) => sum + world.where('peepPlans', { plan: plan.pk }).length, 0),
      num_upcoming_events: plans.filter(plan => plan.huddle_primary && isAhead(view, plan)).length,
    };
  },
};
