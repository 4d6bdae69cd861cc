import type { Pk } from '../../app/state/records';
import { maySee } from '../rights';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

type Threads = readonly Row<'forumThreads'>[];

/** Posts that somebody may see in lists: no album pictures, no requests, nothing from plans that were called off. */
export const listed = (view: View, threads: Threads) =>
  threads.filter(thread => {
    const plan = view.world.get('plans', thread.plan);
    return !thread.album_only && !thread.bubble_suggestion && (!plan || plan.active) && maySee(view, thread);
  });

/** The posts that a person shows on their page. */
export const timelineOf = (view: View, peep: Pk) =>
  listed(view, view.world.where('forumThreads', { peep, show_on_timeline: true }));
