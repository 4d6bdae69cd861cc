import type { GeoPoint } from '../../app/foundation/places';
import { get, list, need, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { matches } from '../http/search';
import { settingsOf } from '../people/person';
import { kmBetween } from '../show/view';
import type { Row } from '../world/rows';

const SAME_PLACE_KM = 0.05;

/** The place that a plan's editor names; each place is kept once. */
export function keepPlace({ world, me, body }: Call): Row<'places'> | undefined {
  const location_point = body.point('location_point');
  const name = body.text('location_name', 300);
  if (!location_point || !name) return undefined;
  const google_place_id = body.text('google_place_id') || null;
  const known = world
    .where('places')
    .find(place =>
      google_place_id
        ? place.google_place_id === google_place_id
        : place.name === name && (kmBetween(place.location_point, location_point) ?? 1) < SAME_PLACE_KM,
    );
  if (known) return known;
  return world.insert('places', {
    creator: me,
    name,
    address: body.text('address', 500) ?? '',
    google_place_id,
    location_point,
    place_types: body.texts('place_types') ?? [],
  });
}

/** "34.05,-118.24" */
export function pointOf(text: string | undefined): GeoPoint | undefined {
  const [lat, lng] = (text ?? '').split(',').map(Number);
  return text && Number.isFinite(lat) && Number.isFinite(lng) ? { lat, lng } : undefined;
}

/** Tells whether a point lies in the part of the map that somebody looks at. */
export function boundsOf({ query }: Call): (point: GeoPoint | null | undefined) => boolean {
  const bounds = query.record('bounds');
  if (!bounds) return () => true;
  const [[east, north], [west, south]] = ['ne', 'sw'].map(corner => {
    const point = bounds.list(corner)?.map(Number) ?? [];
    return point.length === 2 && point.every(Number.isFinite)
      ? point
      : refuse(400, 'This is no part of a map.');
  });
  // A map that shows the date line has its east end west of its west end.
  const isBetween = (lng: number) => (west <= east ? lng >= west && lng <= east : lng >= west || lng <= east);
  return point => !!point && point.lat <= north && point.lat >= south && isBetween(point.lng);
}

function places(call: Call): Row<'places'>[] {
  const { world, me, query } = call;
  const centre = pointOf(query.text('around_point')) ?? settingsOf(world, me).position;
  const isInside = boundsOf(call);
  const search = query.text('q');
  const isNamed = ({ name }: Row<'places'>) => Number(matches(search, name));
  const distance = ({ location_point }: Row<'places'>) => kmBetween(centre, location_point) ?? 0;
  return (
    world
      .where('places')
      .filter(place => isInside(place.location_point) && matches(search, place.name, place.address))
      // A town's name stands in the address of each place there, and means the town.
      .toSorted((a, b) => isNamed(b) - isNamed(a) || distance(a) - distance(b))
  );
}

export const placeEndpoints = [
  list('/places', places),
  get('/places/:place', call => need(call, 'places', 'place')),
];
