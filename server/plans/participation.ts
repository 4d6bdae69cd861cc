import type { Pk } from '../../app/state/records';
import type { World } from '../world/world';

/** Somebody joins a plan or leaves it. Whoever comes back finds their old place again. */
export function takePart(world: World, plan: Pk, peep: Pk, active = true) {
  const [known] = world.everyOf('peepPlans', { plan, peep });
  if (!known && active) world.insert('peepPlans', { plan, peep });
  if (known && known.active !== active)
    world.update('peepPlans', known.pk, { active, updated_on: world.nowIso() });
}
