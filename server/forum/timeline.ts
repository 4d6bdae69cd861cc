import type { Pk } from '../../app/state/records';
import { maySee } from '../rights';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

type Threads = readonly Row<'forumThreads'>[];

/** Nothing from plans that were called off. */
const open = (view: View, threads: Threads) =>
  threads.filter(thread => {
    const plan = view.world.get('plans', thread.plan);
    return (!plan || plan.active) && maySee(view, thread);
  });

/** Posts that somebody may see in lists: no album pictures and no requests. */
export const listed = (view: View, threads: Threads) =>
  open(
    view,
    threads.filter(thread => !thread.album_only && !thread.bubble_suggestion),
  );

/** The posts that a person shows on their page, pictures of their albums too. */
export const timelineOf = (view: View, peep: Pk) =>
  open(view, view.world.where('forumThreads', { peep, show_on_timeline: true }));
