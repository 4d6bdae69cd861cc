import { list, type Call } from '../http/endpoint';
import { matches, newestBy } from '../http/search';
import { needPerson } from '../people/needPerson';
import { kmBetween } from '../show/view';
import type { Row } from '../world/rows';
import { happensIn, periodOf } from './periods';
import { boundsOf, pointOf } from './places';
import { canSee, participation } from './rules';

const NEARBY_KM = 160;

/** Plans that pass what lists, the map and the explore page ask for; events are those with a group chat. */
export function plans(call: Call, onlyEvents = call.query.flag('has_huddle_primary')): Row<'plans'>[] {
  const { world, me, query } = call;
  const period = periodOf(call);
  const bubble = query.pk('bubble');
  const { is_city, location_point } = world.get('bubbles', bubble) ?? {};
  const centre = pointOf(query.text('around_point')) ?? (is_city ? location_point : undefined);
  const place = query.pk('place');
  const isInside = boundsOf(call);
  const wantsLive = !onlyEvents && query.optionalFlag('include_live') !== false;

  const found = world
    .where('plans')
    .filter(
      plan =>
        !plan.is_container &&
        !plan.parent &&
        happensIn(period, plan.times) &&
        (wantsLive || !!plan.huddle_primary) &&
        (!bubble || !!is_city || plan.bubble === bubble) &&
        (!place || plan.place === place) &&
        (!query.flag('only_own') || !!participation(call, plan.pk)) &&
        (!query.flag('only_own_created') || plan.creator === me) &&
        (!centre || (kmBetween(centre, plan.location_point) ?? Infinity) <= NEARBY_KM) &&
        isInside(plan.location_point) &&
        matches(query.text('q'), plan.name, plan.description_public, plan.location_name) &&
        canSee(call, plan),
    );
  const start = (plan: Row<'plans'>) => ({ lower: plan.times?.lower });
  return found.toSorted((a, b) => (period.isPast ? 1 : -1) * newestBy('lower')(start(a), start(b)));
}

export const events = (call: Call) => plans(call, true);

const joinedBy = (call: Call) => {
  const joined = new Set(
    call.world.where('peepPlans', { peep: needPerson(call).pk }).map(({ plan }) => plan),
  );
  return events(call).filter(plan => joined.has(plan.pk));
};

export const calendarEndpoints = [
  list('/plans', call => plans(call)),
  list('/explore/events', events),
  list('/search/plan_autocomplete', events),
  list('/peeps/:peep/events', joinedBy),
];
