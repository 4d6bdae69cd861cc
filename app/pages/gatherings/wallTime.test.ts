import { expect, test, vi } from 'vitest';

import { toDeviceTime, toPlaceTime } from './wallTime';

vi.mock('../../platform/location', () => ({ location: {} }));

const zone = (rawOffset: number, dstOffset: number) => ({ timeZoneId: 'X', rawOffset, dstOffset });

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
