/*
 * Checks the texts that dates.ts makes of times, in several time zones and languages, against a
 * present that the tests set themselves. The zone in process.env.TZ, the clock and the language of
 * the date library are shared by the whole process, so what one test sets holds for those after it
 * until it is set again. The first block repeats its tests in three zones, and the later ones
 * mostly stay in UTC. Tests that need another moment call setNow again, over the one from
 * beforeEach.
 */
import { afterAll, beforeEach, describe, expect, test } from 'vitest';

import { now, setClock } from './clock';
import {
  ageFromDate,
  atPlanHour,
  getCurrentDateStr,
  getRelativeWeekStr,
  getTzUnawareDateStr,
  planEndedAgo,
  planIsFuture,
  setDateLocale,
  shortTimeAgo,
  timeAgo,
  toCalendarTime,
  toDateRangeRepr,
  toGatheringShortDate,
  toMessageDateString,
  toMonthDay,
  toNaiveDateRangeRepr,
  toNaiveDateRepr,
  toPlanRelTime,
  toPlanShortTime,
  toSetTime,
  toShortDate,
  toShortRelTime,
  toCountdown,
  toTimeAgo,
} from './dates';

const SECOND = 1000;
const HOUR = 3600 * SECOND;
const DAY = 24 * HOUR;

/** Moves "now" to a local wall-clock time of the zone under test. */
const setNow = (localTime: string) => setClock(() => Date.parse(localTime));

// Without an argument, setClock brings the system's time back.
afterAll(() => {
  process.env.TZ = 'UTC';
  setClock();
});

// One zone behind UTC, UTC itself and one ahead of it. Plan days are kept as midnight UTC, which
// in New York is still the evening before, so a day read as a plain moment would be off by one
// there.
describe.each(['America/New_York', 'UTC', 'Australia/Brisbane'])('in %s', zone => {
  beforeEach(() => {
    // The clock parses its text each time it is read, and a time without an offset counts as
    // local, so it is 15:00 in whichever zone is set here.
    process.env.TZ = zone;
    setNow('2026-07-01T15:00:00'); // a Wednesday
  });

  // Names reach six days either way: July 7 is still "Tue", while July 8, a Wednesday like the
  // present day, needs its date.
  test.each([
    ['2026-07-01', 'Today'],
    ['2026-06-30', 'Yesterday'],
    ['2026-07-02', 'Tomorrow'],
    ['2026-07-04', 'Sat'],
    ['2026-07-07', 'Tue'],
    ['2026-07-08', 'Wed 7/8'],
    ['2026-06-25', 'Thu'],
    ['2026-06-24', 'Wed 6/24'],
  ])('the plan day %s is called %s', (day, text) => {
    expect(toShortRelTime(`${day}T00:00:00.000Z`, now())).toBe(text);
    expect(toShortRelTime(day, now())).toBe(text);
  });

  test.each([
    ['2026-07-01T20:30:00', 'Today 8:30pm'],
    ['2026-07-02T00:00:00', 'Tomorrow 12:00am'],
    ['2026-07-04T20:30:00', 'Sat at 8:30pm'],
    ['2026-06-28T09:05:00', 'Sun at 9:05am'],
    ['2026-07-11T20:30:00', 'Sat 7/11'],
  ])('the time %s is called %s', (time, text) => {
    // The tables hold texts because they are built before beforeEach sets the zone; parsed in
    // here, they become local times. The false says that the time of day counts.
    expect(toShortRelTime(new Date(time).toISOString(), now(), false)).toBe(text);
  });

  // Times a day or more ahead are counted in calendar days: July 3 at 20:00 is 43 hours away,
  // which plain rounding would call two days. Past times are not, and 29 hours back is "a day
  // ago".
  test.each([
    ['2026-07-02T21:00', 'in 20 hours'],
    ['2026-07-03T20:00', 'in a day'],
    ['2026-07-05T01:30', 'in 3 days'],
    ['2026-06-30T20:00', 'a day ago'],
  ])('at 1am, %s is %s', (time, text) => {
    setNow('2026-07-02T01:00');
    expect(timeAgo(new Date(time), now())).toBe(text);
  });

  test('a day can be named in words', () => {
    expect(toShortRelTime('2026-07-04T00:00:00.000Z', now(), true, { expanded: true })).toBe('this Saturday');
    expect(toShortRelTime('2026-06-27T00:00:00.000Z', now(), true, { expanded: true })).toBe('last Saturday');
  });

  // Yesterday has a word of its own and takes no "last".
  test.each([
    ['2026-06-27', 'last Sat'],
    ['2026-06-30', 'Yesterday'],
    ['2026-07-04', 'Sat'],
  ])('in short, too, %s can be told from the day of that name a week later: %s', (day, text) => {
    expect(toShortRelTime(day, now(), true, { withLast: true })).toBe(text);
  });

  // Both dates are moved back a day before their Sunday is looked up, which makes weeks run from
  // Monday to Sunday. June 28 counts as Saturday the 27th and falls into the week before; July 22
  // counts as the 21st, whose week starts on Sunday, July 19.
  test.each([
    ['2026-06-28T12:00:00', 'last week'],
    ['2026-06-29T12:00:00', 'this week'],
    ['2026-07-05T12:00:00', 'this week'],
    ['2026-07-06T12:00:00', 'next week'],
    ['2026-07-22T12:00:00', 'week of Jul 19 - 26'],
  ])('a story of %s is one of %s', (time, text) => {
    expect(getRelativeWeekStr(new Date(time).toISOString(), now())).toBe(text);
  });

  // Here the story stays and the present moves across the border between Sunday and Monday.
  test.each([
    ['2026-07-05T12:00:00', 'this week'],
    ['2026-07-06T12:00:00', 'last week'],
  ])('on %s the story of the Thursday before is one of %s', (time, text) => {
    expect(getRelativeWeekStr('2026-07-02T00:00:00.000Z', Date.parse(time))).toBe(text);
  });

  test('a week that is not shifted begins with its Sunday', () => {
    expect(getRelativeWeekStr('2026-06-28T12:00:00', now(), false)).toBe('this week');
  });

  test('dates without a time are read here, birthdays where they are kept', () => {
    expect(getCurrentDateStr()).toBe('2026-07-01');
    expect(getTzUnawareDateStr(new Date('2026-07-01T23:59:00'))).toBe('2026-07-01');
    // In New York this moment still belongs to December 30; the false has it read in UTC.
    expect(toMessageDateString('1999-12-31T00:00:00.000Z', false)).toBe('December 31, 1999');
  });

  // The birthday begins at local midnight and counts from its first instant: 2026 - 2008 is 18,
  // less one until then.
  test.each([
    ['2026-06-30T23:59:59', 17],
    ['2026-07-01T00:00:00', 18],
  ])('who was born on July 1, 2008 is at %s %i years old', (time, years) => {
    expect(ageFromDate('2008-07-01T00:00:00Z', Date.parse(time))).toBe(years);
  });

  // In UTC these two gatherings fall on July 31 and August 2, yet both keep the Saturday that was
  // written.
  test('written wall-clock times are kept, and gatherings stand under the day of their place', () => {
    expect(toGatheringShortDate({ datetime_start: '2026-08-01T01:00:00+09:00' })).toBe('Sat 8/1');
    expect(toGatheringShortDate({ datetime_start: '2026-08-01T23:00:00-07:00' })).toBe('Sat 8/1');
    expect(toNaiveDateRepr('2026-08-01T20:00:00-04:00')).toBe('2026-08-01T20:00:00');
    expect(toNaiveDateRangeRepr('2026-08-01T20:00:00-04:00', '2026-08-01T23:30:00-04:00', now())).toBe(
      'Aug 1, 8:00pm - 11:30pm',
    );
  });
});

// On October 4 Sydney is 10 hours ahead at midnight, but 11 by the time it is midnight in UTC.
// Midnight worked out with the later offset would land at 11pm on Saturday.
test.each([
  ['Australia/Sydney', '2026-10-04'],
  ['Australia/Sydney', '2026-04-05'],
  ['America/New_York', '2026-03-08'],
  ['America/New_York', '2026-11-01'],
])('the Sunday on which the clocks of %s change, %s, is no Saturday', (zone, day) => {
  process.env.TZ = zone;
  setNow(`${day}T15:00:00`);
  expect([
    toShortRelTime(day, now()),
    toPlanShortTime({ date_only: true, times: { lower: day } }).slice(0, 3),
  ]).toEqual(['Today', 'Sun']);
});

describe('at noon in UTC', () => {
  beforeEach(() => {
    process.env.TZ = 'UTC';
    setNow('2026-01-05T12:00:00Z');
  });

  // Spans are rounded down, but never below 1s. Weeks are the largest unit, so 400 days are 57w.
  // In the last column the date takes over at exactly seven days, with its year because that is
  // not the present one.
  test.each([
    [0, '1s', '1s'],
    [60 * SECOND - 1, '59s', '59s'],
    [60 * SECOND, '1m', '1m'],
    [7 * DAY - HOUR, '6d', '6d'],
    [7 * DAY, '1w', 'Dec 29, 2025'],
    [400 * DAY, '57w', 'Dec 1, 2024'],
  ])('%i ms ago is %s, or %s', (elapsedMs, weeks, date) => {
    const time = Date.parse('2026-01-05T12:00:00Z') - elapsedMs;
    expect(shortTimeAgo(time, now())).toBe(weeks);
    expect(toTimeAgo(time, now())).toBe(date);
  });

  // An unknown zone and a missing one both fall back to the device's, here UTC. The New York row
  // is midnight, which some engines write as hour 24; wallClock brings it back to 0.
  test.each([
    ['2019-08-03T04:30:00Z', 'America/Los_Angeles', '9:30pm Friday Aug 2nd, 2019'],
    ['2019-08-03T04:00:00Z', 'America/New_York', '12:00am Saturday Aug 3rd, 2019'],
    ['2019-08-03T04:30:00Z', 'Nowhere/Land', '4:30am Saturday Aug 3rd, 2019'],
    ['2019-08-03T04:30:00Z', null, '4:30am Saturday Aug 3rd, 2019'],
  ])('a set that begins at %s begins in %s at %s', (time, zone, text) => {
    expect(toSetTime(time, zone)).toBe(text);
  });

  // Without days the hours run on past 24, so 25 hours stay "25:00:00". A time that has passed
  // gives zeros.
  test.each([
    ['2026-01-05T13:05:03Z', '01:05:03', '00:01:05:03'],
    ['2026-01-06T13:00:00Z', '25:00:00', '01:01:00:00'],
    ['2026-01-05T11:59:00Z', '00:00:00', '00:00:00:00'],
  ])('until %s there are %s left', (time, left, withDays) => {
    expect([toCountdown(time, now()), toCountdown(time, now(), true)]).toEqual([left, withDays]);
  });

  test('times ahead can say so', () => {
    expect(shortTimeAgo('2026-01-08T12:00:00Z', now(), 'in ')).toBe('in 3d');
    expect(toTimeAgo('2026-01-08T12:00:00Z', now(), 'in ')).toBe('in 3d');
    // From a week on the date stands alone, without the prefix.
    expect(toTimeAgo('2026-02-08T12:00:00Z', now(), 'in ')).toBe('Feb 8');
  });
});

// No zone is set here, so UTC still holds from the block above; the "12:00am" at the end relies on
// it. The last day ends 24 hours after its midnight, on July 2 at 00:00, two hours before the
// second present.
test('a plan without a time of day lasts until its last day is over', () => {
  const plan = { date_only: true, times: { lower: '2026-07-01T00:00:00Z', upper: '2026-07-01T00:00:00Z' } };
  setNow('2026-07-01T23:59:59Z');
  expect([planIsFuture(plan, now()), planEndedAgo(plan, now())]).toEqual([true, '']);
  setNow('2026-07-02T02:00:00Z');
  expect([planIsFuture(plan, now()), planEndedAgo(plan, now())]).toEqual([false, ', ended 2 hours ago']);
  // A plan without times has no end and counts as ahead.
  expect(planIsFuture({}, now())).toBe(true);
  expect([toPlanRelTime({}, now()), toPlanShortTime({})]).toEqual(['TBD', 'TBD']);
  expect([atPlanHour(plan), atPlanHour({ ...plan, date_only: false })]).toEqual(['', ', 12:00am']);
});

test('names of days and the order of dates follow the device', async () => {
  setNow('2026-07-01T12:00:00Z');
  // Other languages are loaded on demand, so the texts follow the new one only after the await.
  await setDateLocale('de-AT');
  expect(toShortRelTime('2026-07-04T00:00:00Z', now(), true, { expanded: true })).toBe('this Samstag');
  expect(toShortRelTime('2026-07-11T00:00:00Z', now())).toBe('Sa. 11.7.');
  await setDateLocale('ar');
  // The day keeps to itself, and the line runs from left to right.
  expect(toShortRelTime('2026-07-04T19:30:00Z', now(), false)).toMatch(/^\u200E\u2068سبت\u2069 at /);
  await setDateLocale('en-GB');
  expect(toShortRelTime('2026-07-11T00:00:00Z', now())).toBe('Sat 11/7');
  expect(toDateRangeRepr('2027-07-04T12:00:00Z', '2027-07-06T12:00:00Z', now())).toBe('4 - 6 Jul 2027');
  expect(toCalendarTime('2026-07-01T19:40:00Z', now())).toBe('Today at 19:40');
  await setDateLocale('en-US');
  expect(toDateRangeRepr('2027-07-04T12:00:00Z', '2027-07-06T12:00:00Z', now())).toBe('Jul 4 - 6, 2027');
});

// Swedish writes whole dates with hyphens, which become a slash in a day and month. In "ar-EG" the
// invisible mark belongs to the separator. "no" and "zh-Hant-TW" go by other names in the date
// library, and the last tag loses everything from "-u-" on.
test.each([
  ['lv', 'S 11.7.', '11 jūl'],
  ['sr-RS', 'Sub. 11. 7.', '11 Jul'],
  ['ar-EG', 'سبت 11/\u200f7', '11 يوليو'],
  ['sv-SE', 'lör 11/7', '11 jul'],
  ['no', 'lø. 11.7.', '11 juli'],
  ['zh-Hant-TW', '週六 7/11', '7月 11'],
  ['en-US-u-fw-mon-mu-celsius', 'Sat 7/11', 'Jul 11'],
])('a device in %s reads %s and %s', async (tag, inNumbers, inWords) => {
  await setDateLocale(tag);
  expect([toShortDate('2026-07-11T12:00:00Z'), toMonthDay('2026-07-11T12:00:00Z')]).toEqual([
    inNumbers,
    inWords,
  ]);
  // Leaves English behind for whatever runs next.
  await setDateLocale('en-US');
});
