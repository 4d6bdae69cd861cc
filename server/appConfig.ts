import { DAY_MS } from '../app/foundation/timing';
import { get, type Call } from './http/endpoint';
import type { World } from './world/world';

const changes = new WeakMap<World, Record<string, unknown>>();

/** Lets tests open and close the window for weekly plans, or try other texts. */
export const changeConfig = (world: World, config: Record<string, unknown>) =>
  void changes.set(world, { ...changes.get(world), ...config });

/** Plans can be made at any time; each week's window opens when the stories of the last one end: on Mondays in UTC. */
function planCreationWindow(nowMs: number) {
  const start = new Date(nowMs);
  start.setUTCHours(0, 0, 0, 0);
  start.setUTCDate(start.getUTCDate() - ((start.getUTCDay() + 6) % 7));
  const end = new Date(start.getTime() + 7 * DAY_MS);
  return { PLAN_CREATION_START: start.toISOString(), PLAN_CREATION_END: end.toISOString() };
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
