import { get, type Call } from './http/endpoint';
import type { World } from './world/world';

const changes = new WeakMap<World, Record<string, unknown>>();

/** Lets tests open and close the window for weekly plans, or try other texts. */
export const changeConfig = (world: World, config: Record<string, unknown>) =>
  void changes.set(world, { ...changes.get(world), ...config });

/** Plans can be made at any time; each week's window opens on Monday morning, when the last one ends. */
function planCreationWindow(nowMs: number) {
  const start = new Date(nowMs);
  start.setHours(9, 0, 0, 0);
  start.setDate(start.getDate() - ((start.getDay() + 6) % 7));
  if (start.getTime() > nowMs) start.setDate(start.getDate() - 7);
  const end = new Date(start);
  end.setDate(end.getDate() + 7);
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
