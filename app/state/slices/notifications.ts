import type { PushMessage } from '../../platform/push';
import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { Pk } from '../records';
import type { Answer } from '../requestConfs';
import { countNew, type Badge, type WithResponse } from './badges';

export interface NotificationsState extends Badge {
  isFetching: boolean;
  isMarkingSeen: boolean;
}

export const FETCH_NOTIFICATIONS_REQUEST = 'FETCH_NOTIFICATIONS_REQUEST';
export const FETCH_NOTIFICATIONS_SUCCESS = 'FETCH_NOTIFICATIONS_SUCCESS';
export const FETCH_NOTIFICATIONS_FAILURE = 'FETCH_NOTIFICATIONS_FAILURE';
export const fetchNotificationsRequest = createAction<{ limit: number }>(FETCH_NOTIFICATIONS_REQUEST);
export const fetchNotificationsSuccess = createAction<Answer>(FETCH_NOTIFICATIONS_SUCCESS);
export const fetchNotificationsFailure = createAction<unknown>(FETCH_NOTIFICATIONS_FAILURE);

export const MARK_NOTE_SEEN_REQUEST = 'MARK_NOTE_SEEN_REQUEST';
export const MARK_NOTE_SEEN_SUCCESS = 'MARK_NOTE_SEEN_SUCCESS';
export const MARK_NOTE_SEEN_FAILURE = 'MARK_NOTE_SEEN_FAILURE';
export const markNoteSeenRequest = createAction<{ pk: Pk }>(MARK_NOTE_SEEN_REQUEST);
export const markNoteSeenSuccess = createAction<Answer>(MARK_NOTE_SEEN_SUCCESS);
export const markNoteSeenFailure = createAction<unknown>(MARK_NOTE_SEEN_FAILURE);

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
    [FETCH_NOTIFICATIONS_REQUEST]: set({ isFetching: true }),
    [FETCH_NOTIFICATIONS_SUCCESS]: (state, payload) => ({ ...count(state, payload), isFetching: false }),
    [FETCH_NOTIFICATIONS_FAILURE]: set({ isFetching: false }),
    [MARK_NOTE_SEEN_REQUEST]: set({ isMarkingSeen: true }),
    [MARK_NOTE_SEEN_SUCCESS]: set({ isMarkingSeen: false }),
    [MARK_NOTE_SEEN_FAILURE]: set({ isMarkingSeen: false }),
    SYNC_ENTITIES: count,
    RESET_NOTIF_BADGE_COUNT: set({ badgeCount: 0 }),
    REHYDRATION_COMPLETE: set({ isFetching: false, isMarkingSeen: false }),
  },
);
