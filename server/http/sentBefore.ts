import type { IsoTime } from '../../app/state/records';
import type { World } from '../world/world';

const AGAIN_WITHIN_MS = 2 * 60_000;

/**
 * What somebody sent a moment ago, word for word and picture for picture. Its answer got lost on the way, so
 * the app or its user tried once more.
 */
export function sentBefore<R extends { created_on?: IsoTime }>(
  world: World,
  own: readonly R[],
  content: Partial<R>,
): R | undefined {
  const since = new Date(world.now() - AGAIN_WITHIN_MS).toISOString();
  return own.findLast(
    known =>
      (known.created_on ?? '') > since &&
      Object.entries(content).every(([field, value]) => known[field as keyof R] === value),
  );
}
