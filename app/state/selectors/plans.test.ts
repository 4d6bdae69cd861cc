import { afterEach, beforeEach, expect, test } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { setClock } from '../../foundation/clock';
import {
  makeSelectEventPlansByDate,
  makeSelectEventPlansForPeep,
  makeSelectOwnPulseResponse,
  selectPeepActivePulsePk,
} from './plans';

const NOW_MS = Date.parse('2026-07-20T12:00:00.000Z');
const isoHoursAgo = (hours: number) => new Date(NOW_MS - hours * 3_600_000).toISOString();

beforeEach(() => setClock(() => NOW_MS));
afterEach(() => {
  process.env.TZ = 'UTC';
  setClock();
});

test('the events of a person stand in order, without stories, their days and what was called off', () => {
  const event = (pk: number, lower: string, more = {}) => ({
    pk,
    times: { lower: `2026-07-${lower}:00.000Z` },
    huddle_primary: 1,
    created_on: `2026-07-0${pk}`,
    ...more,
  });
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
    event(10, '21T10:00', { active: false }),
  ];
  const state = stateWith({
    plans,
    peepPlans: [
      ...plans.map(({ pk }) => ({ pk, plan: pk, active: pk !== 9 })),
      { pk: 11, plan: 1, active: true },
    ],
    peeps: [{ pk: 6, peep_plans: [...plans.map(({ pk }) => pk), 11] }],
  });
  const pksOf = (list: readonly { pk: number }[]) => list.map(({ pk }) => pk);
  expect(pksOf(makeSelectEventPlansForPeep()(state, { peepId: 6 }))).toEqual([4, 3, 2, 1]);

  const byDate = () =>
    makeSelectEventPlansByDate()(state, { peepId: 6 }).map(day => [day.date, pksOf(day.plans)]);
  expect(byDate()).toEqual([
    ['2026-07-21', [4, 3, 2]],
    ['2026-07-22', [1]],
  ]);
  process.env.TZ = 'Australia/Brisbane';
  expect(byDate()).toEqual([
    ['2026-07-21', [4, 3]],
    ['2026-07-22', [2, 1]],
  ]);
});

test('an evening in America stands above the next day, which begins at midnight UTC', () => {
  process.env.TZ = 'America/New_York';
  const state = stateWith({
    plans: [
      { pk: 1, times: { lower: '2026-07-22T00:00:00.000Z' }, date_only: true, huddle_primary: 1 },
      { pk: 2, times: { lower: '2026-07-22T01:00:00.000Z' }, huddle_primary: 1 },
    ],
    peepPlans: [1, 2].map(pk => ({ pk, plan: pk, active: true })),
    peeps: [{ pk: 6, peep_plans: [1, 2] }],
  });
  const days = makeSelectEventPlansByDate()(state, { peepId: 6 });
  expect(days.map(({ date }) => date)).toEqual(['2026-07-21', '2026-07-22']);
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
  expect([1, 2, 3, 4].map(peepId => selectPeepActivePulsePk(state, { peepId }))).toEqual([
    1,
    null,
    null,
    null,
  ]);
  expect(makeSelectOwnPulseResponse()(state, { pulseId: 1 })?.pk).toBe(2);
});
