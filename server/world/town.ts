import type { GeoPoint } from '../../app/foundation/places';
import { kmBetween } from '../show/view';
import type { World } from './world';

/** What lies farther away is another part of the world, and stays there. */
const REGION_KM = 500;
const NEIGHBOUR_KM = 50;

const inRadians = (degrees: number) => (degrees * Math.PI) / 180;

/**
 * Moves the sample town to the first person who tells where they are, so that there is something going on
 * around everybody who tries the app.
 */
export function settle(world: World, position: GeoPoint) {
  const [town] = world.where('towns');
  if (!town || town.settled) return;
  world.update('towns', town.pk, { centre: position, settled: true });

  // A degree of longitude gets shorter towards the poles.
  const stretch = Math.cos(inRadians(town.centre.lat)) / Math.max(Math.cos(inRadians(position.lat)), 0.1);
  const move = ({ lat, lng }: GeoPoint): GeoPoint => ({
    lat: position.lat + lat - town.centre.lat,
    lng: position.lng + (lng - town.centre.lng) * stretch,
  });
  for (const kind of ['places', 'plans', 'convos', 'bubbles'] as const)
    for (const { pk, location_point } of world.where(kind)) {
      const km = kmBetween(town.centre, location_point);
      if (location_point && km !== undefined && km < REGION_KM)
        world.update(kind, pk, { location_point: move(location_point) });
    }
  for (const { pk, position: home } of world.where('settings'))
    if (home) world.update('settings', pk, { position: move(home) });
}

/** The part of town in which the nearest neighbour lives. */
export function areaAt(world: World, position: GeoPoint): string | undefined {
  let [area, nearestKm]: [string | undefined, number] = [undefined, NEIGHBOUR_KM];
  for (const { peep, position: home } of world.where('settings')) {
    const [text, km] = [world.get('peeps', peep)?.location_text, kmBetween(position, home)];
    if (text && km !== undefined && km < nearestKm) [area, nearestKm] = [text, km];
  }
  return area;
}
