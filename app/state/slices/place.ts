import { EMPTY_ARRAY } from '../../foundation/frozen';
import type { GooglePlace, NearbyPlace } from '../../foundation/places';
import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';

export interface PlaceState {
  recommendedFsqPlaces: NearbyPlace[];
  recommendedGooglePlaces: GooglePlace[];
  recommendedCities: GooglePlace[];
}

export const GET_FSQ_RECOMMENDED = 'GET_FSQ_RECOMMENDED';
export const getFsqRecommended = createAction(GET_FSQ_RECOMMENDED);
export const SET_FSQ_RECOMMENDED = 'SET_FSQ_RECOMMENDED';
export const setFsqRecommended = createAction<{ fsqPlaces: NearbyPlace[] }>(SET_FSQ_RECOMMENDED);
export const SET_GOOGLE_PLACES_RECOMMENDED = 'SET_GOOGLE_PLACES_RECOMMENDED';
export const setGooglePlacesRecommended = createAction<{ googlePlaces: GooglePlace[] }>(
  SET_GOOGLE_PLACES_RECOMMENDED,
);
export const GET_CURRENT_CITY = 'GET_CURRENT_CITY';
export const getCurrentCity = createAction<{ force: boolean }>(GET_CURRENT_CITY);
export const SET_RECOMMENDED_CITIES = 'SET_RECOMMENDED_CITIES';
export const setRecommendedCities = createAction<{ recommendedCities: GooglePlace[] }>(
  SET_RECOMMENDED_CITIES,
);

export const place = createReducer<PlaceState>(
  { recommendedFsqPlaces: EMPTY_ARRAY, recommendedGooglePlaces: EMPTY_ARRAY, recommendedCities: EMPTY_ARRAY },
  {
    [GET_FSQ_RECOMMENDED]: state => ({ ...state, recommendedFsqPlaces: EMPTY_ARRAY }),
    [SET_FSQ_RECOMMENDED]: (state, { fsqPlaces }) => ({ ...state, recommendedFsqPlaces: fsqPlaces }),
    [SET_GOOGLE_PLACES_RECOMMENDED]: (state, { googlePlaces }) => ({
      ...state,
      recommendedGooglePlaces: googlePlaces,
    }),
    [SET_RECOMMENDED_CITIES]: (state, { recommendedCities }) => ({ ...state, recommendedCities }),
  },
);
