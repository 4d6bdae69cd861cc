import { afterEach, beforeEach, expect, test } from 'vitest';

import { stateWith } from '../../../test/state';
import { setClock } from '../../foundation/clock';
import type { RootState } from '../rootReducer';
import {
  selectCanCreatePlan,
  selectShouldPromptFriendAdd,
  selectShouldPromptPlanCreation,
  selectShouldPromptRating,
  selectShouldPromptShare,
} from './prompts';

const NOW_MS = Date.parse('2026-07-20T12:00:00.000Z');
const HOUR_MS = 3_600_000;
const hoursAgo = (hours: number) => NOW_MS - hours * HOUR_MS;
const isoHoursAgo = (hours: number) => new Date(hoursAgo(hours)).toISOString();

beforeEach(() => setClock(() => NOW_MS));
afterEach(() => setClock());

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

test.each([
  [{ actionScore: 2 }, false],
  [{ actionScore: 3 }, true],
  [{ actionScore: 3, lastPromptedMs: hoursAgo(13 * 24) }, false],
  [{ actionScore: 3, lastPromptedMs: hoursAgo(14 * 24) }, true],
  [{ actionScore: 9, hasRated: true }, false],
])('asks for a rating when %j: %s', (ratingPrompt, due) => {
  expect(selectShouldPromptRating(having({ ratingPrompt }))).toBe(due);
});

test('a rating that is not due yet is so later, though nothing but the time has changed', () => {
  const state = having({ ratingPrompt: { actionScore: 3, lastPromptedMs: NOW_MS } });
  expect(selectShouldPromptRating(state)).toBe(false);
  setClock(() => NOW_MS + 14 * 24 * HOUR_MS);
  expect(selectShouldPromptRating(state)).toBe(true);
});

test.each([
  [{ HomeFeed: false }, null, false, false],
  [{ HomeFeed: true }, null, false, true],
  [{ HomeFeed: true }, 7, false, false],
  [{ HomeFeed: true }, 8, false, true],
  [{ HomeFeed: true }, 8, true, false],
])(
  'asks to add friends when %j, asked %j days ago, contacts %s: %s',
  (tutorial, days, isContactsAuthorized, due) => {
    const friendAdd = { lastPromptedMs: days && hoursAgo(days * 24) };
    expect(selectShouldPromptFriendAdd(having({ tutorial, friendAdd, user: { isContactsAuthorized } }))).toBe(
      due,
    );
  },
);

const OPEN = { planCreationStart: isoHoursAgo(1), planCreationEnd: null };

test.each([
  [null, null, false],
  [isoHoursAgo(1), null, true],
  [isoHoursAgo(-1), null, false],
  [null, isoHoursAgo(1), false],
  [isoHoursAgo(2), isoHoursAgo(1), false],
  [isoHoursAgo(1), isoHoursAgo(-1), true],
])('plans from %s until %s can be made now: %s', (planCreationStart, planCreationEnd, canCreatePlan) => {
  const state = having({ appConfig: { planCreationStart, planCreationEnd } });
  expect(selectCanCreatePlan(state)).toEqual({ canCreatePlan, planCreationStart, planCreationEnd });
});

test('the story creator opens by itself once in 20 hours, unless a story shows already or is on its way', () => {
  const story = { pk: 7, active: true, times: { lower: isoHoursAgo(0), upper: isoHoursAgo(-24) } };
  const lastWeeks = { pk: 6, active: true, times: { lower: isoHoursAgo(168), upper: isoHoursAgo(144) } };
  const due = (lastHours: number | null, ownFeaturedPlan: number | null = null) =>
    selectShouldPromptPlanCreation(
      having(
        {
          appConfig: OPEN,
          tutorial: { HomeFeed: true },
          user: { ownFeaturedPlan },
          plans: { lastPromptedMs: lastHours && hoursAgo(lastHours) },
        },
        stateWith({ plans: [story, lastWeeks] }),
      ),
    );
  expect([due(null), due(19), due(21)]).toEqual([true, false, true]);
  expect([due(21, lastWeeks.pk), due(21, story.pk), due(21, 8)]).toEqual([true, false, false]);

  const newcomer = having({ appConfig: OPEN, tutorial: { HomeFeed: false } });
  const tooEarly = having({
    appConfig: { planCreationStart: isoHoursAgo(-1) },
    tutorial: { HomeFeed: true },
  });
  expect([newcomer, tooEarly].map(selectShouldPromptPlanCreation)).toEqual([false, false]);
});

test('nobody is asked for their days when all of them are over', () => {
  const due = (time: string) => {
    setClock(() => Date.parse(time));
    return selectShouldPromptPlanCreation(
      having({ appConfig: { planCreationStart: isoHoursAgo(24) }, tutorial: { HomeFeed: true } }),
    );
  };
  process.env.TZ = 'Asia/Tokyo';
  try {
    // Monday, 8 and 10 in the morning.
    expect([due('2026-07-26T23:00:00Z'), due('2026-07-27T01:00:00Z')]).toEqual([false, true]);
  } finally {
    process.env.TZ = 'UTC';
  }
});

test('sharing is suggested on certain visits only', () => {
  const due = [4, 5, 6, 150, 151].map(views =>
    selectShouldPromptShare(having({ viewCounts: { bubbleViewCount: { 3: views } } }), { bubbleId: 3 }),
  );
  expect(due).toEqual([false, true, false, true, false]);
});
