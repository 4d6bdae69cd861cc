/*
 * Checks how a plan becomes a form draft and how a draft becomes the request, without rendering
 * anything. The clock is frozen before each test, so the default times can be compared as exact
 * strings.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import type { Plan } from '../../state/records';
import { defaultValsFromPlan, timesFrom, toPlanForm } from './planForm';

// The minutes and seconds are deliberately uneven: 14:37:20 must become 14:00 on the next day,
// which shows that the start is cut to the hour.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-06-05T14:37:20Z') }));
// Real timers return after each test, so the frozen clock doesn't leak into another one.
afterEach(() => void vi.useRealTimers());

const foundry = {
  location: { latitude: 34, longitude: -118 },
  address: '1 Mill Lane',
  placeID: 'g1',
  name: 'The Foundry',
  types: ['establishment'],
};

test('a new event begins at the same hour tomorrow and lasts one hour', () => {
  expect(defaultValsFromPlan().times).toEqual({
    lower: '2026-06-06T14:00:00.000Z',
    upper: '2026-06-06T15:00:00.000Z',
  });
});

// The rows cover a start before the end, equal to it and past it. Only the last moves the end, to
// one hour after 09:30; equal times stay as they are.
test.each([
  ['2026-06-06T14:00Z', '2026-06-06T15:00Z', '2026-06-06T15:00Z'],
  ['2026-06-06T15:00Z', '2026-06-06T15:00Z', '2026-06-06T15:00Z'],
  ['2026-06-07T09:30Z', '2026-06-06T15:00Z', '2026-06-07T10:30Z'],
])('a start at %s with an end at %s ends at %s', (start, end, expected) => {
  expect(timesFrom(new Date(start), new Date(end)).upper).toBe(new Date(expected).toISOString());
});

// The plan has its own place name but no address, so the name comes from the plan and the address
// from the place record.
test('an edited event keeps the name that it gave its place, and an untouched picture', () => {
  const plan = {
    pk: 7,
    name: 'Quiz',
    location_name: 'Back room',
    location_point: { lat: 1, lng: 2 },
    promo_image_url: 'https://x/y.jpg',
    times: { lower: '2026-06-08T18:00:00Z', upper: '2026-06-08T20:00:00Z' },
  } as Plan;
  const draft = defaultValsFromPlan(plan, { pk: 3, name: 'The Foundry', address: '1 Mill Lane' } as never);
  expect(draft.locationData).toMatchObject({ name: 'Back room', address: '1 Mill Lane' });
  expect(draft.promoImageInfo?.photo).toEqual({ pk: null, image_url: 'https://x/y.jpg' });
});

// A bubbleId of 0 goes in and undefined is expected, and the place's latitude and longitude must
// come out as lat and lng.
test('times go out in UTC, and no community stays unsaid', () => {
  const draft = { ...defaultValsFromPlan(), name: 'Quiz', locationData: foundry };
  expect(toPlanForm(draft, { bubbleId: 0 })).toMatchObject({
    bubbleId: undefined,
    times: { lower: '2026-06-06T14:00:00.000Z', upper: '2026-06-06T15:00:00.000Z' },
    locationPoint: { lat: 34, lng: -118 },
    googlePlaceId: 'g1',
    hasHuddlePrimary: true,
  });
});
