/*
 * Counts unseen notifications for the badge and tracks the requests that fetch them or mark one as
 * seen. Records from a fetch or from syncEntities go through the same count. Marking one as seen
 * moves just its flag here; the badge drops once the updated record arrives.
 */
import { createAction } from '../../foundation/requestConf';
import type { PushMessage } from '../../platform/push';
import { syncEntities } from '../entities';
import { fetchNotificationsConf, markNoteSeenConf } from '../requestConfs';
import { slice } from '../slice';
import { countNew, noBadge, type Badge, type WithResponse } from './badges';
import { rehydrationComplete } from './statePersistence';

/**
 * Also the mark by which globalSnacks recognises banners about notifications, so both must use the
 * same string.
 */
export const NOTIFICATIONS_LINK = 'zephora://notifications';

export interface NotificationsState extends Badge {
  isMarkingSeen: boolean;
}

export const fetchNotificationsRequest = fetchNotificationsConf.requestAction;
export const markNoteSeenRequest = markNoteSeenConf.requestAction;

export const receiveNotification = createAction<{ message: PushMessage; isForeground: boolean }>(
  'RECEIVE_NOTIFICATION',
);
/**
 * Has a second listener in globalSnacks, which drops the banners that lead to the notifications.
 */
export const resetNotifBadgeCount = createAction('RESET_NOTIF_BADGE_COUNT');

/**
 * A record without active gives undefined and changes nothing in the badge. An inactive or seen
 * one gives false and is taken out: with counted at [4, 6], an active note 4 with a seen_on leaves
 * [6] and a badge of 1.
 */
const count = (state: NotificationsState, { response }: WithResponse) =>
  response?.entities?.notifications
    ? countNew(state, response.entities.notifications, ({ active, seen_on: seenOn }) => active && !seenOn)
    : state;

export const notifications = slice<NotificationsState>(
  { isFetching: false, isMarkingSeen: false, badgeUpdateHighWatermark: '', ...noBadge },
  (on, during) => [
    during(fetchNotificationsConf, 'isFetching'),
    on(fetchNotificationsConf.successAction, count),
    during(markNoteSeenConf, 'isMarkingSeen'),
    on(syncEntities, count),
    on(resetNotifBadgeCount, noBadge),
    on(rehydrationComplete, { isFetching: false, isMarkingSeen: false }),
  ],
);
