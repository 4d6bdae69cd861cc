import type { Pk } from '../../app/state/records';
import { pksOf, type Shape, type View } from '../show/view';
import { canSee, participation } from './rules';

const SIMILAR = 2;

const lastLook = ({ world, me }: View, plan: Pk) =>
  world.where('looks', { object_id: plan, content_type: 'Plan', peep: me }).at(-1)?.look_end;

export const planShape: Shape<'plans'> = {
  hidden: ['event_plans'],
  fields(view, plan, { steps }) {
    const { world, me } = view;
    const days = world.where('plans', { parent: plan.pk });
    const isOwn = plan.creator === me;
    const looks = isOwn ? world.where('looks', { object_id: plan.pk, content_type: 'Plan' }) : [];
    return {
      is_member: !!participation(view, plan.pk),
      description_private: participation(view, plan.pk) ? plan.description_private : undefined,
      // Everybody who is tagged in a story; an event's people are the members of its chat.
      peep_plans: pksOf(
        world.where('peepPlans', { plan: plan.pk }).filter(({ peep }) => !plan.huddle_primary || peep === me),
      ),
      // An avatar's ring needs the story's times only.
      child_plans:
        plan.is_container && steps <= 2 ? [...pksOf(days), ...(plan.event_plans ?? [])] : undefined,
      seen_on: lastLook(view, plan.pk),
      ...(isOwn && {
        look_count: new Set(looks.map(({ peep }) => peep)).size,
        response_count: world.where('planResponses', { plan: plan.pk }).length,
      }),
      similar_plans:
        steps === 0 && plan.huddle_primary
          ? pksOf(
              world
                .where('plans')
                .filter(
                  other =>
                    other.pk !== plan.pk &&
                    other.huddle_primary &&
                    (other.times?.upper ?? '') > world.nowIso() &&
                    canSee(view, other),
                )
                .slice(0, SIMILAR),
            )
          : undefined,
    };
  },
};

export const placeShape: Shape<'places'> = {
  fields(view, { pk }) {
    const { world } = view;
    const plans = world.where('plans', { place: pk }).filter(plan => canSee(view, plan));
    return {
      attendance: plans.reduce((sum, plan) => sum + world.where('peepPlans', { plan: plan.pk }).length, 0),
      num_upcoming_events: plans.filter(
        plan => plan.huddle_primary && (plan.times?.upper ?? '') > world.nowIso(),
      ).length,
    };
  },
};
