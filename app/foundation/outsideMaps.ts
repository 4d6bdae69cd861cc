/*
 * Builds links to Google Maps and Uber from places and gatherings and hands them to openOutside.
 * When that gives false, the failure is logged and goes no further, so callers can't tell. What a
 * gathering has decides what the map is asked for, while a ride always starts from the user's own
 * position.
 */
import { config } from '../platform/config';
import { pp, rlog } from './log';
import { openOutside } from './outsideLinks';
import type { KnownPlace } from './places';
import { buildUrl } from './urls';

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
  // Name and address make the query by themselves, without the place id. The id counts only when
  // one of the two is empty, and then the coordinates are needed as well: 52.5 and 13.4 give the
  // query '52.5,13.4'.
  if (name && address) await openSearch(`${name} ${address}`);
  else if (!placeId) rlog.error(`Gathering with data ${pp(gathering)} has no location_google_place_id`);
  else if (!lat || !lng)
    rlog.error(`Gathering with data ${pp(gathering)} has no address and no location coords`);
  else await openSearch(`${lat},${lng}`, placeId);
}

/**
 * Either both coordinates go into the link or neither does; the nickname is sent even when it is
 * empty.
 */
async function openRide(name: string | null | undefined, lat?: number | null, lng?: number | null) {
  const query = {
    client_id: config.VXUberClientId ?? '',
    action: 'setPickup',
    pickup: 'my_location',
    'dropoff[nickname]': name ?? '',
    ...(lat && lng ? { 'dropoff[longitude]': lng, 'dropoff[latitude]': lat } : {}),
  };
  // Encodes the names as well as the values: 'dropoff[nickname]' with 'Salt & Pepper' becomes
  // dropoff%5Bnickname%5D=Salt%20%26%20Pepper.
  const text = Object.entries(query)
    .map(pair => pair.map(encodeURIComponent).join('='))
    .join('&');
  if (!(await openOutside(`${RIDE_LINK}?${text}`))) rlog.error('Error opening Uber');
}

export const openUber = (gathering: Located) =>
  openRide(gathering.location_name, gathering.location_latitude, gathering.location_longitude);

export const openUberToPlace = (place: KnownPlace) =>
  openRide(place.name, place.location_point?.lat, place.location_point?.lng);
