/*
 * Checks the pure functions that turn a story draft into the form that is posted, step a day's
 * answer and add tagged people. The small builders at the top give views with just the fields that
 * these functions read, so a test only names what differs.
 */
import { expect, test, vi } from 'vitest';

import type { DayView } from '../../state/planTimes';
import type { Plan } from '../../state/records';
import { toStoryForm, withNextStatus, withTagged, type StoryDraft } from './storyForm';

vi.mock('../../platform/location', () => ({ location: {} }));

/**
 * Takes dates from 10 to 29: the number goes unpadded into the string, and the upper bound is the
 * start of the next day, still in June.
 */
const day = (date: number, rest: Partial<DayView> = {}): DayView => ({
  times: { lower: `2026-06-${date}T00:00:00.000Z`, upper: `2026-06-${date + 1}T00:00:00.000Z` },
  peep_plans: [],
  _model_type: '_ChildPlanView',
  ...rest,
});
/**
 * Runs four hours past the end of the 14th. If events counted for the span, the test below would
 * get 04:00 as its upper bound.
 */
const party = {
  pk: 40,
  _model_type: 'Plan',
  times: { lower: '2026-06-14T21:00:00Z', upper: '2026-06-15T04:00:00Z' },
} as Plan;
const place = {
  location: { latitude: 1, longitude: 2 },
  address: '',
  placeID: '',
  name: 'Alder Bay',
  types: [],
};
const draft = (containedPlanViews: StoryDraft['containedPlanViews']) => ({
  descriptionPublic: '',
  locationData: place,
  peepPlanViews: [],
  containedPlanViews,
  visibility: 'PUBLIC' as const,
});

test('answered and known days go out, events as links, and the span is that of the days', () => {
  // The 11th and the 14th have neither a status nor a pk, so they are left out of the list, yet
  // they still set both ends of the span.
  const views = [day(11), day(12, { status: 'GOING' }), day(13, { pk: 9 }), day(14), party];
  const { containedPlanViews, times } = toStoryForm(draft(views));
  expect(containedPlanViews).toMatchObject([{ status: 'GOING' }, { pk: 9, status: '' }, { plan_pk: 40 }]);
  expect(times).toEqual({ lower: '2026-06-11T00:00:00.000Z', upper: '2026-06-15T00:00:00.000Z' });
});

test('a day goes from no answer over maybe to going, and around', () => {
  const once = withNextStatus(day(11));
  const twice = withNextStatus(once);
  expect([once.status, twice.status, withNextStatus(twice).status]).toEqual(['MAYBE', 'GOING', '']);
});

test('a contact and a person of the same number are two people; nobody is tagged twice', () => {
  // The identities are 7|0 for the person and 0|7 for the contact. The entry that was there first
  // stays, so its pk is kept.
  const noor = { pk: 3, peep: 7, peep_contact: null, active: true };
  const contact = { peep: null, peep_contact: 7, active: true };
  expect(withTagged([noor], [{ peep: 7, peep_contact: null, active: true }, contact])).toEqual([
    noor,
    contact,
  ]);
});
