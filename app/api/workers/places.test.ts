/*
 * Runs the place workers against a fake server with a mocked position, and checks when they ask
 * the outside services and what ends up in the state. Each test starts the workers on a store,
 * dispatches an action, waits with `settled()` and then reads `server.calls` and the state. The
 * server is made anew before each test, so recorded calls don't carry over.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { settled, startWorkers } from '../../../test/workers';
import type { GooglePlace } from '../../foundation/places';
import { location } from '../../platform/location';
import { getCurrentCity, getFsqRecommended, setRecommendedCities } from '../../state/slices/place';
import { setCurrentLocation } from '../../state/slices/user';
import { apiRoot } from '../apiRoot';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));

// `getPosition` is a bare mock, so each test sets for itself whether a position comes or the
// request is rejected.
vi.mock('../../platform/location', () => ({ location: { getPosition: vi.fn() } }));

let server: ReturnType<typeof fakeServer>;

beforeEach(() => {
  server = fakeServer();
});

const berlin = { lat: 52.52, lng: 13.405 };
/**
 * The address is left empty on purpose: a filled one later shows that the answer of the server has
 * replaced this record.
 */
const cityAt = (latitude: number): GooglePlace => ({
  location: { latitude, longitude: 13.405 },
  address: '',
  placeID: '',
  name: 'Berlin',
  types: [],
});
const found = {
  geometry: { location: berlin },
  formatted_address: 'Berlin, Germany',
  place_id: 'b',
  name: '',
  types: ['locality'],
  address_components: [{ long_name: 'Berlin', types: ['locality'] }],
};

// The user stands at latitude 52.52. A city at 52.56 is about 4.4 km away, under the limit of 20
// km, so nothing is asked unless forced; one at 50 is about 280 km away and is looked up again.
test.each([
  ['near the known city', 52.56, false, 0],
  ['when forced', 52.56, true, 1],
  ['far from it', 50, false, 1],
])('the city %s', async (_, latitude, force, numCalls) => {
  vi.mocked(location.getPosition).mockResolvedValue(berlin);
  server.answerWith({ results: [found] });
  const app = startWorkers(apiRoot);
  app.dispatch(setRecommendedCities({ recommendedCities: [cityAt(latitude)] }));
  app.dispatch(getCurrentCity({ force }));
  await settled();
  expect(server.calls).toHaveLength(numCalls);
  expect(app.state().place.recommendedCities[0].address).toBe(numCalls ? 'Berlin, Germany' : '');
  expect(app.state().user.currentLocation).toEqual(berlin);
});

test('without a position the last one counts, without any nothing is asked', async () => {
  vi.mocked(location.getPosition).mockRejectedValue(new Error('no signal'));
  server.answerWith({ results: [found] });
  const app = startWorkers(apiRoot);
  app.dispatch(getCurrentCity({ force: false }));
  app.dispatch(getFsqRecommended());
  await settled();
  expect(server.calls).toEqual([]);

  // With a stored location the same action now leads to a lookup, although the position is still
  // refused.
  app.dispatch(setCurrentLocation({ location: berlin }));
  app.dispatch(getCurrentCity({ force: false }));
  await settled();
  expect(app.state().place.recommendedCities).toMatchObject([{ name: 'Berlin' }]);
});

test('the nearest place is looked up on the map, if it has a name', async () => {
  const app = startWorkers(apiRoot);
  // Whoever returns to the app may have moved on since.
  app.dispatch(setCurrentLocation({ location: { lat: 50, lng: 13 } }));
  vi.mocked(location.getPosition).mockResolvedValue(berlin);
  // Both lookups use the same server, so the answer depends on whether the line contains 'nearby'.
  server.answerBy(line => ({
    results: line.includes('nearby')
      ? [{ name: 'Café & Bar', categories: [] }]
      : [{ ...found, name: 'Café & Bar' }],
  }));
  app.dispatch(getFsqRecommended());
  await settled();
  // The second call must carry the fresh position, not the stored 50/13. The name has to be
  // encoded, since a bare `&` would end the query after 'Café'.
  expect(server.calls[1].line).toMatch(
    /textsearch\/json\?fields=.*&location=52\.52%2C13\.405&query=Caf%C3%A9%20%26%20Bar&radius=50&type=establishment/,
  );
  expect(app.state().place.recommendedGooglePlaces).toMatchObject([{ name: 'Café & Bar' }]);

  // Emptying the list leaves just the calls of the second round to count. A nameless place ends
  // after one call, and the Google places found before are cleared.
  server.calls.length = 0;
  server.answerWith({ results: [{ name: '', categories: [] }] });
  app.dispatch(getFsqRecommended());
  await settled();
  expect(server.calls).toHaveLength(1);
  expect(app.state().place.recommendedGooglePlaces).toEqual([]);
});
