/*
 * Answers what plays at an event and when. The schedule gathers the event's subbles, then the
 * artists of each, and puts the schedule days beside them, all in one answer.
 */
import { get, list, need, type Call } from '../http/endpoint';
import { show } from '../show/show';

function schedule(call: Call) {
  const { world } = call;
  const bubble = need(call, 'bubbles', 'bubble').pk;
  // Sorted by key so that the artists come in the same order at every request; they are grouped by
  // subble, not by hour.
  const sets = world.where('subbles', { bubble }).toSorted((a, b) => a.pk - b.pk);
  return {
    artist_subbles: sets.flatMap(({ pk }) =>
      world.where('artistSubbles', { subble: pk }).map(one => show(call, one)),
    ),
    schedule_days: world.where('scheduleDays', { bubble }).map(day => show(call, day)),
  };
}

export const lineupEndpoints = [
  list('/bubbles/:bubble/artist_bubbles', call =>
    call.world.where('artistBubbles', { bubble: need(call, 'bubbles', 'bubble').pk }),
  ),
  get('/bubbles/:bubble/schedule', schedule),
  get('/subbles/:subble', call => need(call, 'subbles', 'subble')),
];
