import type { World } from '../world/world';
import { sowChats, sowQuietChats, spreadArrivals } from './sowChats';
import { sowCommunities } from './sowCommunities';
import { sowGatherings } from './sowGatherings';
import { sowNotices } from './sowNotices';
import { sowPeople } from './sowPeople';
import { sowPlans } from './sowPlans';
import { sowLaterPosts, sowPosts, sowTicketGuide } from './sowPosts';
import { sowSpaces } from './sowSpaces';
import { sowVisitors } from './sowVisitors';

/** A town that one would like to move to: some sixty people and what they are up to, and those who visit them. */
export function seedSample(world: World) {
  sowPeople(world);
  sowCommunities(world);
  sowChats(world);
  sowPlans(world);
  sowGatherings(world);
  sowPosts(world);
  sowVisitors(world);
  sowTicketGuide(world);
  sowQuietChats(world);
  sowSpaces(world);
  sowNotices(world);
  spreadArrivals(world);
  sowLaterPosts(world);
}
