import { ONE_HOUR_MS } from '../../app/foundation/timing';
import type { IsoTime } from '../../app/state/records';
import type { World } from '../world/world';
import { dateIn, daysAfter, momentIn } from '../world/zones';

export const wallClockZone = Intl.DateTimeFormat().resolvedOptions().timeZone;

export const hoursAgo = (world: World, hours: number): IsoTime =>
  new Date(world.now() - hours * ONE_HOUR_MS).toISOString();

/** An hour of a day near today, as the clock on the wall shows it there. */
export function onDay(world: World, day: number, hour: number, zone = wallClockZone): IsoTime {
  const date = daysAfter(dateIn(zone, world.now()), day);
  return new Date(momentIn(zone, date, hour)).toISOString();
}
