import { DAY_MS } from '../../app/foundation/timing';
import type { Pk, Times } from '../../app/state/records';
import { areFriends, isBlocked, matchOf } from '../people/relations';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import { weekStart } from '../world/zones';

export const participation = ({ world, me }: View, plan: Pk) => world.find('peepPlans', { plan, peep: me });

/** Who may see a plan: its maker, everybody who takes part or was invited, and whoever it is open to. */
export function canSee(view: View, plan: Row<'plans'>): boolean {
  const { world, me } = view;
  const creator = plan.creator ?? 0;
  if (creator === me) return true;
  const keepApart = isBlocked(world, me, creator);
  // An event belongs to all who go there; a story is its maker's, whoever is tagged.
  const isStory = !!plan.is_container || !!plan.parent;
  if (participation(view, plan.pk) && !(isStory && keepApart)) return true;
  if (keepApart) return false;
  const parent = world.get('plans', plan.parent);
  if (parent) return canSee(view, parent);
  if (!plan.visibility || plan.visibility === 'PUBLIC') return true;
  return (
    areFriends(world, me, creator) ||
    (plan.visibility === 'FRIENDS_AND_MATCHES' && !!matchOf(world, me, creator)) ||
    (!!plan.huddle_primary &&
      !!world.find('gatheringRequests', { gathering: plan.huddle_primary, peep_to: me }))
  );
}

/** Whether a story is about the week that runs. Its days stand at midnight in UTC; weeks begin on Mondays. */
export function isOfThisWeek(nowMs: number, times: Times | null | undefined): boolean {
  if (!times) return false;
  const monday = weekStart(Date.parse(times.lower));
  return monday < nowMs && nowMs < Math.max(monday + 7 * DAY_MS, Date.parse(times.upper));
}

/** A person's story of this week, if the viewer may see it. */
export const currentStory = (view: View, peep: Pk): Row<'plans'> | undefined =>
  view.world
    .where('plans', { creator: peep, is_container: true })
    .findLast(story => isOfThisWeek(view.world.now(), story.times) && canSee(view, story));
