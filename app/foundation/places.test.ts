import { Linking } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';

import { config } from '../platform/config';
import { deviceInfo } from '../platform/deviceInfo';
import { location } from '../platform/location';
import {
  boundsToUrlParam,
  distString,
  geoPtToCoords,
  getCurrentLocation,
  getFoursquarePlaces,
  haversine,
  openGooglePlaceFromGathering,
  openUber,
  pointDistString,
} from './places';
import { clusterPlanGroups, pgcToKey } from './planClusters';

vi.mock('../platform/location', () => ({ location: { getPosition: vi.fn() } }));

const opened: string[] = [];
beforeEach(() => {
  opened.length = 0;
  vi.spyOn(Linking, 'openURL').mockImplementation(async (url: string) => opened.push(url));
  for (const level of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {});
});

test.each<[number, object, string, string]>([
  [0.5, {}, 'Less than 1 mi away', 'Less than 1 km away'],
  [0.5, { limitClose: false }, '0.3 mi away', '0.5 km away'],
  [0.1, { limitClose: false }, '400 ft away', 'Under 100 meters away'],
  [3.5, {}, '2 mi away', '3 km away'],
  [20, {}, '12 mi away', '20 km away'],
  [400, {}, '249 mi away', '400 km away'],
  [400, { limitFar: true }, '', ''],
])('%d km with %j is "%s" or "%s"', (km_away, options, miles, kilometres) => {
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

test('a device that keeps silent has no position', async () => {
  vi.useFakeTimers();
  vi.mocked(location.getPosition).mockReturnValueOnce(new Promise(() => {}));
  const position = getCurrentLocation();
  await vi.advanceTimersByTimeAsync(3000);
  expect(await position).toBeUndefined();
  vi.useRealTimers();
});

test('names reach the map and the ride whole', async () => {
  const gathering = {
    location_name: 'Salt & Pepper',
    location_address: '1 Main St',
    location_google_place_id: 'x',
    location_latitude: 1,
    location_longitude: 2,
  };
  await openGooglePlaceFromGathering(gathering);
  await openUber({ ...gathering, location_latitude: null });
  expect(opened).toHaveLength(2);
  expect(new URL(opened[0]).searchParams.get('query')).toBe('Salt & Pepper 1 Main St');
  expect(opened[1]).toMatch(/&dropoff%5Bnickname%5D=Salt%20%26%20Pepper$/);
});

test('the same point is always the same pair', () => {
  const point = { lat: 1, lng: 2 };
  expect(geoPtToCoords(point)).toEqual([2, 1]);
  expect(geoPtToCoords(point)).toBe(geoPtToCoords(point));
  expect(boundsToUrlParam({ ne: [1.23456789, 2], sw: [0, 0] }, 3)).toBe('{"ne":[1.235,2],"sw":[0,0]}');
});

test('places close to one another share a marker, and the map looks beyond its edges', () => {
  const at = (place: number, lng: number) => ({ place, location: { lat: 0, lng } });
  const groups = [at(30, 0), at(7, 0.001), at(12, 0.002), at(5, 5.9)];
  const keys = (widening?: number) =>
    clusterPlanGroups(groups, { ne: [5, 2], sw: [-5, -2] }, 10, widening)[1]
      .map(pgcToKey)
      .toSorted();
  expect(keys()).toEqual(['planGroupCluster-7']);
  expect(keys(1.3)).toEqual(['planGroup-5', 'planGroupCluster-7']);
  expect(clusterPlanGroups(groups, null, 10)).toEqual([null, []]);
});

test.each([
  ['at it', '52.52,13.405', 52.5205, 'query=food%20trucks'],
  ['far from it', '52.52,13.405', 52.53, ''],
  ['without one', '', 52.52, ''],
])('certain places are asked for near a certain point: %s', async (_, point, lat, query) => {
  Object.assign(config, { VX_SPECIAL_SEARCH_POINT: point, VX_SPECIAL_SEARCH_TEXT: 'food trucks' });
  const ask = vi.spyOn(globalThis, 'fetch').mockResolvedValue(Response.json({ results: [] }));
  await getFoursquarePlaces({ lat, lng: 13.405 });
  expect(/query=[^&]*/.exec(String(ask.mock.lastCall?.[0]))?.[0] ?? '').toBe(query);
});
