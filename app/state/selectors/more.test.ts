/*
 * Pins down when the app prompts the user and which plans, memberships and pulses count, with the
 * clock held at one moment. Times are given in hours before that moment, so the tables can set
 * values on either side of a limit. Prompt tests lay a few slice fields over a shared state, while
 * the tests about records build their own state. Each expectation on a limit thus fails if the
 * limit moves past a listed value.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { setClock } from '../../foundation/clock';
import type { RootState } from '../rootReducer';
import {
  makeSelectEventPlansByDate,
  makeSelectEventPlansForPeep,
  makeSelectOwnPulseResponse,
  makeSelectPbStatusForBubblePk,
  selectCanCreatePlan,
  selectMyPbsWithBubbles,
  selectPeepActivePulsePk,
  selectShouldPromptFriendAdd,
  selectShouldPromptPlanCreation,
  selectShouldPromptRating,
  selectShouldPromptShare,
} from './more';

const NOW_MS = Date.parse('2026-07-20T12:00:00.000Z');
const HOUR_MS = 3_600_000;
/**
 * A negative number of hours gives a time in the future.
 */
const hoursAgo = (hours: number) => NOW_MS - hours * HOUR_MS;
const isoHoursAgo = (hours: number) => new Date(hoursAgo(hours)).toISOString();

beforeEach(() => setClock(() => NOW_MS));
afterEach(() => setClock());

/**
 * Shared by the tests, so it must not be changed; the helper below copies the state and the slices
 * that it touches.
 */
const signedIn = stateWith({});
/** The state with some fields of some slices set. */
const having = (fields: { [K in keyof RootState]?: Partial<RootState[K]> }, state = signedIn): RootState => ({
  ...state,
  ...Object.fromEntries(
    Object.entries(fields).map(([key, slice]) => [
      key,
      Object.assign({}, state[key as keyof RootState], slice),
    ]),
  ),
});

// A score of 3 is enough and 2 is not. After an earlier prompt 13 days are too few and exactly 14
// will do, while having rated rules it out at any listed score.
test.each([
  [{ actionScore: 2 }, false],
  [{ actionScore: 3 }, true],
  [{ actionScore: 3, lastPromptedMs: hoursAgo(13 * 24) }, false],
  [{ actionScore: 3, lastPromptedMs: hoursAgo(14 * 24) }, true],
  [{ actionScore: 9, hasRated: true }, false],
])('asks for a rating when %j: %s', (ratingPrompt, due) => {
  expect(selectShouldPromptRating(having({ ratingPrompt }))).toBe(due);
});

// The prompt waits for the HomeFeed tutorial. Exactly 7 days since the last one are too few, 8 are
// enough, and authorized contacts make it needless.
test.each([
  [{ HomeFeed: false }, null, false, false],
  [{ HomeFeed: true }, null, false, true],
  [{ HomeFeed: true }, 7, false, false],
  [{ HomeFeed: true }, 8, false, true],
  [{ HomeFeed: true }, 8, true, false],
])(
  'asks to add friends when %j, asked %j days ago, contacts %s: %s',
  (tutorial, days, isContactsAuthorized, due) => {
    // Null has to stay null here, as it stands for never having been asked.
    const friendAdd = { lastPromptedMs: days && hoursAgo(days * 24) };
    expect(selectShouldPromptFriendAdd(having({ tutorial, friendAdd, user: { isContactsAuthorized } }))).toBe(
      due,
    );
  },
);

const OPEN = { planCreationStart: isoHoursAgo(1), planCreationEnd: null };

// A start is required and must have passed. An end may be missing, which leaves the period open,
// but one that has passed closes it.
test.each([
  [null, null, false],
  [isoHoursAgo(1), null, true],
  [isoHoursAgo(-1), null, false],
  [null, isoHoursAgo(1), false],
  [isoHoursAgo(2), isoHoursAgo(1), false],
  [isoHoursAgo(1), isoHoursAgo(-1), true],
])('plans from %s until %s can be made now: %s', (planCreationStart, planCreationEnd, canCreatePlan) => {
  const state = having({ appConfig: { planCreationStart, planCreationEnd } });
  // Both limits come back unchanged beside the verdict, also when no plan can be made.
  expect(selectCanCreatePlan(state)).toEqual({ canCreatePlan, planCreationStart, planCreationEnd });
});

test('the story creator opens by itself once in 20 hours, unless a story shows already', () => {
  // The story runs from now until 24 hours from now, so it is showing at the fixed time.
  const story = { pk: 7, active: true, times: { lower: isoHoursAgo(0), upper: isoHoursAgo(-24) } };
  const due = (lastHours: number | null, ownFeaturedPlan: number | null = null) =>
    selectShouldPromptPlanCreation(
      having(
        {
          appConfig: OPEN,
          tutorial: { HomeFeed: true },
          user: { ownFeaturedPlan },
          plans: { lastPromptedMs: lastHours && hoursAgo(lastHours) },
        },
        stateWith({ plans: [story] }),
      ),
    );
  // Plan 7 is in the state and holds the prompt back. Plan 8 is not, so an id without its record
  // doesn't count as a story that shows.
  expect([due(null), due(19), due(21), due(21, 7), due(21, 8)]).toEqual([true, false, true, false, true]);
});

test('sharing is suggested on certain visits only', () => {
  // The neighbours of 5 and 150 show that the visits are met exactly and not from a number
  // upwards.
  const due = [4, 5, 6, 150, 151].map(views =>
    selectShouldPromptShare(having({ viewCounts: { bubbleViewCount: { 3: views } } }), { bubbleId: 3 }),
  );
  expect(due).toEqual([false, true, false, true, false]);
});

test('the communities of a person are the active ones that they belong to', () => {
  const state = stateWith({
    bubbles: [
      { pk: 1, active: true },
      { pk: 2, active: false },
      { pk: 3, active: true },
    ],
    peepBubbles: [
      { pk: 1, peep: OWN_PK, bubble: 1, access_level: 'MOD', joined_status: 'YES' },
      { pk: 2, peep: OWN_PK, bubble: 2, access_level: 'STANDARD' },
      { pk: 3, peep: OWN_PK, bubble: 3, access_level: 'REMOVED' },
      { pk: 4, peep: 6, bubble: 3, access_level: 'OWNER' },
      { pk: 5, peep: OWN_PK, bubble: 9, access_level: 'STANDARD' },
    ],
  });
  // Just the first membership has an active bubble in the state, an access level that lets one in,
  // and the right peep.
  expect(selectMyPbsWithBubbles(state)).toMatchObject([{ pk: 1, bubbleObj: { pk: 1 } }]);
  const select = makeSelectPbStatusForBubblePk();
  expect(select(state, { bubbleId: 1 })).toEqual({ accessLevel: 'MOD', joinedStatus: 'YES' });
  expect(select(state, { bubbleId: 4 })).toEqual({ accessLevel: 'UNJOINED' });
});

test('the events of a person stand in order, without stories, their days and what was called off', () => {
  // By default created_on follows the pk, so it settles the order of events that start together.
  const event = (pk: number, lower: string, more = {}) => ({
    pk,
    times: { lower: `2026-07-${lower}:00.000Z` },
    huddle_primary: 1,
    created_on: `2026-07-0${pk}`,
    ...more,
  });
  // The first four are proper events. Each of the others fails for one reason: 5 is a container, 6
  // has a parent, 7 has no huddle_primary, 8 has no times, and 9 is inactive in its peepPlan.
  const plans = [
    event(1, '22T10:00'),
    event(2, '21T20:00'),
    event(3, '21T10:00', { created_on: '2026-07-09' }),
    event(4, '21T10:00'),
    event(5, '21T10:00', { is_container: true }),
    event(6, '21T10:00', { parent: 5 }),
    event(7, '21T10:00', { huddle_primary: null }),
    event(8, '21T10:00', { times: null }),
    event(9, '21T10:00'),
  ];
  const state = stateWith({
    plans,
    peepPlans: plans.map(({ pk }) => ({ pk, plan: pk, active: pk !== 9 })),
    peeps: [{ pk: 6, peep_plans: plans.map(({ pk }) => pk) }],
  });
  const pksOf = (list: readonly { pk: number }[]) => list.map(({ pk }) => pk);
  // Events 3 and 4 start at the same time; 4 comes first because it was created on the 4th and 3
  // on the 9th.
  expect(pksOf(makeSelectEventPlansForPeep()(state, { peepId: 6 }))).toEqual([4, 3, 2, 1]);
  // The days keep the order of the list, and so do the plans within a day.
  expect(makeSelectEventPlansByDate()(state, { peepId: 6 }).map(day => [day.date, pksOf(day.plans)])).toEqual(
    [
      ['2026-07-21', [4, 3, 2]],
      ['2026-07-22', [1]],
    ],
  );
});

test('a pulse counts until it expires; one’s own answer to it is found', () => {
  const state = stateWith({
    peeps: [{ pulse: 1 }, { pulse: 2 }, { pulse: 3 }],
    pulses: [
      { pk: 1, active: true, expiration: isoHoursAgo(-1) },
      { pk: 2, active: true, expiration: isoHoursAgo(1) },
      { pk: 3, active: false, expiration: isoHoursAgo(-1) },
    ],
    pulseResponses: [
      { pk: 1, peep: 6, pulse: 1 },
      { pk: 2, peep: OWN_PK, pulse: 1 },
    ],
  });
  // Pulse 1 has an hour left, 2 ran out an hour ago, and 3 is inactive although its time isn't up.
  // There is no peep 4, which gives null as well.
  expect([1, 2, 3, 4].map(peepId => selectPeepActivePulsePk(state, { peepId }))).toEqual([
    1,
    null,
    null,
    null,
  ]);
  // The answer of peep 6 to the same pulse stands first, so matching by pulse alone would find the
  // wrong one.
  expect(makeSelectOwnPulseResponse()(state, { pulseId: 1 })?.pk).toBe(2);
});
