import type { Times } from '../../app/state/records';
import { list, need, type Call } from '../http/endpoint';
import { matches, newestBy } from '../http/search';
import { isNearby } from '../people/heys';
import { settingsOf } from '../people/person';
import { areFriends, isBlocked } from '../people/relations';
import { kmBetween } from '../show/view';
import type { Row } from '../world/rows';
import { isInside, pointOf } from './places';
import { canSee, participation } from './rules';

const DAY_MS = 24 * 3600_000;
const NEARBY_KM = 160;

/** The span of a named period; weeks run from Monday to Sunday. Days change at midnight where the user is. */
function periodOf(call: Call): { from: number; to: number } {
  const { world, me, query } = call;
  const now = world.now();
  const today = startOfDay(now, settingsOf(world, me).device?.timezone);
  const monday = today - ((new Date(today + DAY_MS / 2).getUTCDay() + 6) % 7) * DAY_MS;
  const dayOf = (name: string) => Date.parse(query.text(name) ?? '');
  const spans: Record<string, [number, number]> = {
    TODAY: [now, today + DAY_MS],
    TOMORROW: [today + DAY_MS, today + 2 * DAY_MS],
    WEEK_CURRENT: [now, monday + 7 * DAY_MS],
    WEEK_NEXT: [monday + 7 * DAY_MS, monday + 14 * DAY_MS],
    PAST: [0, now],
    CUSTOM: [dayOf('date_start') || now, (dayOf('date_end') || Infinity) + DAY_MS],
  };
  const preset = (query.text('date_preset') ?? 'ALL').toUpperCase();
  const [from, to] = spans[query.has('date_start') ? 'CUSTOM' : preset] ?? [now, Infinity];
  return { from, to };
}

function startOfDay(nowMs: number, timeZone: unknown): number {
  const zone = typeof timeZone === 'string' ? timeZone : 'UTC';
  const parts = new Intl.DateTimeFormat('en-CA', {
    timeZone: zone,
    timeStyle: 'medium',
    hourCycle: 'h23',
  }).format(nowMs);
  const [hours, minutes, seconds] = parts.split(':').map(Number);
  return Math.floor(nowMs / 1000) * 1000 - ((hours * 60 + minutes) * 60 + seconds) * 1000;
}

const happensIn = (
  { from, to }: { from: number; to: number },
  times: Times | null | undefined,
  isPast: boolean,
) => {
  if (!times) return false;
  const [start, end] = [Date.parse(times.lower), Date.parse(times.upper)];
  return isPast ? end < to : end > from && start < to;
};

/** Plans that pass what lists, the map and the explore page ask for; events are those with a group chat. */
export function plans(call: Call, onlyEvents = call.query.flag('has_huddle_primary')): Row<'plans'>[] {
  const { world, me, query } = call;
  const period = periodOf(call);
  const isPast = query.text('date_preset')?.toUpperCase() === 'PAST';
  const centre = pointOf(query.text('around_point'));
  const bubble = query.pk('bubble');
  const city = world.get('bubbles', bubble)?.is_city;
  const place = query.pk('place');

  const found = world.where('plans').filter(plan => {
    const isNear = !centre || (kmBetween(centre, plan.location_point) ?? Infinity) <= NEARBY_KM;
    return (
      !plan.is_container &&
      !plan.parent &&
      happensIn(period, plan.times, isPast) &&
      (!onlyEvents || !!plan.huddle_primary) &&
      (!bubble || !!city || plan.bubble === bubble) &&
      (!place || plan.place === place) &&
      (!query.flag('only_own') || !!participation(call, plan.pk)) &&
      (!query.flag('only_own_created') || plan.creator === me) &&
      isNear &&
      isInside(call, plan.location_point) &&
      matches(query.text('q'), plan.name, plan.description_public, plan.location_name) &&
      canSee(call, plan)
    );
  });
  const start = (plan: Row<'plans'>) => ({ lower: plan.times?.lower });
  return found.toSorted((a, b) => (isPast ? 1 : -1) * newestBy('lower')(start(a), start(b)));
}

export const events = (call: Call) => plans(call, true);

/** Weekly stories: friends first, then the newest. */
export function stories(call: Call): Row<'plans'>[] {
  const { world, me, query } = call;
  const friend = (plan: Row<'plans'>) => areFriends(world, me, plan.creator ?? 0);
  return world
    .where('plans', { is_container: true })
    .filter(
      plan =>
        plan.creator !== me &&
        (plan.times?.upper ?? '') > world.nowIso() &&
        canSee(call, plan) &&
        !isBlocked(world, me, plan.creator ?? 0) &&
        (!query.flag('friends_only') || friend(plan)) &&
        (!query.flag('local') || isNearby(call, plan.creator ?? 0)),
    )
    .toSorted((a, b) => Number(friend(b)) - Number(friend(a)) || newestBy('updated_on')(a, b));
}

export const joinedBy = (call: Call) => {
  const peep = need(call, 'peeps', 'peep').pk;
  const joined = new Set(call.world.where('peepPlans', { peep }).map(({ plan }) => plan));
  return events(call).filter(plan => joined.has(plan.pk));
};

export const calendarEndpoints = [
  list('/plans', call => plans(call)),
  list('/explore/events', events),
  list('/search/plan_autocomplete', events),
  list('/plans/containers', stories),
  list('/peeps/:peep/events', joinedBy),
];
