import type { Pk } from '../../app/state/records';
import { areFriends, isBlocked, matchOf } from '../people/relations';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

export const participation = ({ world, me }: View, plan: Pk) => world.find('peepPlans', { plan, peep: me });

/** Who may see a plan: its maker, everybody who takes part, and whoever it is open to. */
export function canSee(view: View, plan: Row<'plans'>): boolean {
  const { world, me } = view;
  const creator = plan.creator ?? 0;
  if (creator === me || participation(view, plan.pk)) return true;
  if (isBlocked(world, me, creator)) return false;
  const parent = world.get('plans', plan.parent);
  if (parent) return canSee(view, parent);
  if (!plan.visibility || plan.visibility === 'PUBLIC') return true;
  return (
    areFriends(world, me, creator) ||
    (plan.visibility === 'FRIENDS_AND_MATCHES' && !!matchOf(world, me, creator))
  );
}

/** A person's story of this week, if the viewer may see it. */
export const currentStory = (view: View, peep: Pk): Row<'plans'> | undefined =>
  view.world
    .where('plans', { creator: peep, is_container: true })
    .filter(story => (story.times?.upper ?? '') > view.world.nowIso() && canSee(view, story))
    .at(-1);
