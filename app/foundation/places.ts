import { config } from '../platform/config';
import { deviceInfo } from '../platform/deviceInfo';
import { location, type Position } from '../platform/location';
import { KM_TO_MILES_FACTOR } from './distances';
import { log, rlog, toError, pp } from './log';
import { openOutside } from './outsideLinks';
import { buildUrl } from './requestConf';
import { sleep } from './timing';
import { toFixedNumber } from './wording';

export interface GeoPoint {
  lat: number;
  lng: number;
}

/** A place as the place picker, the creators and the story exchange it. */
export interface GooglePlace {
  location: { latitude: number; longitude: number };
  address: string;
  placeID: string;
  name: string;
  types: string[];
}

export interface GooglePlaceData {
  geometry: { location: GeoPoint; viewport?: { northeast: GeoPoint; southwest: GeoPoint } };
  formatted_address: string;
  place_id: string;
  name: string;
  types: string[];
}

export interface NearbyPlace {
  name: string;
  categories: { id: string | number; name: string }[];
}

const EARTH_DIAMETER_KM = 12742;
const KM_PER_MILE = 1.60934;
const POSITION_TIMEOUT_MS = 3000;

/** Great-circle distance in km. */
export function haversine(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const [a, b, deltaLat, deltaLng] = [lat1, lat2, lat2 - lat1, lng2 - lng1].map(
    degrees => (degrees * Math.PI) / 180,
  );
  const part = 0.5 - Math.cos(deltaLat) / 2 + (Math.cos(a) * Math.cos(b) * (1 - Math.cos(deltaLng))) / 2;
  return EARTH_DIAMETER_KM * Math.asin(Math.sqrt(part));
}

interface Units {
  perMile: number;
  name: string;
  wholeFrom: number;
  smallPerUnit: number;
  smallName: string;
}

const MILES: Units = { perMile: 1, name: 'mi', wholeFrom: 2, smallPerUnit: 5280, smallName: 'ft' };

const KILOMETRES: Units = {
  perMile: KM_PER_MILE,
  name: 'km',
  wholeFrom: 9,
  smallPerUnit: 1000,
  smallName: 'meters',
};

function awayString(miles: number, limitClose: boolean): string {
  const units = deviceInfo.usesMetricSystem() ? KILOMETRES : MILES;
  const distance = miles * units.perMile;
  if (distance > units.wholeFrom) return `${Math.round(distance)} ${units.name} away`;
  if (limitClose && distance < 1) return `Less than 1 ${units.name} away`;
  if (distance > 0.2) return `${distance.toFixed(limitClose ? 0 : 1)} ${units.name} away`;
  const small = distance * units.smallPerUnit;
  return small > 100
    ? `${Math.ceil(small / 100) * 100} ${units.smallName} away`
    : `Under 100 ${units.smallName} away`;
}

const FAR_MILES = 200;

export function distString(
  entity: { km_away?: number | null; shows_location?: boolean },
  { limitFar = false, limitClose = true } = {},
): string {
  if (entity.km_away === null || entity.km_away === undefined || entity.shows_location === false) return '';
  const miles = entity.km_away * KM_TO_MILES_FACTOR;
  return limitFar && miles > FAR_MILES ? '' : awayString(miles, limitClose);
}

export function pointDistString(from?: GeoPoint | null, to?: GeoPoint | null, withAway = true): string {
  if (!from || !to) return '';
  const text = awayString(haversine(from.lat, from.lng, to.lat, to.lng) * KM_TO_MILES_FACTOR, false);
  return withAway ? text : text.replace(' away', '');
}

let lastPosition: Position | undefined;

/** The device's position when it was last read, for those who can't wait for it. */
export const getLastLocation = () => lastPosition;

/** The device's position, or nothing when it gives none within three seconds. Nobody is asked to allow it. */
export async function getCurrentLocation(): Promise<Position | undefined> {
  try {
    lastPosition = await Promise.race([
      location.getPosition(),
      sleep(POSITION_TIMEOUT_MS).then(() => {
        throw new Error(`no answer within ${POSITION_TIMEOUT_MS} ms`);
      }),
    ]);
    log('Got location');
    return lastPosition;
  } catch (error) {
    rlog.warn(`Error getting position: ${toError(error).message}`);
    return undefined;
  }
}

export const getCurrentLocale = () => deviceInfo.locale() || 'en-US';

export function getCurrentTimeZone(): string {
  const timeZone = deviceInfo.timeZone();
  log(`Timezone: ${timeZone}`);
  return timeZone;
}

async function getResults<T>(url: string, headers: Record<string, string> = {}): Promise<T[]> {
  const response = await fetch(url, {
    headers: { Accept: 'application/json', 'Content-Type': 'application/json', ...headers },
  });
  const { results } = (await response.json()) as { results?: T[] };
  if (!results) throw new Error(`The place service answered without results, status ${response.status}`);
  return results;
}

const NEARBY_LIMIT = 50;
const CLOSE_METRES = 50;

/** Near one certain point, such as a festival's gate, the settings may ask for certain places. */
function specialSearch({ lat, lng }: GeoPoint): string | undefined {
  const { VX_SPECIAL_SEARCH_POINT: point, VX_SPECIAL_SEARCH_KM: km, VX_SPECIAL_SEARCH_TEXT: text } = config;
  if (!point) return undefined;
  const [pointLat, pointLng] = point.split(',').map(Number);
  return haversine(lat, lng, pointLat, pointLng) <= Number(km || 0.1) ? text : undefined;
}

export async function getFoursquarePlaces({ lat, lng, alt }: Position): Promise<NearbyPlace[]> {
  const url = buildUrl(`${config.VX_FOURSQUARE_URL ?? ''}/v3/places/nearby`, {
    ll: `${lat},${lng}`,
    altitude: alt,
    fields: 'name,categories',
    limit: NEARBY_LIMIT,
    query: specialSearch({ lat, lng }),
  });
  const places = await getResults<NearbyPlace>(url, { Authorization: config.VXFoursquareApiKey ?? '' });
  return places.map(({ name, categories }) => ({
    name,
    categories: categories.map(({ id, name: type }) => ({ id, name: type })),
  }));
}

type GeocodedPlace = GooglePlaceData & { address_components?: { long_name: string; types: string[] }[] };

export async function getCityGooglePlaces({ lat, lng }: GeoPoint): Promise<GooglePlace[]> {
  const url = buildUrl(`${config.VX_GOOGLE_SERVICES_URL ?? ''}/maps/api/geocode/json`, {
    latlng: `${lat},${lng}`,
    key: config.GOOGLE_API_KEY,
    fields: GOOGLE_PLACE_FIELDS,
    result_type: 'locality',
  });
  const places = await getResults<GeocodedPlace>(url);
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

export type PlaceSearch = { pageToken: string } | { text: string; point?: GeoPoint; nearby: boolean };

const WHERE_PEOPLE_MEET = 'bar club hotel lounge house';

/** One page of the outside place service's text search. */
export async function searchPlaces(
  search: PlaceSearch,
): Promise<{ results: FoundPlace[]; next_page_token?: string }> {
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
  const url = buildUrl(`${config.VX_GOOGLE_SERVICES_URL ?? ''}/maps/api/place/textsearch/json`, {
    key: config.GOOGLE_API_KEY,
    ...query,
  });
  const response = await fetch(url);
  const answer = (await response.json()) as { results?: FoundPlace[]; next_page_token?: string };
  if (!answer.results) throw new Error('The place search did not answer. Please try again.');
  return { results: answer.results, next_page_token: answer.next_page_token };
}

export interface ZoneAnswer {
  timeZoneId: string;
  /** Seconds east of UTC, with summer time counted apart. */
  rawOffset: number;
  dstOffset: number;
}

/** Which clock is on the wall at a point, at a moment. */
export async function getTimeZoneAt({ lat, lng }: GeoPoint, timeMs: number): Promise<ZoneAnswer> {
  const url = buildUrl(`${config.VX_GOOGLE_SERVICES_URL ?? ''}/maps/api/timezone/json`, {
    location: `${lat},${lng}`,
    timestamp: timeMs / 1000,
    key: config.GOOGLE_API_KEY,
  });
  const answer = (await (await fetch(url)).json()) as Partial<ZoneAnswer>;
  const { timeZoneId, rawOffset, dstOffset } = answer;
  if (!timeZoneId || rawOffset === undefined || dstOffset === undefined)
    throw new Error('its time zone is unknown');
  return { timeZoneId, rawOffset, dstOffset };
}

const FOUND_PHOTO_SIZE = 400;

export const refToPhotoUri = (reference: string) =>
  buildUrl(`${config.VX_GOOGLE_SERVICES_URL ?? ''}/maps/api/place/photo`, {
    key: config.GOOGLE_API_KEY,
    photo_reference: reference,
    maxwidth: FOUND_PHOTO_SIZE,
    maxheight: FOUND_PHOTO_SIZE,
  });

/** Establishments of that name close to a point. */
export async function findGooglePlaces(name: string, { lat, lng }: GeoPoint): Promise<GooglePlace[]> {
  const url = buildUrl(`${config.VX_GOOGLE_SERVICES_URL ?? ''}/maps/api/place/textsearch/json`, {
    fields: GOOGLE_PLACE_FIELDS,
    key: config.GOOGLE_API_KEY,
    location: `${lat},${lng}`,
    query: name,
    radius: CLOSE_METRES,
    type: 'establishment',
  });
  return (await getResults<GooglePlaceData>(url)).map(googlePlaceDataToGooglePlace);
}

interface KnownPlace {
  name: string;
  address?: string | null;
  google_place_id?: string | null;
  place_types?: string[];
  location_point?: GeoPoint | null;
}

export const placeToGooglePlace = (place: KnownPlace): GooglePlace => ({
  location: { latitude: place.location_point?.lat ?? 0, longitude: place.location_point?.lng ?? 0 },
  address: place.address ?? '',
  placeID: place.google_place_id ?? '',
  name: place.name,
  types: place.place_types ?? [],
});

export function googlePlaceToGooglePlaceData(place: GooglePlace): GooglePlaceData {
  const point = { lat: place.location.latitude, lng: place.location.longitude };
  return {
    geometry: { location: point, viewport: { northeast: point, southwest: point } },
    formatted_address: place.address,
    place_id: place.placeID,
    name: place.name,
    types: place.types,
  };
}

export const googlePlaceDataToGooglePlace = (place: GooglePlaceData): GooglePlace => ({
  location: { latitude: place.geometry.location.lat, longitude: place.geometry.location.lng },
  address: place.formatted_address,
  placeID: place.place_id,
  name: place.name,
  types: place.types,
});

const MAPS_SEARCH = 'https://www.google.com/maps/search/';
const RIDE_LINK = 'https://m.uber.com/ul/';

const openSearch = async (query: string, placeId?: string) => {
  if (!(await openOutside(buildUrl(MAPS_SEARCH, { api: '1', query, query_place_id: placeId }))))
    rlog.error('Error opening google maps');
};

export const openGooglePlace = (query: string, placeId: string) => openSearch(query, placeId);

interface Located {
  location_name?: string | null;
  location_address?: string | null;
  location_google_place_id?: string | null;
  location_latitude?: number | null;
  location_longitude?: number | null;
}

export async function openGooglePlaceFromGathering(gathering: Located) {
  const { location_name: name, location_address: address, location_google_place_id: placeId } = gathering;
  const { location_latitude: lat, location_longitude: lng } = gathering;
  if (name && address) await openSearch(`${name} ${address}`);
  else if (!placeId) rlog.error(`Gathering with data ${pp(gathering)} has no location_google_place_id`);
  else if (!lat || !lng)
    rlog.error(`Gathering with data ${pp(gathering)} has no address and no location coords`);
  else await openSearch(`${lat},${lng}`, placeId);
}

async function openRide(name: string | null | undefined, lat?: number | null, lng?: number | null) {
  const query = {
    client_id: config.VXUberClientId ?? '',
    action: 'setPickup',
    pickup: 'my_location',
    'dropoff[nickname]': name ?? '',
    ...(lat && lng ? { 'dropoff[longitude]': lng, 'dropoff[latitude]': lat } : {}),
  };
  const text = Object.entries(query)
    .map(pair => pair.map(encodeURIComponent).join('='))
    .join('&');
  if (!(await openOutside(`${RIDE_LINK}?${text}`))) rlog.error('Error opening Uber');
}

export const openUber = (gathering: Located) =>
  openRide(gathering.location_name, gathering.location_latitude, gathering.location_longitude);

export const openUberToPlace = (place: KnownPlace) =>
  openRide(place.name, place.location_point?.lat, place.location_point?.lng);

export interface MapBounds {
  ne: readonly [number, number];
  sw: readonly [number, number];
}

export function boundsToUrlParam({ ne, sw }: MapBounds, digits = 6): string {
  const rounded = ([x, y]: readonly [number, number]) => [toFixedNumber(x, digits), toFixedNumber(y, digits)];
  return JSON.stringify({ ne: rounded(ne), sw: rounded(sw) });
}

const coordsOf = new WeakMap<GeoPoint, [number, number]>();

/** Longitude, then latitude. The same point always gives the same pair, so that map layers don't redraw. */
export function geoPtToCoords(point?: GeoPoint | null): [number, number] | undefined {
  if (!point) return undefined;
  const coords = coordsOf.get(point) ?? [point.lng, point.lat];
  coordsOf.set(point, coords);
  return coords;
}

export const ZADAV_SHEET_SNAP = { barOnly: 136, short: '37%', mid: '64%', full: '94%' } as const;
export const ZADAV_SHEET_SNAP_ARRAY = [136, '37%', '64%', '94%'] as const;
export const ZADAV_MAP_ZOOM = 11;
export const DETAIL_MAP_ZOOM = 13;
export const GOOGLE_PLACE_FIELDS = ['formatted_address', 'geometry', 'name'];

/** Longitude, then latitude. */
export const ZEPHORA_OFFICE_COORDS: readonly [number, number] = [-118.2437, 34.0522];
