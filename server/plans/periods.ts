import type { Times } from '../../app/state/records';
import type { Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { settingsOf } from '../people/person';
import { dateIn, daysAfter, midnightIn, weekStart } from '../world/zones';

export interface Period {
  from: number;
  to: number;
  /** Asks for what is over, the newest first. */
  isPast: boolean;
}

/** The period that a list is asked for. Days change at midnight where the user is; weeks begin on Mondays. */
export function periodOf({ world, me, query }: Call): Period {
  const now = world.now();
  const zone = settingsOf(world, me).device?.timezone ?? 'UTC';
  const midnight = (date: string, days = 0) => midnightIn(zone, daysAfter(date, days));
  const readDate = (name: string) => {
    const date = query.text(name)?.slice(0, 10);
    return date && Number.isNaN(Date.parse(date)) ? refuse(400, 'This is no date.') : date;
  };

  const preset = query.text('date_preset')?.toUpperCase();
  const [first, last] = [readDate('date_start'), readDate('date_end')];
  const isPast = preset === 'PAST';
  if (first ?? last)
    return { from: first ? midnight(first) : now, to: last ? midnight(last, 1) : Infinity, isPast };

  const today = dateIn(zone, now);
  const monday = dateIn('UTC', weekStart(Date.parse(today)));
  const spans: Record<string, [number, number]> = {
    TODAY: [now, midnight(today, 1)],
    TOMORROW: [midnight(today, 1), midnight(today, 2)],
    WEEK_CURRENT: [now, midnight(monday, 7)],
    WEEK_NEXT: [midnight(monday, 7), midnight(monday, 14)],
    PAST: [0, now],
  };
  const [from, to] = spans[preset ?? ''] ?? [now, Infinity];
  return { from, to, isPast };
}

export function happensIn({ from, to, isPast }: Period, times: Times | null | undefined): boolean {
  if (!times) return false;
  const [start, end] = [Date.parse(times.lower), Date.parse(times.upper)];
  return isPast ? end < to && end > from : end > from && start < to;
}
