import { World } from '../world/world';
import { seedSample } from './sample';
import { sowCrowd } from './sowCrowd';

const seeds: Record<string, (world: World) => void> = {
  sample: seedSample,
  crowd: world => {
    seedSample(world);
    sowCrowd(world);
  },
  empty: () => {},
};

// Times in a seed are relative to the moment in which it was made.
const FRESH_MS = 10 * 60_000;
const made = new Map<string, { world: World; atMs: number }>();

/** A fresh copy of a named seed; an unknown name gives the sample world. */
export function makeWorld(name: string): World {
  const seed = Object.hasOwn(seeds, name) ? name : 'sample';
  let original = made.get(seed);
  if (!original || Date.now() - original.atMs > FRESH_MS) {
    original = { world: new World(), atMs: Date.now() };
    seeds[seed](original.world);
    made.set(seed, original);
  }
  return original.world.copy();
}
