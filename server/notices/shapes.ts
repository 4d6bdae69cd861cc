import { isBlocked } from '../people/relations';
import type { Shape } from '../show/view';

export const noticeShape: Shape<'notifications'> = {
  hidden: ['from'],
  /** Whoever is blocked takes their notices along. The app keeps those that it isn't told to be over. */
  fields: ({ world, me }, { from, active }) => ({ active: active && !(from && isBlocked(world, from, me)) }),
};
