import { delay, put, select } from 'typed-redux-saga';

import { countConfirmed } from '../api/client';
import { startWatchers, watch } from '../api/watchers';
import { hasEnded } from '../foundation/errors';
import { log, pp } from '../foundation/log';
import type { PushMessage } from '../platform/push';
import { openUrl } from '../state/navigationActions';
import type { Convo, Pk } from '../state/records';
import { fetchPlanConf, fetchSingleConvoConf } from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { isOver } from '../state/selectors/chat';
import { selectConvoPk, selectPeep } from '../state/selectors/core';
import { enqueueGlobalSnack, type SnackRequest } from '../state/slices/globalSnacks';
import {
  fetchNotificationsRequest,
  NOTIFICATIONS_LINK,
  receiveNotification,
} from '../state/slices/notifications';
import { fetchAndWait } from './fetchAndWait';
import { getCurrentRoute } from './helpers';

type Received = ReturnType<typeof receiveNotification>;

/** What the server tells the app beside the text. */
interface Custom {
  notification_type?: string;
  convo_id?: Pk;
  match_id?: Pk;
  url?: string;
}

const CONVO_LIMIT_MS = 5000;
/** A message whose chat didn't load is fetched later: the next push about it may be long in coming. */
const FETCH_AGAIN_MS = [2000, 8000, 30_000];
const LEAVE_SPACE_MS = 700;
const NEWEST_NOTIFICATIONS = 5;

const linkTo = (convoPk?: Pk) => `zephora://convos/${convoPk}`;

function readCustom({ data }: PushMessage): Custom | null {
  try {
    return JSON.parse(data?.custom ?? 'null') as Custom | null;
  } catch {
    return null;
  }
}

function linkOf({ notification_type: type, convo_id, match_id, url }: Custom): string | undefined {
  if (type === 'match') return linkTo(match_id);
  if (type === 'private_message') return linkTo(convo_id);
  return type === 'content' ? NOTIFICATIONS_LINK : url;
}

function* openPushed(custom: Custom) {
  const url = linkOf(custom);
  if (url) yield* put(openUrl({ url }));
  else log(`No valid notification custom to navigate to: ${pp(custom)}`);
}

/** Whether the user reads this chat already, or another one that news should not interrupt. */
function isReading(state: RootState, { plan_primary: planId }: Convo): boolean {
  const { name, params } = getCurrentRoute() ?? {};
  const shown = params as { planId?: Pk; convoPk?: Pk } | undefined;
  // Where a chat has ended there is nothing to read.
  if (name === 'messaging') return !isOver(state.entities.convos.get(shown?.convoPk));
  const isPlan = name === 'planMessaging' || name === 'planDetail';
  return isPlan && !!planId && shown?.planId === planId;
}

function* fetchConvo(convoPk: Pk) {
  const selectIt = (state: RootState) => selectConvoPk(state, { convoPk });
  const markSeen = yield* select(({ convos }: RootState) => convos.onScreen === convoPk);
  const request = { convoPk, markSeen, verbose: false };
  const before = countConfirmed();
  const outcome = yield* fetchAndWait(fetchSingleConvoConf, request, selectIt, CONVO_LIMIT_MS);
  // What the user did meanwhile counts more than this answer, but may tell of the time before the others' deed.
  if (countConfirmed() !== before) yield* put(fetchSingleConvoConf.requestAction(request));
  return outcome;
}

/** Quietly, for it is old news by then. */
function* fetchLater(convoPk: Pk) {
  for (const waitMs of FETCH_AGAIN_MS) {
    yield* delay(waitMs);
    const { record, error } = yield* fetchConvo(convoPk);
    if (record || hasEnded('convos', error)) return;
  }
}

/** An event that is cancelled ends with its chat, while open pages still show its card. */
function* fetchEventOf(convoPk: Pk) {
  const event = yield* select(({ entities }: RootState) =>
    entities.plans.all().find(({ huddle_primary }) => huddle_primary === convoPk),
  );
  if (event) yield* put(fetchPlanConf.requestAction({ planId: event.pk }));
}

function* announceMessage(convoPk: Pk, { data, notification }: PushMessage) {
  const { record: convo, error } = yield* fetchConvo(convoPk);
  if (!convo) yield* hasEnded('convos', error) ? fetchEventOf(convoPk) : fetchLater(convoPk);
  const text = data?.text;
  if (!text || !convo?.is_member || (yield* select(isReading, convo))) return;

  const messagePk = convo.messages?.toSorted((a, b) => b - a)[0];
  const snack: SnackRequest = { text, linkUrl: linkTo(convoPk), messagePk, convoPk };
  if (convo._model_type === 'Match') {
    const peep = yield* select(selectPeep, { pk: convo.peep });
    const imageUrl = peep?.photos?.[0]?.image_thumb_url;
    yield* put(enqueueGlobalSnack({ ...snack, title: peep?.first_name, imageUrl }));
  } else if (convo.notifications_enabled) {
    yield* put(enqueueGlobalSnack({ ...snack, title: notification?.title || undefined, huddle: convo }));
  }
}

function* announceNews({ data }: PushMessage) {
  yield* put(fetchNotificationsRequest({ limit: NEWEST_NOTIFICATIONS }));
  const text = data?.text;
  if (text && getCurrentRoute()?.name !== 'notifications')
    yield* put(enqueueGlobalSnack({ text, linkUrl: NOTIFICATIONS_LINK, iconName: 'bell' }));
}

function* receivePush({ payload: { message, isForeground } }: Received) {
  const custom = readCustom(message);
  if (!custom) return;
  const isInSpace = yield* select(({ spaces }: RootState) => spaces.currentSpaceId !== null);
  if (!isForeground) {
    if (isInSpace) yield* delay(LEAVE_SPACE_MS);
    yield* openPushed(custom);
    return;
  }
  // Nothing disturbs people who are talking in a space, but for the chat that they have opened over it.
  if (isInSpace && custom.convo_id !== (yield* select(({ convos }: RootState) => convos.onScreen))) {
    // Their list of chats tells by itself what is new.
    if (custom.convo_id && getCurrentRoute()?.name === 'convos') yield* fetchConvo(custom.convo_id);
    return;
  }
  if (custom.convo_id) yield* announceMessage(custom.convo_id, message);
  else if (custom.notification_type === 'content') yield* announceNews(message);
}

const watchers = [
  watch(
    receiveNotification,
    {
      // A push without a text tells of another change, and must not end the line about a message.
      latestPer: ({ payload: { message, isForeground } }) =>
        `${isForeground} ${readCustom(message)?.convo_id} ${!!message.data?.text}`,
    },
    receivePush,
  ),
];

/** Makes a received push message a snack, and an opened one a screen. */
export const pushMessageSaga = () => startWatchers(watchers);
