import dayjs from 'dayjs';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';

import { DAY_MS } from '../../app/foundation/timing';
import type { IsoTime } from '../../app/state/records';

dayjs.extend(utc);
dayjs.extend(timezone);

/** "2026-06-01", as calendars write a day. */
export type DateText = string;

export const daysAfter = (date: DateText, days: number): DateText =>
  dayjs.utc(date).add(days, 'day').format('YYYY-MM-DD');
export const dateIn = (zone: string, timeMs: number): DateText => dayjs(timeMs).tz(zone).format('YYYY-MM-DD');
/** When the clock on the wall shows that hour there; from 24 on, it is one of the next day. */
export const momentIn = (zone: string, date: DateText, hour: number): number =>
  dayjs.tz(dayjs.utc(date).add(hour, 'hour').format('YYYY-MM-DDTHH:mm'), zone).valueOf();
export const midnightIn = (zone: string, date: DateText): number => momentIn(zone, date, 0);

/** The same instant as the clock on the wall shows it there, with its offset. */
export const wallClock = (zone: string, time: IsoTime): string =>
  dayjs(time).tz(zone).format('YYYY-MM-DDTHH:mm:ss.SSSZ');

/** Midnight in UTC on the Monday with which a week begins. */
export function weekStart(timeMs: number): number {
  const day = Math.floor(timeMs / DAY_MS);
  // Time began on a Thursday.
  return (day - ((day + 3) % 7)) * DAY_MS;
}

/** The name of a time zone, if it is one. */
export function knownZone(timeZone: string | undefined): string | undefined {
  try {
    return timeZone && new Intl.DateTimeFormat('en', { timeZone }).resolvedOptions().timeZone;
  } catch {
    return undefined;
  }
}
