/*
 * Checks the wording of distances in both unit systems, what stands in when no distance may be
 * shown, and the coordinate helpers of the map.
 */
import { expect, test, vi } from 'vitest';

import { deviceInfo } from '../platform/deviceInfo';
import { haversine } from './distances';
import { boundsToUrlParam, distString, geoPtToCoords, peepPlaceString, pointDistString } from './places';

// 0.1 km is about 328 feet, which goes up to the next hundred: 400 ft. In the last row 400 km is
// about 249 miles, beyond the limit for far distances, so both texts are empty.
test.each<[number, object, string, string]>([
  [0.5, {}, 'Less than 1 mi away', 'Less than 1 km away'],
  [0.5, { limitClose: false }, '0.3 mi away', '0.5 km away'],
  [0.1, { limitClose: false }, '400 ft away', 'Under 100 meters away'],
  [3.5, {}, '2 mi away', '3 km away'],
  [20, {}, '12 mi away', '20 km away'],
  [400, {}, '249 mi away', '400 km away'],
  [400, { limitFar: true }, '', ''],
])('%d km with %j is "%s" or "%s"', (km_away, options, miles, kilometres) => {
  // The spy stands in for the device's setting, so that one row can be asked for miles first and
  // for kilometres after.
  const metric = vi.spyOn(deviceInfo, 'usesMetricSystem');
  metric.mockReturnValue(false);
  expect(distString({ km_away }, options)).toBe(miles);
  metric.mockReturnValue(true);
  expect(distString({ km_away }, options)).toBe(kilometres);
});

test('a distance shows only when it is known and meant to be seen', () => {
  expect(distString({ km_away: null })).toBe('');
  expect(distString({ km_away: 3, shows_location: false })).toBe('');
  expect(pointDistString({ lat: 0, lng: 0 }, null)).toBe('');
  // From the equator to the pole
  expect(haversine(0, 0, 90, 0)).toBeCloseTo(10_007.5, 0);
});

test('somebody is so far away, or else in their area, unless they hide both', () => {
  const peep = { location_text: 'Fig Quarter', shows_location: true };
  // The pattern stops before the unit, so it holds in miles and in kilometres.
  expect(peepPlaceString({ ...peep, km_away: 0.5 })).toMatch(/^Less than 1/);
  // With the far limit on, the distance text is empty and the area takes its place.
  expect(peepPlaceString({ ...peep, km_away: 400 }, true)).toBe('Fig Quarter');
  expect(peepPlaceString(peep)).toBe('Fig Quarter');
  expect(peepPlaceString({ ...peep, shows_location: false })).toBe('');
});

test('the same point is always the same pair', () => {
  const point = { lat: 1, lng: 2 };
  expect(geoPtToCoords(point)).toEqual([2, 1]);
  // `toBe` asks for the very same array, where `toEqual` above is content with equal numbers.
  expect(geoPtToCoords(point)).toBe(geoPtToCoords(point));
  expect(boundsToUrlParam({ ne: [1.23456789, 2], sw: [0, 0] }, 3)).toBe('{"ne":[1.235,2],"sw":[0,0]}');
});
