/*
 * Lists a person's notices in the reverse of the store's order and marks single ones as seen.
 */
import { list, need, post } from '../http/endpoint';
import { pushSilently } from './push';

export const noticeEndpoints = [
  list('/peeps/:me/notifications', ({ world, me }) =>
    world.where('notifications', { peep: me }).toReversed(),
  ),
  post('/notifications/:notice/mark_seen', call => {
    const notice = need(call, 'notifications', 'notice');
    // Marking it twice keeps the first time and sends no second push.
    if (notice.seen_on) return notice;
    const seen = call.world.update('notifications', notice.pk, { seen_on: call.world.nowIso() });
    // The reader's other devices count it no more.
    pushSilently(call.world, call.me, { notification_type: 'content' });
    return seen;
  }),
];
