/*
 * Answers date questions about plans and builds the day and people views that screens and forms
 * start from. Two calendars meet here: whole days stand at UTC midnight and are compared by their
 * UTC date, while timed plans and "today" follow the device's zone. The view builders look up ids
 * in the entity tables, skip those without a record, and fill the gaps with days and people made
 * on the spot. The current time comes from the app's clock or as `nowMs`. `dayjs.utc` belongs to
 * dayjs's utc plugin, which must be installed before these functions run.
 */
import dayjs, { type Dayjs } from 'dayjs';

import { now } from '../foundation/clock';
import { darkenColor } from '../foundation/colors';
import { getCurrentDateStr, getTzUnawareDateStr, numericDay, shortTimeAgo } from '../foundation/dates';
import { EMPTY_ARRAY } from '../foundation/frozen';
import { PLAN_STATUS_CONFIG } from '../foundation/plans';
import { storyGradient } from '../foundation/theme';
import { compareTexts } from '../foundation/wording';
import type { PeepPlan, Pk, Plan, Times } from './records';
import type { RootState } from './rootReducer';

// What "today", "this week" and a plan's days mean, everywhere in the app. Weeks start on Sunday, whatever
// the device's language; a story runs from Thursday to Sunday.

/** @public */
export const DAY_OF_WEEK_START = 'Thursday';
export const statusVerbMap: Record<string, string> = { MAYBE: 'might go out', GOING: 'going out' };

type DayStatus = keyof typeof PLAN_STATUS_CONFIG;

/**
 * A person tagged in a plan, by account or by contact. Without `pk` the entry was made by
 * `onlyPeep` and has no stored record.
 */
export interface PeepPlanView {
  pk?: Pk;
  peep?: Pk | null;
  peep_contact?: Pk | null;
  active?: boolean;
}

/** One day of a story, as screens and forms hold it. Without `pk` it was made on the device. */
export interface DayView {
  pk?: Pk;
  status?: DayStatus;
  times?: Times | null;
  description_public?: string | null;
  peep_plans: PeepPlanView[];
  _model_type: '_ChildPlanView';
}

/**
 * The little that the date functions need, all of it optional, so that stored plans, day views and
 * even an empty object fit.
 */
type Timed = { pk?: Pk; times?: Partial<Times> | null; date_only?: boolean };
type EntityReader = Pick<RootState, 'entities'>;
type StoreState = EntityReader & { user: Pick<RootState['user'], 'vxPk'> };

/**
 * Days after Sunday, as dayjs numbers weekdays.
 */
const THURSDAY = 4;
const DAYS_IN_STORY = 4;
/**
 * Keyed by days from today, for a story whose days have begun.
 */
const DEFAULT_BY_OFFSET: Record<number, DayStatus> = { 0: 'MAYBE', 1: 'GOING' };
/**
 * Keyed by dayjs weekday, for a story that is still ahead: Thursday and Friday.
 */
const DEFAULT_BY_WEEKDAY: Record<number, DayStatus> = { 4: 'MAYBE', 5: 'GOING' };

const present = () => dayjs(now());
const formatInEnglish = (date: Dayjs, format: string) => date.locale('en').format(format);

/** Date-only plans and days made on the device are read in UTC, where they stand at midnight. */
export function planStartMdate(plan: Timed): Dayjs {
  if (!plan.times?.lower) return present();
  // A saved plan with a time of day is an instant and is read in the device's zone. Read that way,
  // a whole day would slip: 2026-07-03T00:00Z is Thursday evening in Panama.
  return plan.pk && !plan.date_only ? dayjs(plan.times.lower) : dayjs.utc(plan.times.lower);
}

/** "Thursday: might go out" */
export const dayInWords = (day: DayView) =>
  `${planStartMdate(day).utc().format('dddd')}: ${(day.status && statusVerbMap[day.status]) || 'no answer'}`;

export const getPlanStartString = (plan: Timed) => planStartMdate(plan).utc().format('YYYY-MM-DD');
export const planIsToday = (plan: Timed, nowMs: number) =>
  getPlanStartString(plan) === getTzUnawareDateStr(nowMs);
/**
 * Comparing text is enough, as year, month and day stand in falling order with leading zeros. A
 * plan of today is not past.
 */
export const planIsPast = (plan: Timed, nowMs: number) =>
  getTzUnawareDateStr(nowMs) > getPlanStartString(plan);
/** @public */
export const planIsUpcoming = (plan: Timed, nowMs: number) => !planIsPast(plan, nowMs);

export function getPlanTimeStatus(plan: Timed, nowMs: number): 'now' | 'future' | 'past' {
  if (!plan.times) return 'now';
  // A whole day is "now" as long as the device's date is that day, whatever the hour in UTC. Timed
  // plans are compared by the millisecond below, start included and end excluded.
  if (plan.date_only) return planIsToday(plan, nowMs) ? 'now' : planIsPast(plan, nowMs) ? 'past' : 'future';
  if (nowMs < Date.parse(plan.times.lower ?? '')) return 'future';
  return nowMs < Date.parse(plan.times.upper ?? '') ? 'now' : 'past';
}

export function getPlanRelTimeShort(plan: Timed & { created_on?: string }, nowMs: number): string {
  if (!plan.times) return '';
  if (getPlanTimeStatus(plan, nowMs) === 'now') return plan.date_only ? 'today' : 'now';
  // Counts to the end even for a plan that is still ahead: at 18:00 an evening from 20:00 to 23:00
  // is "in 5h". The creation time steps in only when there is no end.
  const time = plan.times.upper ?? plan.created_on;
  return time ? shortTimeAgo(time, nowMs, 'in ') : '';
}

/**
 * Compares ISO texts, which sort by time because they share one UTC form. Equal stamps count as
 * not seen.
 */
export const hasSeenLatestUpdate = (plan?: Pick<Plan, 'seen_on' | 'updated_on'> | null) =>
  !!plan?.seen_on && plan.seen_on > (plan.updated_on ?? '');

/**
 * dayjs's own `startOf('week')` follows the locale, but `day()` is 0 on Sunday in all of them.
 * Thursday 2 July 2026 is 4, which leads to 28 June. The result stays in UTC or local time, as the
 * date given was.
 */
const startOfSundayWeek = (date: Dayjs) => date.startOf('day').subtract(date.day(), 'day');

/** Whether a plan shows as a story or event of the current week. */
export function planCanShowThisWeek(
  plan: (Timed & { active?: boolean }) | null | undefined,
  nowMs: number,
): boolean {
  if (!plan?.active || !plan.times?.lower) return false;
  const start = plan.date_only ? dayjs.utc(plan.times.lower) : dayjs(plan.times.lower);
  // The Monday on or before the start, so that a Sunday belongs to the week that it ends.
  const monday = startOfSundayWeek(start.subtract(1, 'day')).add(1, 'day');
  // A plan that runs past the next Monday shows until its own end. Without `|| 0` an end that
  // cannot be parsed would make the maximum NaN, and the plan would never show.
  const endMs = Math.max(monday.add(7, 'day').valueOf(), Date.parse(plan.times.upper ?? '') || 0);
  return monday.valueOf() < nowMs && nowMs < endMs;
}

export function nextPlanCreationPeriodStr(windowStart?: string | null, onlyOnWeekend = false): string {
  // Saturday or Sunday by the device's zone.
  if (!windowStart || (onlyOnWeekend && ![0, 6].includes(present().day()))) return '';
  // Built on each call because the order of day and month follows the current date locale, while
  // the weekday is always told in English.
  const format = `dddd ${numericDay()} [at] ha`;
  // In hours, as clocks here may change meanwhile.
  return `plans for next week unlock ${formatInEnglish(dayjs(windowStart).add(7 * 24, 'hour'), format)}`;
}

/** A story's colours, darker by some steps of lightness. */
export function planIdToGradient(planId?: Pk | null, darken = 0): readonly [string, string, ...string[]] {
  const gradient = storyGradient(planId ?? 0);
  if (!darken) return gradient;
  // Taking the first two colours apart keeps the type's promise of at least two, which `map` alone
  // would lose.
  const [first, second, ...rest] = gradient.map(color => darkenColor(color, darken));
  return [first, second, ...rest];
}

const toPeepPlanView = ({ pk, peep, peep_contact, active }: PeepPlan): PeepPlanView => ({
  pk,
  peep,
  peep_contact,
  active,
});

/**
 * Keeps the order of the ids and leaves out those whose record the store does not hold.
 */
const taggedPeople = (pks: Pk[] | undefined, { entities }: EntityReader): PeepPlanView[] =>
  (pks ?? EMPTY_ARRAY).flatMap(pk => {
    const peepPlan = entities.peepPlans.get(pk);
    return peepPlan ? [toPeepPlanView(peepPlan)] : [];
  });

/**
 * Without a person this is the shared empty array, so callers must not add to the result in place.
 */
const onlyPeep = (peep?: Pk | null): PeepPlanView[] =>
  peep ? [{ peep, peep_contact: null, active: true }] : EMPTY_ARRAY;

/**
 * The view does not carry `date_only`, so `planStartMdate` reads a saved day in local time.
 * Whoever wants its date or weekday has to go back to UTC, as `dayInWords` and
 * `getPlanStartString` do.
 */
export const planToView = (plan: Plan, state: EntityReader): DayView => ({
  pk: plan.pk,
  status: plan.status as DayStatus | undefined,
  times: plan.times,
  description_public: plan.description_public,
  peep_plans: plan.peep_plans ? taggedPeople(plan.peep_plans, state) : EMPTY_ARRAY,
  _model_type: '_ChildPlanView',
});

/**
 * Expects a UTC midnight; the end is the next midnight and no longer belongs to the day.
 */
const dayFrom = (start: Dayjs): Times => ({
  lower: start.toISOString(),
  upper: start.add(1, 'day').toISOString(),
});

/** Thursday to Sunday of the story week, with today and tomorrow suggested. */
export function getDefaultChildPlanViews(peepId?: Pk | null): DayView[] {
  const today = dayjs.utc(now());
  // Sunday closes the story week, so it counts with the Saturday before: Sunday 5 July goes back
  // to the 4th, whose week gives Thursday 2 July.
  const inWeek = today.day() === 0 ? today.subtract(1, 'day') : today;
  const thursday = startOfSundayWeek(inWeek).add(THURSDAY, 'day');
  const days = Array.from({ length: DAYS_IN_STORY }, (_, index) => thursday.add(index, 'day'));
  const dates = days.map(day => day.format('YYYY-MM-DD'));
  // The device's date, which can differ from the UTC day that chose the week.
  const localDate = getCurrentDateStr();
  const todayIndex = dates.indexOf(localDate);
  const statusOf = (index: number) => {
    if (dates[0] > localDate) return DEFAULT_BY_WEEKDAY[days[index].day()];
    // Today gets MAYBE and tomorrow GOING, if they are among the four days. On Sunday only MAYBE
    // is left, and a local date past the story suggests nothing.
    return todayIndex < 0 ? undefined : DEFAULT_BY_OFFSET[index - todayIndex];
  };
  return days.map((day, index) => ({
    status: statusOf(index) ?? '',
    times: dayFrom(day),
    peep_plans: onlyPeep(peepId),
    _model_type: '_ChildPlanView',
  }));
}

/**
 * Starts share one ISO form, so their text order is their time order: a Friday at 00:00 comes
 * before its party at 20:00.
 */
const byStart = (a: { times?: Partial<Times> | null }, b: { times?: Partial<Times> | null }) =>
  compareTexts(a.times?.lower ?? '~', b.times?.lower ?? '~');

const isEventPlan = (plan: Plan) => !!plan.huddle_primary;

const childPlansOf = ({ child_plans: pks }: Plan, { entities }: EntityReader): Plan[] =>
  (pks ?? []).flatMap(pk => entities.plans.get(pk) ?? []);

/** Each day from the start until the end, with its answer if there is one. */
function daysBetween(
  start: Dayjs,
  end: Dayjs,
  answers: readonly Plan[],
  state: EntityReader,
  unanswered: Pick<DayView, 'status' | 'peep_plans'>,
): DayView[] {
  const days: DayView[] = [];
  // The end is excluded: 2 July to 6 July gives four days, and an end not after the start gives
  // none.
  for (let day = start; day.isBefore(end); day = day.add(1, 'day')) {
    // Events never answer a day, even on the same date. If two saved days share a date, the first
    // in the children's order wins.
    const saved = answers.find(
      plan => plan.times && !isEventPlan(plan) && dayjs.utc(plan.times.lower).isSame(day, 'day'),
    );
    days.push(
      saved
        ? planToView(saved, state)
        : { ...unanswered, times: dayFrom(day), _model_type: '_ChildPlanView' },
    );
  }
  return days;
}

/** The days of a story from its Thursday on, for at most a week. */
export function getStoryDays(story: Plan | null | undefined, state: EntityReader): DayView[] {
  if (!story?.child_plans || !story.times) return EMPTY_ARRAY;
  const start = startOfSundayWeek(dayjs.utc(story.times.lower)).add(THURSDAY, 'day');
  // Caps the loop at seven days, however late the story ends.
  const [weekEnd, end] = [start.add(7, 'day'), dayjs.utc(story.times.upper)];
  const unanswered = { status: undefined, peep_plans: EMPTY_ARRAY };
  return daysBetween(start, end < weekEnd ? end : weekEnd, childPlansOf(story, state), state, unanswered);
}

/** A story's days, answered or not, with its event plans between them. */
export function getInitialContainedPlanViews(
  container: Plan | null | undefined,
  state: StoreState,
): (DayView | Plan)[] {
  if (!container) return getDefaultChildPlanViews(state.user.vxPk);
  if (!container.times) return EMPTY_ARRAY;
  const children = childPlansOf(container, state);
  const days = daysBetween(
    dayjs.utc(container.times.lower),
    dayjs.utc(container.times.upper),
    children,
    state,
    { status: '', peep_plans: onlyPeep(container.creator) },
  );
  // Children that match no day and are no event do not appear. `toSorted` leaves the arrays it
  // reads untouched.
  return [...days, ...children.filter(isEventPlan)].toSorted(byStart);
}

export function getInitialPeepPlanViews(
  plan: Plan | null | undefined,
  state: StoreState,
  withoutCreator = false,
): PeepPlanView[] {
  if (!plan) return onlyPeep(state.user.vxPk);
  const people = taggedPeople(plan.peep_plans, state).filter(
    ({ peep }) => !withoutCreator || !peep || peep !== plan.creator,
  );
  return people.length > 0 ? people : EMPTY_ARRAY;
}

/** "Might go out on Thursday, going out on Friday" */
export function defaultPlanContainerText(days: DayView[]): string {
  const text = days
    .filter(({ status }) => status)
    .map(day => `${statusVerbMap[day.status ?? '']} on ${formatInEnglish(planStartMdate(day), 'dddd')}`)
    .join(', ');
  return text.charAt(0).toUpperCase() + text.slice(1);
}
