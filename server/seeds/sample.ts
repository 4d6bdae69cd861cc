import type { World } from '../world/world';
import { sowChats, spreadArrivals } from './sowChats';
import { sowCommunities } from './sowCommunities';
import { sowPeople } from './sowPeople';
import { sowPlans } from './sowPlans';
import { sowPosts } from './sowPosts';
import { sowSpaces } from './sowSpaces';

/** A town that one would like to move to: some sixty people and what they are up to. */
export function seedSample(world: World) {
  sowPeople(world);
  sowCommunities(world);
  sowChats(world);
  sowPosts(world);
  sowPlans(world);
  sowSpaces(world);
  spreadArrivals(world);
}
