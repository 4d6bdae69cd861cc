import { DAY_MS } from '../app/foundation/timing';
import { get, type Call } from './http/endpoint';
import type { World } from './world/world';
import { weekStart } from './world/zones';

const changes = new WeakMap<World, Record<string, unknown>>();

/** Lets tests open and close the window for weekly plans, or try other texts. */
export const changeConfig = (world: World, config: Record<string, unknown>) =>
  void changes.set(world, { ...changes.get(world), ...config });

/** Plans can be made at any time; each week's window opens when the stories of the last one end: on Mondays in UTC. */
function planCreationWindow(nowMs: number) {
  const startMs = weekStart(nowMs);
  return {
    PLAN_CREATION_START: new Date(startMs).toISOString(),
    PLAN_CREATION_END: new Date(startMs + 7 * DAY_MS).toISOString(),
  };
}

const appConfig = (call: Call) => ({
  SHOW_ZADAV: true,
  APP_BUBBLE_NUM_PEEP_CUTOFF: 5,
  CREW_EXPLAINER_MARKDOWN:
    '**Crews** are the friends you go with. Make one for __bubble_name, add your people, and you share a chat.',
  ALBUM_EXPLAINER_MARKDOWN:
    'Everybody’s photos of an event in one place. Post yours, and *upvote* the ones that bring the night back.',
  PLAN_FORUM_EXPLAINER_MARKDOWN: 'Ask anything about this event here. Everybody who goes can read it.',
  ...planCreationWindow(call.world.now()),
  ...changes.get(call.world),
});

export const configEndpoints = [get('/app_config', appConfig)];
