import type { Pk } from '../../app/state/records';
import { isBlocked } from '../people/relations';
import { canSee } from '../plans/rules';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

type Threads = readonly Row<'forumThreads'>[];

/**
 * Posts that somebody may see in lists: no album pictures, no requests, nobody they blocked, nothing from plans
 * that are not theirs to see.
 */
export const listed = (view: View, threads: Threads) =>
  threads.filter(thread => {
    const plan = view.world.get('plans', thread.plan);
    return (
      !thread.album_only &&
      !thread.bubble_suggestion &&
      !isBlocked(view.world, view.me, thread.peep) &&
      (!plan || (plan.active && canSee(view, plan)))
    );
  });

/** The posts that a person shows on their page. */
export const timelineOf = (view: View, peep: Pk) =>
  listed(view, view.world.where('forumThreads', { peep, show_on_timeline: true }));
