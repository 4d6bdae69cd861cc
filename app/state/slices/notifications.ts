import type { PushMessage } from '../../platform/push';
import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import { fetchNotificationsConf, markNoteSeenConf } from '../requestConfs';
import { countNew, type Badge, type WithResponse } from './badges';

export interface NotificationsState extends Badge {
  isMarkingSeen: boolean;
}

export const fetchNotificationsRequest = fetchNotificationsConf.requestAction;
export const markNoteSeenRequest = markNoteSeenConf.requestAction;

export const RECEIVE_NOTIFICATION = 'RECEIVE_NOTIFICATION';
export const receiveNotification = createAction<{ message: PushMessage; isForeground: boolean }>(
  RECEIVE_NOTIFICATION,
);
export const resetNotifBadgeCount = createAction('RESET_NOTIF_BADGE_COUNT');

const set = (change: Partial<NotificationsState>) => (state: NotificationsState) => ({ ...state, ...change });

const count = (state: NotificationsState, { response }: WithResponse) =>
  response?.entities?.notifications
    ? countNew(state, response.entities.notifications, notification => notification.active)
    : state;

export const notifications = createReducer<NotificationsState>(
  { isFetching: false, isMarkingSeen: false, badgeUpdateHighWatermark: '', badgeCount: 0 },
  {
    [fetchNotificationsConf.requestActionType]: set({ isFetching: true }),
    [fetchNotificationsConf.successActionType]: (state, payload) => ({
      ...count(state, payload),
      isFetching: false,
    }),
    [fetchNotificationsConf.failureActionType]: set({ isFetching: false }),
    [markNoteSeenConf.requestActionType]: set({ isMarkingSeen: true }),
    [markNoteSeenConf.successActionType]: set({ isMarkingSeen: false }),
    [markNoteSeenConf.failureActionType]: set({ isMarkingSeen: false }),
    SYNC_ENTITIES: count,
    RESET_NOTIF_BADGE_COUNT: set({ badgeCount: 0 }),
    REHYDRATION_COMPLETE: set({ isFetching: false, isMarkingSeen: false }),
  },
);
