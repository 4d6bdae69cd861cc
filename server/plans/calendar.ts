import type { Pk } from '../../app/state/records';
import { get, list, need, page, type Call } from '../http/endpoint';
import { matches, newestBy } from '../http/search';
import { kmBetween } from '../show/view';
import type { Row } from '../world/rows';
import { happensIn, periodOf } from './periods';
import { boundsOf, pointOf } from './places';
import { canSee, participation } from './rules';

const NEARBY_KM = 160;
const CITY_KM = 40;

/** Plans that pass what lists, the map and the explore page ask for; events are those with a group chat. */
export function plans(
  call: Call,
  onlyEvents = call.query.flag('has_huddle_primary'),
  bubble = call.query.pk('bubble')?.toCompare,
): Row<'plans'>[] {
  const { world, me, query } = call;
  const period = periodOf(call);
  const { is_city, location_point } = world.get('bubbles', bubble) ?? {};
  const centre = is_city ? location_point : pointOf(query.text('around_point'));
  const reachKm = is_city ? CITY_KM : NEARBY_KM;
  const place = query.pk('place')?.toCompare;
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
        (!centre || (kmBetween(centre, plan.location_point) ?? Infinity) <= reachKm) &&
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
    call.world.where('peepPlans', { peep: need(call, 'peeps', 'peep').pk }).map(({ plan }) => plan),
  );
  return events(call).filter(plan => joined.has(plan.pk));
};

const SEEDS = 10_000;

/** Where something stands in one of many orders: each seed mixes them anew, and always in the same way. */
const rankIn = (seed: number, pk: Pk) => Math.imul(pk * SEEDS + seed, 0x9e3779b1) >>> 0;

/** The plans that were asked for. A mixed order travels on in the next page's address, so that it holds. */
function mixablePlans(call: Call) {
  const { query, world, path } = call;
  if (!query.flag('shuffle')) return page(call, plans(call));
  const known = query.number('seed');
  const seed = known ?? world.now() % SEEDS;
  const mixed = plans(call).toSorted((a, b) => rankIn(seed, a.pk) - rankIn(seed, b.pk));
  return page(known === undefined ? { ...call, path: `${path}&seed=${seed}` } : call, mixed);
}

export const calendarEndpoints = [
  get('/plans', mixablePlans),
  list('/explore/events', events),
  list('/search/plan_autocomplete', events),
  list('/peeps/:peep/events', joinedBy),
];
