import type { IsoTime } from '../../app/state/records';
import type { World } from '../world/world';
import { refuse } from './refusal';

/** Refuses what comes in a flood: more than `most` of the earlier ones within the span. */
export function slowDown(
  world: World,
  earlier: readonly { updated_on?: IsoTime }[],
  { most, spanMs }: { most: number; spanMs: number },
) {
  const since = new Date(world.now() - spanMs).toISOString();
  if (earlier.filter(({ updated_on = '' }) => updated_on > since).length >= most)
    refuse(429, 'That was a lot at once. Please slow down!');
}
