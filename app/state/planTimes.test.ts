/*
 * Pins the week, day and status rules of planTimes at fixed instants, by setting the app's clock
 * and switching the device's zone through `process.env.TZ`. The date tests come first; the later
 * ones hand small stores to the functions that turn a plan's ids into views of days and people.
 * Clock, zone and date locale are shared state. The zone goes back to UTC before each test, but a
 * clock that one test sets stays for those after it, so a test whose result hangs on the time has
 * to set its own.
 */
import { afterAll, beforeEach, describe, expect, test } from 'vitest';

import { now, setClock } from '../foundation/clock';
import { setDateLocale } from '../foundation/dates';
import {
  defaultPlanContainerText,
  getDefaultChildPlanViews,
  getInitialContainedPlanViews,
  getInitialPeepPlanViews,
  getPlanRelTimeShort,
  getPlanTimeStatus,
  nextPlanCreationPeriodStr,
  planCanShowThisWeek,
  planIdToGradient,
  planIsPast,
  planIsToday,
  planStartMdate,
} from './planTimes';
import type { PeepPlan, Plan } from './records';
import { RecordTable } from './recordTable';
import rootReducer from './rootReducer';

/**
 * Hours from UTC. Neither Panama nor Brisbane changes its clocks in summer, so one number holds
 * for all the dates used below.
 */
const ZONES = { 'America/Panama': -5, UTC: 0, 'Australia/Brisbane': 10 };

const setNow = (time: string) => setClock(() => Date.parse(time));
/**
 * A whole day in UTC. Its end is the midnight that opens the next day, so `day('2026-07-03')` runs
 * to 2026-07-04T00:00:00.000Z.
 */
const day = (date: string) => ({
  lower: `${date}T00:00:00.000Z`,
  upper: new Date(Date.parse(date) + 86_400_000).toISOString(),
});

// Runs before the `beforeEach` inside the zone suites, which can therefore still put their own
// zone in place.
beforeEach(() => {
  process.env.TZ = 'UTC';
});
afterAll(() => {
  process.env.TZ = 'UTC';
  setClock();
});

// 2 July 2026 is a Thursday.
const NEXT_STORY = ['2026-07-02', '2026-07-03', '2026-07-04', '2026-07-05'];
/**
 * The Thursday to Sunday one week earlier, expected where the UTC week has not turned yet.
 */
const STORY_BEFORE = ['2026-06-25', '2026-06-26', '2026-06-27', '2026-06-28'];

// Each row gives a time, a zone, the four dates and their statuses, with a dash for a day without
// one. The last two rows part the two calendars: the UTC day picks the week, the device's date
// picks the suggestions. At 23:30 UTC on Sunday 28 June the old week still counts, but Brisbane
// already has Monday the 29th, which is none of its four days, so nothing is suggested.
test.each<[string, string, string, string[], string]>([
  ['on a Wednesday', '2026-07-01T15:00:00Z', 'America/Panama', NEXT_STORY, 'MAYBE GOING - -'],
  ['on a Friday', '2026-07-03T12:00:00Z', 'UTC', NEXT_STORY, '- MAYBE GOING -'],
  ['on a Sunday', '2026-07-05T12:00:00Z', 'UTC', NEXT_STORY, '- - - MAYBE'],
  [
    'on Monday in UTC, still Sunday here',
    '2026-06-29T02:00:00Z',
    'America/Panama',
    NEXT_STORY,
    'MAYBE GOING - -',
  ],
  ['on Sunday in UTC, Monday here', '2026-06-28T23:30:00Z', 'Australia/Brisbane', STORY_BEFORE, '- - - -'],
])('a story begun %s', (_, time, zone, dates, statuses) => {
  process.env.TZ = zone;
  setNow(time);
  const days = getDefaultChildPlanViews(5);
  expect(days.map(({ times }) => times)).toEqual(dates.map(day));
  expect(days.map(({ status }) => status || '-').join(' ')).toBe(statuses);
  expect(days[0].peep_plans).toEqual([{ peep: 5, peep_contact: null, active: true }]);
});

describe.each(Object.entries(ZONES))('in %s', (zone, offsetHours) => {
  beforeEach(() => {
    process.env.TZ = zone;
  });

  // Both bounds are exclusive: the story is hidden at the very midnight of Monday 29 June, shown a
  // second later, and hidden again at midnight of 6 July.
  test('a whole-day story shows from its Monday to the next, both in UTC', () => {
    const times = { lower: '2026-07-02T00:00:00.000Z', upper: '2026-07-06T00:00:00.000Z' };
    const showsAt = (time: string) =>
      planCanShowThisWeek({ active: true, date_only: true, times }, Date.parse(time));
    expect(
      ['2026-06-29T00:00:00Z', '2026-06-29T00:00:01Z', '2026-07-05T23:59:59Z', '2026-07-06T00:00:00Z'].map(
        showsAt,
      ),
    ).toEqual([false, true, true, false]);
  });

  test('a timed plan shows from the Monday here', () => {
    // Turns a wall-clock time of the zone into the UTC instant: 20:00 in Panama is 20 + 5 hours,
    // so 01:00 UTC on the next day.
    const localTime = (time: string) =>
      new Date(Date.parse(`${time}Z`) - offsetHours * 3_600_000).toISOString();
    // A Sunday evening, the last day that its week can hold. Counting weeks from Sunday alone
    // would show it from 5 July instead of 29 June.
    const times = { lower: localTime('2026-07-05T20:00:00'), upper: localTime('2026-07-05T23:00:00') };
    const showsAt = (time: string) =>
      planCanShowThisWeek({ pk: 1, active: true, times }, Date.parse(localTime(time)));
    expect(['2026-06-28T23:59:00', '2026-06-29T00:01:00', '2026-07-06T00:01:00'].map(showsAt)).toEqual([
      false,
      true,
      false,
    ]);
  });

  test('a whole day keeps its weekday', () => {
    // Midnight UTC on Friday is still Thursday, 19:00, in Panama; reading this plan in local time
    // would give the wrong weekday there.
    const friday = { pk: 1, date_only: true, times: day('2026-07-03') };
    expect(planStartMdate(friday).format('dddd')).toBe('Friday');
    // 23:00 on Friday by the local clock. In Panama that is 04:00 UTC on Saturday, and the plan
    // must still count as today's.
    setNow(new Date(Date.parse('2026-07-03T23:00:00Z') - offsetHours * 3_600_000).toISOString());
    expect([planIsToday(friday, now()), planIsPast(friday, now()), getPlanTimeStatus(friday, now())]).toEqual(
      [true, false, 'now'],
    );
    expect(getPlanRelTimeShort(friday, now())).toBe('today');
  });
});

// The distance is measured to the evening's end at 23:00, not to its start at 20:00: from 18:00
// that makes 5 hours, and at 01:00 it lies 2 hours back.
test.each([
  ['2026-07-03T18:00:00Z', 'future', 'in 5h'],
  ['2026-07-03T21:00:00Z', 'now', 'now'],
  ['2026-07-04T01:00:00Z', 'past', '2h'],
])('at %s an evening is %s', (time, status, text) => {
  setNow(time);
  const evening = { pk: 1, times: { lower: '2026-07-03T20:00:00.000Z', upper: '2026-07-03T23:00:00.000Z' } };
  expect([getPlanTimeStatus(evening, now()), getPlanRelTimeShort(evening, now())]).toEqual([status, text]);
});

test('a plan without times is now, and in no week', () => {
  expect([getPlanTimeStatus({}, now()), getPlanRelTimeShort({}, now())]).toEqual(['now', '']);
  expect([planCanShowThisWeek(null, now()), planCanShowThisWeek({ active: true }, now())]).toEqual([
    false,
    false,
  ]);
  // A moment inside the plan's own week and day, so that only `active: false` can hide it.
  setNow('2026-07-03T12:00:00Z');
  expect(planCanShowThisWeek({ active: false, times: day('2026-07-03') }, now())).toBe(false);
});

test('the next creation period is told in English, its date as the device has it, when asked on weekends only', async () => {
  await setDateLocale('de-DE');
  // A Tuesday, so the call that asks for weekends only has nothing to tell.
  setNow('2026-06-30T12:00:00Z');
  expect(nextPlanCreationPeriodStr('2026-06-28T15:00:00Z')).toBe(
    'plans for next week unlock Sunday 5.7. at 3pm',
  );
  expect(nextPlanCreationPeriodStr('2026-06-28T15:00:00Z', true)).toBe('');
  expect(nextPlanCreationPeriodStr(null)).toBe('');
  expect(defaultPlanContainerText(getDefaultChildPlanViews())).toBe(
    'Might go out on Thursday, going out on Friday',
  );
  // The locale outlives the test, and the next one expects the month first, as in 3/14.
  await setDateLocale('en-US');
});

// The window opens on Sunday 7 March at 19:00 in New York, five hours behind UTC. 168 hours later
// summer time has begun and the zone is four hours behind, so the same UTC hour reads 20:00.
// Adding seven calendar days would keep 7pm.
test('the next creation period opens by the clock of its own day, when clocks change before it', () => {
  process.env.TZ = 'America/New_York';
  expect(nextPlanCreationPeriodStr('2027-03-08T00:00:00Z')).toBe(
    'plans for next week unlock Sunday 3/14 at 8pm',
  );
});

test('gradients go round, and grow darker', () => {
  expect(planIdToGradient(33)).toEqual(planIdToGradient(1));
  expect(planIdToGradient(null)).toEqual(planIdToGradient(0));
  expect(planIdToGradient(1, 1)).not.toEqual(planIdToGradient(1));
});

/**
 * Keys are the ids as text, because `RecordTable.get` turns the id it is given into a string
 * before it looks.
 */
const toTable = <R extends { pk: number }>(records: R[]) =>
  RecordTable.empty<R>().with(new Map(records.map(record => [String(record.pk), record])));

/**
 * Takes the reducer's initial state and replaces only what the views read. The user is 5, whom the
 * tests expect wherever there is no plan to take people from.
 */
function stateWith(plans: Plan[], peepPlans: PeepPlan[] = []) {
  const state = rootReducer(undefined, { type: '' });
  return {
    user: { ...state.user, vxPk: 5 },
    entities: { ...state.entities, plans: toTable(plans), peepPlans: toTable(peepPlans) },
  };
}

describe('the days of a story', () => {
  // Ids 99 here and 98 in `friday` have no record in the store, so both must drop out without
  // leaving a gap.
  const story: Plan = {
    pk: 1,
    creator: 7,
    times: { lower: '2026-07-02T00:00:00.000Z', upper: '2026-07-06T00:00:00.000Z' },
    child_plans: [10, 11, 12, 99],
  };
  const party: Plan = { pk: 10, huddle_primary: 3, times: { lower: '2026-07-03T20:00:00.000Z', upper: '' } };
  const friday: Plan = { pk: 11, status: 'GOING', times: day('2026-07-03'), peep_plans: [20, 98] };
  // Has neither times nor a chat, so it fits no day and is no event: it appears nowhere in the
  // result.
  const loose: Plan = { pk: 12 };
  const tag: PeepPlan = { pk: 20, peep: 8, peep_contact: null, plan: 11, active: true };

  test('are answered or empty, with its events between them', () => {
    const views = getInitialContainedPlanViews(story, stateWith([party, friday, loose], [tag]));
    // Thursday, the saved Friday, the party at 20:00 that day, then Saturday and Sunday. Days
    // without a `pk` show their status instead.
    expect(views.map(({ pk, status }) => pk ?? status)).toEqual(['', 11, 10, '', '']);
    expect(views[0].peep_plans).toEqual([{ peep: 7, peep_contact: null, active: true }]);
    expect(views[1].peep_plans).toEqual([{ pk: 20, peep: 8, peep_contact: null, active: true }]);
    // An event is passed on as the very same record, not rebuilt as a day view.
    expect(views[2]).toBe(party);
  });

  test('are the usual ones of a new story, and none without times', () => {
    setNow('2026-07-01T15:00:00Z');
    expect(getInitialContainedPlanViews(null, stateWith([]))).toEqual(getDefaultChildPlanViews(5));
    expect(getInitialContainedPlanViews(loose, stateWith([]))).toEqual([]);
  });
});

test('a plan names its people, with or without its creator', () => {
  const plan: Plan = { pk: 1, creator: 7, peep_plans: [20, 21] };
  const state = stateWith(
    [],
    [
      { pk: 20, peep: 7, plan: 1 },
      { pk: 21, peep: null, peep_contact: 4, plan: 1 },
    ],
  );
  expect(getInitialPeepPlanViews(plan, state).map(({ pk }) => pk)).toEqual([20, 21]);
  // Person 7 is the creator and goes; entry 21 has only a contact and no `peep`, so it stays.
  expect(getInitialPeepPlanViews(plan, state, true).map(({ pk }) => pk)).toEqual([21]);
  expect(getInitialPeepPlanViews(null, state)).toMatchObject([{ peep: 5 }]);
});
