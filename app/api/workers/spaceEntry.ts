/*
 * Leads a user into a room: fetches what the server tells of it, opens its socket and keeps
 * `wsConnected` in line with the socket's events. A socket that fails to open is followed by a
 * pause, a new fetch of the room and, if it is still wanted, another connection. A sent command
 * that nothing follows makes the line count as dead and starts a new one. Answers come late, so
 * the workers compare the room again after waiting before they change anything.
 */
import type { Action } from 'redux';
import { call, delay, put, race, select, take } from 'typed-redux-saga';

import { showAlert } from '../../foundation/alert';
import { serverNow } from '../../foundation/clock';
import { PLAIN_FAILURE, refusalReason } from '../../foundation/errors';
import type { Point } from '../../foundation/geometry';
import { pp, rlog, toError } from '../../foundation/log';
import { withoutTexts } from '../../foundation/redact';
import type { Creator } from '../../foundation/requestConf';
import { config } from '../../platform/config';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { normalize, Schemas } from '../../state/schemas';
import { selectUser } from '../../state/selectors/core';
import { isOpenAt, selectCurrentSpaceId, selectCurrentSpaceName } from '../../state/selectors/spaces';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import {
  setEntryPending,
  setMoveMarker,
  setWsConnected,
  spaceConnect,
  spaceInfoFetch,
  spaceInfoFetchFail,
  spaceLeave,
  spaceRsvp,
  spaceRsvpEnd,
  spaceSync,
} from '../../state/slices/spaces';
import { fetchSpaceJoinInfo, postSpaceRsvp, type JoinInfo } from '../endpoints/spaces';
import {
  connect,
  socketType,
  WEBSOCKET_CLOSED,
  WEBSOCKET_CONNECT,
  WEBSOCKET_DISCONNECT,
  WEBSOCKET_ERROR,
  WEBSOCKET_MESSAGE,
  WEBSOCKET_OPEN,
  WEBSOCKET_SEND,
  type ClosedPayload,
  type SocketAction,
} from '../socket/actions';
import { watch } from '../watchers';
import { syncAudioMode } from './spaceMessages';

const RETRY_MS = 4000;
/** The server answers each command at once, if only to all in the room. */
const LONGEST_SILENCE_MS = 10_000;

/**
 * The scheme follows that of the API: http gives ws, anything else wss. The configured URL needs
 * its '://', since what comes after it is put before the path, as in `ws/spaces/3/`.
 */
export function socketUrlFromPath(path: string): string {
  const [scheme, rest] = (config.ZEPHORA_API_URL ?? '').split('://');
  return encodeURI(`${scheme === 'http' ? 'ws' : 'wss'}://${rest}/${path}`);
}

/**
 * Gives `watch` a creator that carries the socket's action type. Calling it yields an empty
 * object, so it serves for matching and not for building actions.
 */
const socketCreator = <Payload>(name: string): Creator<SocketAction<Payload>> =>
  Object.assign(() => ({}) as SocketAction<Payload>, { type: socketType(name) });

/** Logs what happens to the socket, and tells the room what follows from it. */
const onSocket = <Payload>(
  name: string,
  describe: (action: SocketAction<Payload>) => string,
  follow?: (payload: Payload) => Action | false | undefined,
) =>
  watch(socketCreator<Payload>(name), 'every', function* (action) {
    rlog.info(`spaces-websocket ${describe(action)}`);
    // `follow` may be absent or return false or undefined; then the event is logged and nothing is
    // dispatched.
    const next = follow?.(action.payload);
    if (next) yield* put(next);
  });

interface Command {
  command: string;
  payload: { location?: Point };
}

/**
 * A closed socket that was replaced must not clear `wsConnected`, as that flag now speaks for its
 * successor. Sending 'move' with a location also sets the move marker, without waiting for the
 * server. Texts are taken out of payloads before they are logged.
 */
const socketWatchers = [
  onSocket(WEBSOCKET_CONNECT, () => 'onConnect'),
  onSocket(
    WEBSOCKET_OPEN,
    () => 'onOpen',
    () => setWsConnected(true),
  ),
  onSocket(
    WEBSOCKET_DISCONNECT,
    action => `onDisconnect: ${pp(action)}`,
    () => setWsConnected(false),
  ),
  onSocket<ClosedPayload>(
    WEBSOCKET_CLOSED,
    action => `onClose: ${pp(action)}`,
    ({ wasReplaced }) => !wasReplaced && setWsConnected(false),
  ),
  onSocket(WEBSOCKET_ERROR, ({ meta }) => `onError: ${pp({ ...meta, originalAction: undefined })}`),
  onSocket<Command>(
    WEBSOCKET_SEND,
    ({ payload: { command, payload } }) => `sending command=${command} payload=${pp(withoutTexts(payload))}`,
    ({ command, payload }) => command === 'move' && payload.location && setMoveMarker(payload.location),
  ),
];

function* onSpaceConnect({ payload: { spaceId } }: ReturnType<typeof spaceConnect>) {
  // The audio mode is settled before the socket is asked for.
  yield* syncAudioMode();
  yield* put(connect(socketUrlFromPath(`ws/spaces/${spaceId}/`), undefined, true));
}

/** A line can be dead long before it closes: whoever is told nothing after a command talks to nobody. */
function* noticeSilence() {
  // `isOver` is set only if ten seconds pass first. A message of whatever content, a close or a
  // disconnect wins the race and cancels the delay.
  const { isOver } = yield* race({
    isOver: delay(LONGEST_SILENCE_MS),
    other: take([WEBSOCKET_MESSAGE, WEBSOCKET_CLOSED, WEBSOCKET_DISCONNECT].map(name => socketType(name))),
  });
  // Read after the race, because the user may have left the room or lost the connection in the
  // meantime.
  const isConnected = yield* select(({ spaces }: RootState) => spaces.wsConnected);
  const spaceId = yield* select(selectCurrentSpaceId);
  if (!isOver || !isConnected || !spaceId) return;
  // The flag goes down before the new connection is asked for, so `selectWaitingRoom` counts this
  // room as waiting while its socket opens.
  yield* put(setWsConnected(false));
  yield* put(enqueueGlobalSnack({ text: PLAIN_FAILURE }));
  yield* put(spaceConnect(spaceId));
}

/** The room that is on the screen, and waits for its socket. */
const selectWaitingRoom = (state: RootState) =>
  state.spaces.entryPending || state.spaces.wsConnected ? null : selectCurrentSpaceId(state);

/** Its start was put off after the user had read of it. */
const selectOpensLater = ({ spaces: { space } }: RootState) =>
  !!space && !space.has_early_access && !isOpenAt(space, serverNow());

/** Brings back a socket that never opened, unless the room has closed meanwhile or opens only later. */
function* bringBack(isRetried: boolean) {
  yield* delay(RETRY_MS);
  // Null if the user has left, the socket has opened during the pause, or entry is pending; then
  // there is nothing to bring back.
  const spaceId = yield* select(selectWaitingRoom);
  if (!spaceId) return;
  // Run directly instead of dispatched, so that the next lines see the refreshed room. The action
  // serves only as its argument.
  yield* onSpaceInfoFetch(spaceInfoFetch(spaceId));
  // The fetch may have ended with leaving the room, and the user may have gone elsewhere or been
  // connected while it ran.
  if (spaceId !== (yield* select(selectWaitingRoom))) return;
  // A room that opens later is marked as pending instead of being connected. After a socket that
  // was already retried, the room is refreshed but no further connection is asked for.
  if (yield* select(selectOpensLater)) yield* put(setEntryPending(true));
  else if (!isRetried) yield* put(spaceConnect(spaceId));
}

const retryWatchers = [
  watch(socketCreator<ClosedPayload>(WEBSOCKET_CLOSED), 'leading', function* ({ payload }) {
    // A close without `hasFailed` starts no new attempt.
    if (payload.hasFailed) yield* bringBack(payload.isRetried);
  }),
  // Without its credential a socket doesn't even begin to open.
  watch(socketCreator<Error>(WEBSOCKET_ERROR), 'leading', function* (action) {
    const { originalAction } = action.meta as { originalAction?: Action | null };
    // Errors that stem from other actions than connecting are left alone here. False lets
    // `bringBack` ask for one more connection.
    if (originalAction?.type === socketType(WEBSOCKET_CONNECT)) yield* bringBack(false);
  }),
];

/** Whether the user still looks at that room: answers come late. */
const isStillAt = (spaceId: Pk) => (state: RootState) => selectCurrentSpaceId(state) === spaceId;

function* onSpaceInfoFetch({ payload: { spaceId } }: ReturnType<typeof spaceInfoFetch>) {
  const user = yield* select(selectUser);
  let info: JoinInfo;
  try {
    info = yield* call(fetchSpaceJoinInfo, user, spaceId);
  } catch (error) {
    rlog.warn(`Failed to fetch space info for id=${spaceId}: ${toError(error).message}`);
    // A refusal with a reason is turned into an answer with `can_join: false`, so it takes the
    // same way as a refusal the server sends as data. Without a reason it counts as a failed
    // fetch, and the user stays in the room.
    const reason = refusalReason(error);
    if (!reason) {
      if (yield* select(isStillAt(spaceId))) yield* put(spaceInfoFetchFail());
      return;
    }
    info = { can_join: false, reason };
  }
  if (!(yield* select(isStillAt(spaceId)))) return;
  // `can_join` and `reason` belong to the answer, not to the room, so they are split off before
  // the rest is normalized.
  const { can_join: canJoin, reason, ...space } = info;
  if (canJoin) {
    yield* put(spaceSync(normalize(space, Schemas.SPACE), user.vxPk));
    return;
  }
  // The worker waits here until the alert is confirmed or dismissed; leaving sooner would take the
  // room away behind the text.
  yield* call(
    sayAlone,
    'Sorry bout that',
    reason || 'There appears to be a connection problem, please try again',
  );
  // Reading takes time, so the room is compared once more. Otherwise closing the alert could throw
  // the user out of another room.
  if (yield* select(isStillAt(spaceId))) yield* put(spaceLeave());
}

/** Says something that needs no answer, and waits until it was read. */
const sayAlone = (title: string, text: string) =>
  new Promise<void>(resolve =>
    showAlert(title, text, [{ text: 'ok', onPress: () => resolve() }], { onDismiss: resolve }),
  );

function* onSpaceRsvp({ payload: { spaceId } }: ReturnType<typeof spaceRsvp>) {
  // Holds the text for a failure until the request has succeeded, so the one alert at the end
  // serves both outcomes.
  let text = 'Sorry, something went wrong trying to RSVP, try again in a bit!';
  try {
    const answer = yield* call(postSpaceRsvp, yield* select(selectUser), spaceId);
    // Someone who has moved on gets neither the room's data nor an alert.
    if (!(yield* select(isStillAt(spaceId)))) return;
    // Stored before the name is selected, so the thanks use the room as the server has just
    // described it.
    yield* put(spaceSync(answer as Parameters<typeof spaceSync>[0]));
    const name = yield* select(selectCurrentSpaceName);
    text = `Thanks for RSVPing, you're now guaranteed to get in when ${name} starts!`;
  } catch (error) {
    rlog.warn(`Failed to RSVP for space id=${spaceId}: ${toError(error).message}`);
    if (!(yield* select(isStillAt(spaceId)))) return;
  }
  // Reached after success and failure alike, so a failed request doesn't leave the RSVP open.
  yield* put(spaceRsvpEnd());
  showAlert('', text, [{ text: 'ok' }]);
}

/** The way into a room: what the server tells of it, and its socket. */
export const spaceEntryWatchers = [
  ...socketWatchers,
  ...retryWatchers,
  watch(socketCreator(WEBSOCKET_SEND), 'leading', noticeSilence),
  watch(spaceConnect, 'leading', onSpaceConnect),
  watch(spaceInfoFetch, 'every', onSpaceInfoFetch),
  watch(spaceRsvp, 'latest', onSpaceRsvp),
];
