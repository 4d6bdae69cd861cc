/*
 * Asks Google's and Foursquare's services for places, cities and time zones, and builds the
 * addresses of place photos. Requests go out through fetchInTime, so a silent line ends in an
 * error. Lists pass through resultsOf, which keeps a refusal apart from an empty find: getResults
 * throws on one at once, while searchPlaces may first try again. Time zones alone are remembered,
 * for as long as the module lives.
 */
import { haversine } from '../foundation/distances';
import { logError } from '../foundation/log';
import {
  googlePlaceDataToGooglePlace,
  type GeoPoint,
  type GooglePlace,
  type GooglePlaceData,
  type NearbyPlace,
} from '../foundation/places';
import { sleep } from '../foundation/timing';
import { buildUrl, type UrlParams } from '../foundation/urls';
import { config } from '../platform/config';
import type { Position } from '../platform/location';
import { fetchInTime } from './fetchInTime';

const GOOGLE_PLACE_FIELDS = ['formatted_address', 'geometry', 'name'];

const mapsUrl = (path: string, params: UrlParams) =>
  buildUrl(`${config.VX_GOOGLE_SERVICES_URL ?? 'https://maps.googleapis.com'}/maps/api/${path}`, {
    key: config.GOOGLE_API_KEY,
    ...params,
  });

/**
 * Both fields are optional: an answer without a status counts as OK, and is then judged by whether
 * it has a list.
 */
interface Found<T> {
  status?: string;
  results?: T[];
}

/** Google's services also list no places when they refuse to look for any. */
const resultsOf = <T>({ status = 'OK', results }: Found<T>) =>
  ['OK', 'ZERO_RESULTS'].includes(status) ? results : undefined;

/**
 * An empty list is a valid result. A refusal or a missing list throws, with the HTTP status in the
 * message rather than the one in the body.
 */
async function getResults<T>(url: string, headers: Record<string, string> = {}): Promise<T[]> {
  const response = await fetchInTime(url, {
    headers: { Accept: 'application/json', 'Content-Type': 'application/json', ...headers },
  });
  const results = resultsOf((await response.json()) as Found<T>);
  if (!results) throw new Error(`The place service answered without results, status ${response.status}`);
  return results;
}

const NEARBY_LIMIT = 50;
const CLOSE_METRES = 50;

/** Near one certain point, such as a festival's gate, the settings may ask for certain places. */
function specialSearch({ lat, lng }: GeoPoint): string | undefined {
  const { VX_SPECIAL_SEARCH_POINT: point, VX_SPECIAL_SEARCH_KM: km, VX_SPECIAL_SEARCH_TEXT: text } = config;
  // An unset or empty point turns the special search off.
  if (!point) return undefined;
  const [pointLat, pointLng] = point.split(',').map(Number);
  // The distance is in kilometres, and 0.1 stands in when none is set or the setting is empty.
  // Outside it the search goes without a query.
  return haversine(lat, lng, pointLat, pointLng) <= Number(km || 0.1) ? text : undefined;
}

export async function getFoursquarePlaces({ lat, lng, alt }: Position): Promise<NearbyPlace[]> {
  const url = buildUrl(`${config.VX_FOURSQUARE_URL ?? 'https://api.foursquare.com'}/v3/places/nearby`, {
    ll: `${lat},${lng}`,
    altitude: alt,
    fields: 'name,categories',
    limit: NEARBY_LIMIT,
    query: specialSearch({ lat, lng }),
  });
  const places = await getResults<NearbyPlace>(url, { Authorization: config.VXFoursquareApiKey ?? '' });
  // Copies just the name and the categories' ids and names, so other fields of the answer don't
  // travel on into the app.
  return places.map(({ name, categories }) => ({
    name,
    categories: categories.map(({ id, name: type }) => ({ id, name: type })),
  }));
}

type GeocodedPlace = GooglePlaceData & { address_components?: { long_name: string; types: string[] }[] };

export async function getCityGooglePlaces({ lat, lng }: GeoPoint): Promise<GooglePlace[]> {
  const url = mapsUrl('geocode/json', {
    latlng: `${lat},${lng}`,
    fields: GOOGLE_PLACE_FIELDS,
    result_type: 'locality',
  });
  const places = await getResults<GeocodedPlace>(url);
  // The name comes after the spread so that it replaces the place's own: the city's long name, or
  // an empty text when no component is a locality.
  return places.map(place => ({
    ...googlePlaceDataToGooglePlace(place),
    name: place.address_components?.find(({ types }) => types.includes('locality'))?.long_name ?? '',
  }));
}

/** A place as the outside search tells of it. */
export interface FoundPlace extends GooglePlaceData {
  photos?: { photo_reference: string }[];
  rating?: number;
  user_ratings_total?: number;
}

/**
 * A next page is asked for by its token alone, and the presence of pageToken tells the two forms
 * apart.
 */
export type PlaceSearch = { pageToken: string } | { text: string; point?: GeoPoint; nearby: boolean };

/**
 * Searched for when the user has typed nothing, together with the type establishment.
 */
const WHERE_PEOPLE_MEET = 'bar club hotel lounge house';

/** The service gives out the token of a next page some two seconds before it knows it itself. */
const PAGE_PAUSES_MS = [1000, 1000, 2000];

/** One page of the outside place service's text search. */
export async function searchPlaces(
  search: PlaceSearch,
  [pauseMs, ...laterMs] = PAGE_PAUSES_MS,
): Promise<{ results: FoundPlace[]; next_page_token?: string }> {
  // A nearby search is bounded by a radius of 50 m; any other is ranked by prominence and has no
  // radius. The point may be absent in both.
  const query =
    'pageToken' in search
      ? { pagetoken: search.pageToken }
      : {
          fields: GOOGLE_PLACE_FIELDS,
          location: search.point && `${search.point.lat},${search.point.lng}`,
          radius: search.nearby ? CLOSE_METRES : undefined,
          rankby: search.nearby ? undefined : 'prominence',
          query: search.text || WHERE_PEOPLE_MEET,
          type: search.text ? undefined : 'establishment',
        };
  // A failed request is logged and leaves the answer undefined, so it ends in the same error as a
  // refusal.
  const answer: (Found<FoundPlace> & { next_page_token?: string }) | undefined = await fetchInTime(
    mapsUrl('place/textsearch/json', query),
  )
    .then(response => response.json())
    .catch(logError);
  // Only a token may be refused for being too fresh; for a text search the same status is final.
  // With the usual pauses a page is asked for at about 0, 1, 2 and 4 s, and once no pause is left
  // the refusal becomes the error below.
  if ('pageToken' in search && answer?.status === 'INVALID_REQUEST' && pauseMs) {
    await sleep(pauseMs);
    return searchPlaces(search, laterMs);
  }
  const results = answer && resultsOf(answer);
  if (!results) throw new Error('The place search did not answer. Please try again.');
  return { results, next_page_token: answer.next_page_token };
}

export interface ZoneAnswer {
  timeZoneId: string;
  /** Seconds east of UTC, with summer time counted apart. */
  rawOffset: number;
  /**
   * To be added to rawOffset for the time on the wall: Berlin in summer has 3600 + 3600 = 7200 s,
   * two hours ahead of UTC.
   */
  dstOffset: number;
}

/** One answer missing stops a form that needs several: the next press asks for that one alone. */
const knownZones = new Map<string, ZoneAnswer>();

/** Which clock is on the wall at a point, at a moment. */
export async function getTimeZoneAt({ lat, lng }: GeoPoint, timeMs: number): Promise<ZoneAnswer> {
  // The service counts in seconds, the app in milliseconds. The address holds point and moment,
  // and so serves as the key to the known zones.
  const url = mapsUrl('timezone/json', {
    location: `${lat},${lng}`,
    timestamp: timeMs / 1000,
  });
  const known = knownZones.get(url);
  if (known) return known;
  const answer = (await (await fetchInTime(url)).json()) as Partial<ZoneAnswer>;
  const { timeZoneId, rawOffset, dstOffset } = answer;
  // Compared with undefined because 0 is a valid offset: London in winter has 0 for both. Throwing
  // before the zone is stored lets a later call ask again.
  if (!timeZoneId || rawOffset === undefined || dstOffset === undefined)
    throw new Error('its time zone is unknown');
  const zone = { timeZoneId, rawOffset, dstOffset };
  knownZones.set(url, zone);
  return zone;
}

const FOUND_PHOTO_SIZE = 400;

/**
 * Makes no request itself; whoever shows the picture loads it from this address.
 */
export const refToPhotoUri = (reference: string) =>
  mapsUrl('place/photo', {
    photo_reference: reference,
    maxwidth: FOUND_PHOTO_SIZE,
    maxheight: FOUND_PHOTO_SIZE,
  });

/** Establishments of that name close to a point. */
export async function findGooglePlaces(name: string, { lat, lng }: GeoPoint): Promise<GooglePlace[]> {
  const url = mapsUrl('place/textsearch/json', {
    fields: GOOGLE_PLACE_FIELDS,
    location: `${lat},${lng}`,
    query: name,
    radius: CLOSE_METRES,
    type: 'establishment',
  });
  // Finding nothing gives an empty list, while a refusal rejects, so a caller can tell the two
  // apart.
  return (await getResults<GooglePlaceData>(url)).map(googlePlaceDataToGooglePlace);
}
