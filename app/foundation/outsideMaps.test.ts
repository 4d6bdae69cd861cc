/*
 * Checks that an & in a place's name is encoded in both links and doesn't split the query.
 */
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';

import { openGooglePlaceFromGathering, openUber } from './outsideMaps';

test('names reach the map and the ride whole', async () => {
  const opened: string[] = [];
  vi.spyOn(Linking, 'openURL').mockImplementation(async (url: string) => opened.push(url));
  const gathering = {
    location_name: 'Salt & Pepper',
    location_address: '1 Main St',
    location_google_place_id: 'x',
    location_latitude: 1,
    location_longitude: 2,
  };
  await openGooglePlaceFromGathering(gathering);
  // Without a latitude the ride link leaves out both coordinates, which makes the nickname its
  // last part, as the $ in the pattern below expects.
  await openUber({ ...gathering, location_latitude: null });
  expect(opened).toHaveLength(2);
  expect(new URL(opened[0]).searchParams.get('query')).toBe('Salt & Pepper 1 Main St');
  expect(opened[1]).toMatch(/&dropoff%5Bnickname%5D=Salt%20%26%20Pepper$/);
});
