/*
 * Checks the conversion between the device's clock and the clock at a gathering's place, first for
 * the two plain functions and then for the whole path through toWhenAndWhere. The latter asks for
 * time zones over a stubbed fetch. Dates are written without an offset, so they are read in the
 * device's zone, and the expected moments hold whatever that zone is.
 */
import { expect, test, vi } from 'vitest';

import { gatheringDraft, toWhenAndWhere } from './gatheringForm';
import { toDeviceTime, toPlaceTime } from './wallTime';

// Vitest hoists this above the imports, so the form module loads with the empty location in place.
vi.mock('../../platform/location', () => ({ location: {} }));

const zone = (rawOffset: number, dstOffset: number) => ({ timeZoneId: 'X', rawOffset, dstOffset });

// Offsets are in seconds and add up: in summer 3600 + 3600 is two hours, so 20:00 becomes 18:00
// UTC. In the west, -28,800 + 3600 is minus seven hours, which lands at 03:00 on the next day.
test.each([
  ['in summer', '2026-06-01T20:00', zone(3600, 3600), '2026-06-01T18:00:00.000Z'],
  ['in winter', '2026-12-01T20:00', zone(3600, 0), '2026-12-01T19:00:00.000Z'],
  ['west of here', '2026-06-01T20:00', zone(-28_800, 3600), '2026-06-02T03:00:00.000Z'],
])('eight in the evening at the place, %s', (_, picked, answer, moment) => {
  expect(toPlaceTime(new Date(picked), answer).toISOString()).toBe(moment);
});

test('a stored time shows the digits of its place, whatever the device’s clock says', () => {
  const shown = toDeviceTime('2026-06-01T20:00:00+02:00');
  expect([shown.getHours(), shown.getDate()]).toEqual([20, 1]);
});

const place = { address: '', placeID: '', name: '', types: [], location: { latitude: 35, longitude: 139 } };

test('a gathering begins and ends by the clock at its place', async () => {
  const tokyo = { timeZoneId: 'Asia/Tokyo', rawOffset: 9 * 3600, dstOffset: 0 };
  vi.stubGlobal('fetch', async () => Response.json(tokyo));
  const draft = {
    ...gatheringDraft(),
    start: new Date('2026-06-01T20:00'),
    end: new Date('2026-06-01T22:00'),
  };
  expect(await toWhenAndWhere(draft, place)).toMatchObject({
    locationTimezone: 'Asia/Tokyo',
    datetimeStart: '2026-06-01T11:00:00.000Z',
    datetimeEnd: '2026-06-01T13:00:00.000Z',
  });
});

test('a gathering on the night on which the clocks of its place change keeps its hour', async () => {
  // Two in the morning at eight hours behind UTC. The start at 01:00 is still before it and
  // becomes 09:00 UTC; the end at 05:00 is after it, seven hours behind, and becomes 12:00 UTC.
  const change = Date.parse('2027-03-14T10:00:00Z');
  vi.stubGlobal('fetch', async (url: string) => {
    // The query carries seconds, while Date.parse gives milliseconds.
    const isSummer = Number(/timestamp=(\d+)/.exec(url)?.[1]) * 1000 >= change;
    return Response.json({ timeZoneId: 'LA', rawOffset: -8 * 3600, dstOffset: isSummer ? 3600 : 0 });
  });
  const draft = {
    ...gatheringDraft(),
    start: new Date('2027-03-14T01:00'),
    end: new Date('2027-03-14T05:00'),
  };
  expect(await toWhenAndWhere(draft, place)).toMatchObject({
    datetimeStart: '2027-03-14T09:00:00.000Z',
    datetimeEnd: '2027-03-14T12:00:00.000Z',
  });
});
