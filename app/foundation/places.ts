/*
 * Words distances for people and converts places and coordinates between the shapes that pickers,
 * records and maps use. Distances arrive in kilometres, are turned into miles, and one shared
 * function picks the device's unit and the precision. An empty text means that there is nothing to
 * show, and callers build on that to fall back to something else. Points name their latitude and
 * longitude, while map pairs are bare numbers with the longitude first. The pairs already made are
 * remembered per point object.
 */
import { deviceInfo } from '../platform/deviceInfo';
import { haversine, KM_TO_MILES_FACTOR } from './distances';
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

/**
 * The nested shape of a place: the point sits under `geometry` and is spelled `lat` and `lng`,
 * unlike the flat shape above.
 */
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

const KM_PER_MILE = 1.60934;

interface Units {
  perMile: number;
  name: string;
  /**
   * Above this distance the text is a rounded whole number, whatever the caller's options.
   */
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

/**
 * Takes miles, whichever unit comes out. The checks run from far to near, and each relies on those
 * before it. With `limitClose`, 0.31 miles reads "Less than 1 mi away"; without it, "0.3 mi away".
 */
function awayString(miles: number, limitClose: boolean): string {
  const units = deviceInfo.usesMetricSystem() ? KILOMETRES : MILES;
  const distance = miles * units.perMile;
  if (distance > units.wholeFrom) return `${Math.round(distance)} ${units.name} away`;
  if (limitClose && distance < 1) return `Less than 1 ${units.name} away`;
  if (distance > 0.2) return `${distance.toFixed(limitClose ? 0 : 1)} ${units.name} away`;
  // Only reached without `limitClose`, at 0.2 of a unit or less. Small distances are rounded up to
  // the next hundred: 0.062 miles are 328 feet and read 400 ft.
  const small = distance * units.smallPerUnit;
  return small > 100
    ? `${Math.ceil(small / 100) * 100} ${units.smallName} away`
    : `Under 100 ${units.smallName} away`;
}

/**
 * Compared in miles on metric devices too, where it comes to about 322 km.
 */
const FAR_MILES = 200;

export function distString(
  entity: { km_away?: number | null; shows_location?: boolean },
  { limitFar = false, limitClose = true } = {},
): string {
  // Compares with null and undefined instead of testing for falsy, since a distance of 0 is known
  // and has a text. A missing `shows_location` counts as shown.
  if (entity.km_away === null || entity.km_away === undefined || entity.shows_location === false) return '';
  const miles = entity.km_away * KM_TO_MILES_FACTOR;
  return limitFar && miles > FAR_MILES ? '' : awayString(miles, limitClose);
}

/** How far away somebody is, or else in which area. Whoever keeps it to themselves sees on their own posts that it is kept. */
export const peepPlaceString = (
  peep: { km_away?: number | null; shows_location?: boolean; location_text?: string | null },
  limitFar = false,
) => (peep.shows_location === false ? '' : distString(peep, { limitFar }) || (peep.location_text ?? ''));

export function pointDistString(from?: GeoPoint | null, to?: GeoPoint | null, withAway = true): string {
  if (!from || !to) return '';
  // Passes false for `limitClose`, so points near each other get decimals, feet or meters instead
  // of "Less than 1".
  const text = awayString(haversine(from.lat, from.lng, to.lat, to.lng) * KM_TO_MILES_FACTOR, false);
  return withAway ? text : text.replace(' away', '');
}

export interface KnownPlace {
  name: string;
  address?: string | null;
  google_place_id?: string | null;
  place_types?: string[];
  location_point?: GeoPoint | null;
}

/**
 * The result has no optional fields: a missing point becomes 0, 0, and missing texts and types
 * become empty.
 */
export const placeToGooglePlace = (place: KnownPlace): GooglePlace => ({
  location: { latitude: place.location_point?.lat ?? 0, longitude: place.location_point?.lng ?? 0 },
  address: place.address ?? '',
  placeID: place.google_place_id ?? '',
  name: place.name,
  types: place.place_types ?? [],
});

/**
 * The viewport has no extent, as both corners and the location are one and the same object.
 */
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

/**
 * The viewport is dropped here, so a place that goes this way and back returns with one shrunk to
 * its point.
 */
export const googlePlaceDataToGooglePlace = (place: GooglePlaceData): GooglePlace => ({
  location: { latitude: place.geometry.location.lat, longitude: place.geometry.location.lng },
  address: place.formatted_address,
  placeID: place.place_id,
  name: place.name,
  types: place.types,
});

export interface MapBounds {
  ne: readonly [number, number];
  sw: readonly [number, number];
}

/**
 * Bounds that differ only beyond the given digits make the same text. With 3 digits, 1.23456789
 * becomes 1.235.
 */
export function boundsToUrlParam({ ne, sw }: MapBounds, digits = 6): string {
  const rounded = ([x, y]: readonly [number, number]) => [toFixedNumber(x, digits), toFixedNumber(y, digits)];
  return JSON.stringify({ ne: rounded(ne), sw: rounded(sw) });
}

/**
 * Keyed by the point object, not by its numbers: two equal points have a pair each, and a point
 * changed in place would keep its old pair. Being weak, the map keeps no point alive.
 */
const coordsOf = new WeakMap<GeoPoint, [number, number]>();

/** Longitude, then latitude. The same point always gives the same pair, so that map layers don't redraw. */
export function geoPtToCoords(point?: GeoPoint | null): [number, number] | undefined {
  if (!point) return undefined;
  const coords = coordsOf.get(point) ?? [point.lng, point.lat];
  coordsOf.set(point, coords);
  return coords;
}

export const ZADAV_SHEET_SNAP = { barOnly: 136, short: '37%', mid: '64%', full: '94%' } as const;
/**
 * The same stops as above, from lowest to highest; a change to one has to be made in both.
 */
export const ZADAV_SHEET_SNAP_ARRAY = [136, '37%', '64%', '94%'] as const;
export const ZADAV_MAP_ZOOM = 11;
export const DETAIL_MAP_ZOOM = 13;

/** Longitude, then latitude. */
export const ZEPHORA_OFFICE_COORDS: readonly [number, number] = [-118.2437, 34.0522];
