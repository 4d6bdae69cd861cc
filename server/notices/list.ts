import { list, need, post } from '../http/endpoint';

export const noticeEndpoints = [
  list('/peeps/:me/notifications', ({ world, me }) =>
    world.where('notifications', { peep: me }).toReversed(),
  ),
  post('/notifications/:notice/mark_seen', call => {
    const notice = need(call, 'notifications', 'notice');
    return call.world.update('notifications', notice.pk, { seen_on: notice.seen_on ?? call.world.nowIso() });
  }),
];
