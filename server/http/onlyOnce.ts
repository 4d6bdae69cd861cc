import { kindOfModelType } from '../../app/state/schemas';
import type { Kind } from '../world/rows';
import { World } from '../world/world';
import type { Call } from './endpoint';

/**
 * What a request has made is made once: when its answer got lost, the app sends it again under the same key, and
 * gets what is there. What has ended since, or was there before, is no such thing.
 */
export function onlyOnce({ world, me, key }: Call, run: () => unknown): unknown {
  if (!key) return run();
  const earlier = world.find('creations', { key, peep: me });
  const made = earlier && world.get(earlier.kind, earlier.made);
  const isOver = made && 'expiration' in made && (made.expiration ?? '') <= world.nowIso();
  if (made && made.active !== false && !isOver) return made;

  const startedOn = world.nowIso();
  const value = run();
  const kind = World.isRecord(value) && kindOfModelType(value._model_type);
  if (kind && (value.created_on ?? '') >= startedOn)
    world.insert('creations', { key, peep: me, kind: kind as Kind, made: value.pk });
  return value;
}
