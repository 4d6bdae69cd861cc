import type { IsoTime } from '../../app/state/records';
import type { World } from '../world/world';

const HOUR_MS = 3600_000;

export const hoursAgo = (world: World, hours: number): IsoTime =>
  new Date(world.now() - hours * HOUR_MS).toISOString();

/** An hour of a day near today, as the clock on the wall shows it. */
export function onDay(world: World, day: number, hour: number): IsoTime {
  const date = new Date(world.now());
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + day, hour).toISOString();
}

export const wallClockZone = Intl.DateTimeFormat().resolvedOptions().timeZone;
