/*
 * Keeps the proposed city and the places nearby in step with where the user is. Both workers first
 * call `locateUser`, which stores a fresh position and falls back on the stored one, and they end
 * quietly if there is neither. Results go into the place slice through `put`; errors are logged
 * and don't leave the workers.
 */
import { call, put, select } from 'typed-redux-saga';

import { haversine } from '../../foundation/distances';
import { logError, pp, rlog } from '../../foundation/log';
import { getCurrentLocation } from '../../foundation/whereabouts';
import type { RootState } from '../../state/rootReducer';
import { selectUser } from '../../state/selectors/core';
import {
  getCurrentCity,
  getFsqRecommended,
  setFsqRecommended,
  setGooglePlacesRecommended,
  setRecommendedCities,
} from '../../state/slices/place';
import { setCurrentLocation } from '../../state/slices/user';
import { findGooglePlaces, getCityGooglePlaces, getFoursquarePlaces } from '../outsidePlaces';
import { watch, type Watcher } from '../watchers';

const SAME_CITY_KM = 20;

/** Where the user is now, or else where they were last. */
function* locateUser() {
  // The fresh position is stored before the state is read, so the same line returns either the new
  // or the last location.
  const location = yield* call(getCurrentLocation);
  if (location) yield* put(setCurrentLocation({ location }));
  return (yield* select(selectUser)).currentLocation;
}

function* findCity({ payload: { force } }: ReturnType<typeof getCurrentCity>) {
  const here = yield* locateUser();
  if (!here) return;

  // Just the first city of the list is compared. An empty list gives undefined here and leads
  // straight to the lookup.
  const [known] = yield* select(({ place }: RootState) => place.recommendedCities);
  if (known && !force) {
    const { latitude, longitude } = known.location;
    const distanceKm = haversine(here.lat, here.lng, latitude, longitude);
    if (distanceKm < SAME_CITY_KM) {
      rlog.info(
        `Current city: ${known.name} is ${distanceKm}km away from current location, not fetching from Google`,
      );
      return;
    }
  }
  // If the lookup throws, the cities stored earlier stay as they are.
  try {
    const recommendedCities = yield* call(getCityGooglePlaces, here);
    rlog.info(`Fetched recommended cities: ${pp(recommendedCities)}`);
    yield* put(setRecommendedCities({ recommendedCities }));
  } catch (error) {
    logError(error);
  }
}

function* findNearbyPlaces() {
  const here = yield* locateUser();
  if (!here) return;
  try {
    // The Foursquare list is stored before Google is asked, so it stays even if that second lookup
    // throws. The second one needs the name of the first place found.
    const fsqPlaces = yield* call(getFoursquarePlaces, here);
    yield* put(setFsqRecommended({ fsqPlaces }));
    const name = fsqPlaces[0]?.name;
    // Where nothing is known, those of the last town are no proposal either.
    const googlePlaces = name ? yield* call(findGooglePlaces, name, here) : [];
    yield* put(setGooglePlacesRecommended({ googlePlaces }));
  } catch (error) {
    logError(error);
  }
}

export const placeWatchers: Watcher[] = [
  watch(getCurrentCity, 'latest', findCity),
  watch(getFsqRecommended, 'latest', findNearbyPlaces),
];
