import dayjs, { type Dayjs } from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import calendar from 'dayjs/plugin/calendar';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';

import { now, nowIso } from './clock';
import { DAY_MS, MINUTE_MS, ONE_HOUR_MS } from './timing';

dayjs.extend(advancedFormat);
dayjs.extend(calendar);
dayjs.extend(localizedFormat);
dayjs.extend(relativeTime);
dayjs.extend(utc);

// What depends on the present is handed it: screens get it from `usePresent` or `AtPresent`, and go with the time.

export type Time = string | number | Date;

interface TimeSpan {
  lower: string;
  upper: string;
}

interface Timed {
  times?: Partial<TimeSpan> | null;
  date_only?: boolean;
}

const SECOND_MS = 1000;
const WEEK_MS = 7 * DAY_MS;
export const dayStrings = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;

const formats = () => ({ L: 'MM/DD/YYYY', LL: 'MMMM D, YYYY', ...dayjs.Ls[dayjs.locale()].formats });

/** As the device's language has it in words; in numbers some put the year first, and that turns the rest around. */
const isDayFirst = () => /D.*M/.test(formats().LL);

/** 7/1, or 1/7 where the day comes first, or 1.7. */
export function numericDay(): string {
  const { L } = formats();
  const between = L.match(/[DM]([^DMY]+)[DM]/)?.[1] ?? '/';
  // Only whole dates are written with the hyphens of 2026-07-01.
  const mark = L.startsWith('Y') && between === '-' ? '/' : between;
  return (isDayFirst() ? ['D', 'M'] : ['M', 'D']).join(mark) + (mark.startsWith('.') ? '.' : '');
}

/** Jul 1, 2026, or 1 Jul 2026. */
function monthDay(withYear: boolean): string {
  if (isDayFirst()) return withYear ? 'D MMM YYYY' : 'D MMM';
  return withYear ? 'MMM D, YYYY' : 'MMM D';
}

const UNITS = [
  [WEEK_MS, 'w'],
  [DAY_MS, 'd'],
  [ONE_HOUR_MS, 'h'],
  [MINUTE_MS, 'm'],
] as const;

/** The largest unit that the span has reached, as in 12m; at least 1. */
function shortSpan(spanMs: number): string {
  const [unitMs, letter] = UNITS.find(([ms]) => spanMs >= ms) ?? [SECOND_MS, 's'];
  return `${Math.max(1, Math.floor(spanMs / unitMs))}${letter}`;
}

/** 5s, 12m, 3h, 6d, 6w. */
export function shortTimeAgo(time: Time, nowMs: number, futurePrefix = ''): string {
  const elapsedMs = dayjs(nowMs).diff(time);
  return (elapsedMs < 0 ? futurePrefix : '') + shortSpan(Math.abs(elapsedMs));
}

/** The same, but from a week on the date. */
export function toTimeAgo(time: Time, nowMs: number, futurePrefix?: string): string {
  const date = dayjs(time);
  if (Math.abs(date.diff(nowMs)) < WEEK_MS) return shortTimeAgo(time, nowMs, futurePrefix);
  return date.format(monthDay(date.year() !== dayjs(nowMs).year()));
}

/** For `usePresent`: what follows it changes once in an hour. */
export const startOfHour = (nowMs: number) => dayjs(nowMs).startOf('hour').valueOf();

/** Ages are counted from here, so that those drawn a few seconds apart agree. */
export const startOfMinute = (nowMs: number) => nowMs - (nowMs % MINUTE_MS);

/** As people count them: at 1am, tomorrow evening is a day away. Rounding bridges the days on which clocks change. */
const daysUntil = (date: Dayjs, nowMs: number) =>
  Math.round(date.startOf('day').diff(dayjs(nowMs).startOf('day'), 'day', true));

/** In words, both ways: 2 days ago, in 3 hours. */
export function timeAgo(time: Time, nowMs: number, short = false): string {
  if (short) return toTimeAgo(time, nowMs);
  const date = dayjs(time);
  const isFarAhead = date.diff(nowMs) >= DAY_MS;
  return (isFarAhead ? dayjs(nowMs).add(daysUntil(date, nowMs), 'day') : date).from(nowMs);
}

/** How long ago in words, without "ago". */
export const timeSince = (time: Time, nowMs: number) => dayjs(time).from(nowMs, true);

/** Follows the time of what is over: ", ended 2 hours ago". */
export const endedAgo = (end: Time | null | undefined, nowMs: number) =>
  end && new Date(end).getTime() < nowMs ? `, ended ${timeAgo(end, nowMs)}` : '';

/** What is left until then: 01:05:03, or with its days 00:01:05:03. */
export function toCountdown(time: string, nowMs: number, withDays = false): string {
  const seconds = Math.max(0, Math.ceil((Date.parse(time) - nowMs) / SECOND_MS));
  const hours = seconds / 3600;
  return [...(withDays ? [hours / 24, hours % 24] : [hours]), (seconds / 60) % 60, seconds % 60]
    .map(part => String(Math.floor(part)).padStart(2, '0'))
    .join(':');
}

/** Heads a stretch of a talk: Today at 2:30 PM, or 14:30, as each of its messages says it. */
export const toCalendarTime = (time: Time, nowMs: number) =>
  dayjs(time).calendar(nowMs, {
    lastWeek: '[Last] dddd [at] LT',
    lastDay: '[Yesterday at] LT',
    sameDay: '[Today at] LT',
    nextDay: '[Tomorrow at] LT',
    nextWeek: 'dddd [at] LT',
    sameElse: `dddd, ${isDayFirst() ? 'D MMMM YYYY, LT' : 'MMMM Do YYYY, h:mm a'}`,
  });

/** All of it: Thursday, July 1, 2023 2:30 PM. */
export const toFullTime = (time: Time) => dayjs(time).format('LLLL');

/** The time of day alone: 2:30 PM. */
export const toClockTime = (time: Time) => dayjs(time).format('LT');

/** A day without a time stands at midnight UTC; this is the same day's midnight here. */
const readLocally = (time: Time, dateOnly: boolean): Dayjs => {
  if (!dateOnly) return dayjs(time);
  // Read by the platform, a date alone is midnight UTC, too.
  const date = new Date(time);
  // The zone's offset at that moment may not be the one of midnight here.
  return dayjs(new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate()));
};

interface RelativeOptions {
  expanded?: boolean;
  /** Tells last Saturday from the coming one also in the short form. */
  withLast?: boolean;
}

const FROM_RIGHT_TO_LEFT = ['ar', 'fa', 'he', 'ur'];

/** English words follow, which a line that begins with an Arabic day would turn around. */
const apart = (day: string) =>
  FROM_RIGHT_TO_LEFT.includes(dayjs.locale()) ? `\u200E\u2068${day}\u2069` : day;

const DAYS_IN_WORDS: Record<string, string> = { '-1': 'Yesterday', '0': 'Today', '1': 'Tomorrow' };

export function toShortRelTime(
  time: Time | null | undefined,
  nowMs: number,
  dateOnly = true,
  { expanded = false, withLast = false }: RelativeOptions = {},
): string {
  if (!time) return '';
  const date = readLocally(time, dateOnly);
  const days = daysUntil(date, nowMs);
  if (Math.abs(days) > 6) return apart(date.format(`ddd ${numericDay()}`));
  const word = DAYS_IN_WORDS[days];
  const last = withLast && days < 0 ? 'last ' : '';
  const day =
    word ??
    (expanded ? `${days > 0 ? 'this' : 'last'} ${date.format('dddd')}` : last + apart(date.format('ddd')));
  if (dateOnly) return day;
  return `${day}${word ? ' ' : ' at '}${date.format('h:mma')}`;
}

export const toShortDate = (time: Time, dateOnly = false) =>
  readLocally(time, dateOnly).format(`ddd ${numericDay()}`);

/** Jul 4 */
export const toMonthDay = (time: Time) => dayjs(time).format(monthDay(false));

export const toPlanRelTime = (plan: Timed, nowMs: number, options?: RelativeOptions) =>
  plan.times?.lower ? toShortRelTime(plan.times.lower, nowMs, plan.date_only ?? true, options) : 'TBD';

export const toPlanShortTime = (plan: Timed) =>
  plan.times?.lower ? toShortDate(plan.times.lower, plan.date_only) : 'TBD';

/** Follows the day of a plan that has a time of day: ", 8:30pm". */
export const atPlanHour = ({ times, date_only: dateOnly = true }: Timed) =>
  times?.lower && !dateOnly ? `, ${dayjs(times.lower).format('h:mma')}` : '';

/** The long date: July 1, 2023. Birthdays are read in UTC, where they are kept. */
export const toMessageDateString = (time: Time, local = true) =>
  (local ? dayjs(time) : dayjs.utc(time)).format('LL');

/** The name of a plan story's week, which ends with its Sunday; without the shift it begins with it. */
export function getRelativeWeekStr(time: Time, nowMs: number, shiftDay = true): string {
  const shiftDays = shiftDay ? 1 : 0;
  const present = dayjs(nowMs).subtract(shiftDays, 'day');
  const start = dayjs(time).subtract(shiftDays, 'day').startOf('day').day(0);
  const weeksAway = [
    ['this week', 0],
    ['next week', -1],
    ['last week', 1],
  ] as const;
  const named = weeksAway.find(
    ([, weeks]) =>
      present.isAfter(start.add(weeks, 'week')) && present.isBefore(start.add(weeks + 1, 'week')),
  );
  return named
    ? named[0]
    : `week of ${toDateRangeRepr(start.toDate(), start.add(1, 'week').toDate(), nowMs)}`;
}

function formatRange(start: Dayjs, end: Dayjs, withTimes: boolean, withYear: boolean): string {
  const time = withTimes ? ', h:mma' : '';
  const whole = monthDay(withYear) + time;
  if (start.isSame(end, 'day')) return start.format(whole) + (withTimes ? end.format(' [-] h:mma') : '');
  const isInOneMonth = !withTimes && start.isSame(end, 'month');
  if (isInOneMonth && isDayFirst()) return `${start.format('D')} - ${end.format(whole)}`;
  const startFormat = monthDay(withYear && !start.isSame(end, 'year')) + time;
  return `${start.format(startFormat)} - ${end.format(isInOneMonth ? whole.replace('MMM ', '') : whole)}`;
}

/** The days from start to end, as the calendars of the device or of a given place have them. */
export function toDateRangeRepr(
  start: Time,
  end: Time,
  nowMs: number,
  implicitYear = true,
  timeZone?: string | null,
): string {
  const [from, to, present] = [start, end, nowMs].map(time =>
    timeZone ? wallClock(time, timeZone) : dayjs(time),
  );
  const inThisYear = from.isSame(present, 'year') && to.isSame(present, 'year');
  return formatRange(from, to, false, !(implicitYear && inThisYear));
}

/** The wall-clock time as it was written, whatever its offset. */
export const toNaiveDateRepr = (time: string) => {
  const [, date, clock = '00:00:00'] = time.match(/^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d(?::\d\d)?))?/) ?? [];
  return date ? `${date}T${clock.length === 5 ? `${clock}:00` : clock}` : '';
};

export function toNaiveDateRangeRepr(start: string, end: string, nowMs: number): string {
  const [from, to, present] = [dayjs(toNaiveDateRepr(start)), dayjs(toNaiveDateRepr(end)), dayjs(nowMs)];
  return formatRange(from, to, true, !from.isSame(present, 'year') || !to.isSame(present, 'year'));
}

/** Gatherings stand under the day of the place where they are, wherever one reads about them. */
export const toGatheringShortDate = ({ datetime_start: start }: { datetime_start?: string | null }) =>
  start ? toShortDate(toNaiveDateRepr(start)) : 'TBD';

const DIGITS = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
} as const;

const clocks = new Map<string, Intl.DateTimeFormat>();

/** Phones take milliseconds to make one, as `toLocaleString` does each time; a festival's row asks several times. */
function clockOf(timeZone: string): Intl.DateTimeFormat {
  const clock =
    clocks.get(timeZone) ?? new Intl.DateTimeFormat('en-US', { ...DIGITS, timeZone, hour12: false });
  clocks.set(timeZone, clock);
  return clock;
}

/** What the clocks and calendars of a place show, in digits; those of the device for an unknown zone. */
function wallClock(time: Time, timeZone?: string | null): Dayjs {
  const date = new Date(time);
  if (!timeZone) return dayjs(date);
  try {
    const digits = clockOf(timeZone).format(date).match(/\d+/g);
    const [month, day, year, hours, minutes] = digits?.map(Number) ?? [];
    return dayjs.utc(Date.UTC(year, month - 1, day, hours % 24, minutes));
  } catch {
    return dayjs(date);
  }
}

/** When a set begins, as its stage's clock shows it: 9:30pm Friday Aug 2nd, 2019. */
export const toSetTime = (time: Time, timeZone?: string | null) =>
  wallClock(time, timeZone).format('h:mma dddd MMM Do, YYYY');

/** Without a time of day a plan lasts until its last day is over. */
const planEndMs = ({ times, date_only: dateOnly }: Timed) =>
  times?.upper ? Date.parse(times.upper) + (dateOnly ? DAY_MS : 0) : null;

export const planIsFuture = (plan: Timed, nowMs: number) => (planEndMs(plan) ?? Infinity) > nowMs;

/** Follows the day of a plan that is over. */
export const planEndedAgo = (plan: Timed, nowMs: number) => endedAgo(planEndMs(plan), nowMs);

/** @public */
export const getCurrentDateIso = nowIso;
export const getTzUnawareDateStr = (time: Time) => dayjs(time).format('YYYY-MM-DD');
export const getCurrentDateStr = () => getTzUnawareDateStr(now());

/** Languages that devices call otherwise than the date library. */
const RENAMED = [
  [/^zh-(hant|tw|hk|mo)\b/, 'zh-tw'],
  [/^(no|nn)\b/, 'nb'],
] as const;

/** The names of days and months and their order follow the device. */
export async function setDateLocale(tag: string) {
  // Android adds what else one has chosen, such as the first day of the week: en-US-u-fw-mon.
  const called = tag.toLowerCase().replace(/-u-.*/, '');
  const name = RENAMED.find(([pattern]) => pattern.test(called))?.[1] ?? called;
  if (name === 'en' || name === 'en-us') {
    dayjs.locale('en');
    return;
  }
  await import('./dateLocales');
  // Most of the English-speaking world puts the day first.
  dayjs.locale(name.startsWith('en-') && !(name in dayjs.Ls) ? 'en-gb' : name);
}

/** Whole years from a birthday until today. It is a day without a place, and begins at one's own midnight. */
export function ageFromDate(date: string | Date, nowMs: number): number {
  const born = new Date(date);
  const today = new Date(nowMs);
  const year = today.getFullYear();
  const birthday = new Date(year, born.getUTCMonth(), born.getUTCDate());
  return year - born.getUTCFullYear() - Number(birthday > today);
}

export const isFuture = (date: string | Date, nowMs: number) => new Date(date).getTime() > nowMs;

/** Days only when there are any: [[1, 'd'], [6, 'h'], [0, 'm'], [0, 's']]. */
export function countdownParts(seconds: number): readonly (readonly [count: number, unit: string])[] {
  const days = Math.floor(seconds / 86_400);
  const parts = [
    [days, 'd'],
    [Math.floor(seconds / 3600) % 24, 'h'],
    [Math.floor(seconds / 60) % 60, 'm'],
    [seconds % 60, 's'],
  ] as const;
  return days > 0 ? parts : parts.slice(1);
}
