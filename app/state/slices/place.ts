/*
 * Holds three independent lists of recommendations, each replaced whole by its own setter action,
 * so nothing is merged with or appended to what was there.
 */
import { EMPTY_ARRAY } from '../../foundation/frozen';
import type { GooglePlace, NearbyPlace } from '../../foundation/places';
import { createAction } from '../../foundation/requestConf';
import { slice } from '../slice';

export interface PlaceState {
  recommendedFsqPlaces: NearbyPlace[];
  recommendedGooglePlaces: GooglePlace[];
  recommendedCities: GooglePlace[];
}

/**
 * Empties recommendedFsqPlaces in the slice, so an earlier result is gone until setFsqRecommended
 * brings the next one. The other two lists are not touched.
 */
export const getFsqRecommended = createAction('GET_FSQ_RECOMMENDED');
export const setFsqRecommended = createAction<{ fsqPlaces: NearbyPlace[] }>('SET_FSQ_RECOMMENDED');
export const setGooglePlacesRecommended = createAction<{ googlePlaces: GooglePlace[] }>(
  'SET_GOOGLE_PLACES_RECOMMENDED',
);
/**
 * No reducer of this slice answers to it: the cities already recommended stay in place until
 * setRecommendedCities replaces them.
 */
export const getCurrentCity = createAction<{ force: boolean }>('GET_CURRENT_CITY');
export const setRecommendedCities = createAction<{ recommendedCities: GooglePlace[] }>(
  'SET_RECOMMENDED_CITIES',
);

export const place = slice<PlaceState>(
  { recommendedFsqPlaces: EMPTY_ARRAY, recommendedGooglePlaces: EMPTY_ARRAY, recommendedCities: EMPTY_ARRAY },
  on => [
    on(getFsqRecommended, { recommendedFsqPlaces: EMPTY_ARRAY }),
    on(setFsqRecommended, (state, { fsqPlaces }) => ({ ...state, recommendedFsqPlaces: fsqPlaces })),
    on(setGooglePlacesRecommended, (state, { googlePlaces }) => ({
      ...state,
      recommendedGooglePlaces: googlePlaces,
    })),
    on(setRecommendedCities, (state, { recommendedCities }) => ({ ...state, recommendedCities })),
  ],
);
