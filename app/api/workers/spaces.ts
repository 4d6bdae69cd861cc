import type { Action } from 'redux';
import { call, delay, put, select } from 'typed-redux-saga';

import { showAlert } from '../../foundation/alert';
import { sendEventWithName } from '../../foundation/analytics';
import { nowIso } from '../../foundation/clock';
import { refusalReason } from '../../foundation/errors';
import type { Point } from '../../foundation/geometry';
import { triggerHaptic } from '../../foundation/haptics';
import { pp, rlog, toError } from '../../foundation/log';
import type { Creator } from '../../foundation/requestConf';
import { palette } from '../../foundation/theme';
import { config } from '../../platform/config';
import { systemVolume } from '../../platform/systemVolume';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { normalize, Schemas } from '../../state/schemas';
import { selectUser } from '../../state/selectors/core';
import {
  getAudioModeControlsEnabled,
  selectCurrentSpace,
  selectCurrentSpaceId,
  selectCurrentSpaceName,
} from '../../state/selectors/spaces';
import { crushPeepRequest } from '../../state/slices/potentials';
import { setZoneMakerVisible, zoneRemove } from '../../state/slices/spaceNav';
import {
  circleCreate,
  circleJoin,
  setAudioMode,
  livestreamTurned,
  setLivestreamVolume,
  setMoveMarker,
  setShowLivestreamControls,
  setShowRoomControls,
  setWsConnected,
  spaceBootFromCircle,
  spaceConnect,
  spaceCrush,
  spaceEmoteSend,
  spaceInfoFetch,
  spaceInfoFetchFail,
  spaceInfoLogAdd,
  spaceLeave,
  spaceMove,
  spaceRsvp,
  spaceSync,
  syncLivestream,
} from '../../state/slices/spaces';
import { fetchSpaceJoinInfo, postSpaceRsvp, type JoinInfo } from '../endpoints/spaces';
import {
  connect,
  DEFAULT_PREFIX,
  send,
  WEBSOCKET_CLOSED,
  WEBSOCKET_CONNECT,
  WEBSOCKET_DISCONNECT,
  WEBSOCKET_ERROR,
  WEBSOCKET_OPEN,
  WEBSOCKET_SEND,
  type ClosedPayload,
  type SocketAction,
} from '../socket/actions';
import { watch } from '../watchers';
import { syncAudioMode } from './spaceMessages';
import { onCircleCommand, onSpaceMove } from './spaceMoves';

const MOVE_EVERY_MS = 150;
const RETRY_MS = 4000;
const EMOTE_MS = 1700;
const INFO_MS = 6000;
const LIVESTREAM_CONTROLS_MS = 7000;
const PLAYER_SETTLES_MS = 200;

export function socketUrlFromPath(path: string): string {
  const [scheme, rest] = (config.ZEPHORA_API_URL ?? '').split('://');
  return encodeURI(`${scheme === 'http' ? 'ws' : 'wss'}://${rest}/${path}`);
}

/** A line that only this user sees. */
const localInfolog = (text: string, color?: string) =>
  spaceInfoLogAdd({ text, color, created_on: nowIso(), duration_ms: INFO_MS });

const selectSpacePk = (state: RootState) => selectCurrentSpace(state)?.pk ?? null;

const socketCreator = <Payload>(name: string): Creator<SocketAction<Payload>> =>
  Object.assign(() => ({}) as SocketAction<Payload>, { type: `${DEFAULT_PREFIX}::${name}` });

/** Logs what happens to the socket, and tells the room what follows from it. */
const onSocket = <Payload>(
  name: string,
  describe: (action: SocketAction<Payload>) => string,
  follow?: (payload: Payload) => Action | false | undefined,
) =>
  watch(socketCreator<Payload>(name), 'every', function* (action) {
    rlog.info(`spaces-websocket ${describe(action)}`);
    const next = follow?.(action.payload);
    if (next) yield* put(next);
  });

interface Command {
  command: string;
  payload: { location?: Point };
}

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
  onSocket(WEBSOCKET_ERROR, action => `onError: ${pp(action)}`),
  onSocket<Command>(
    WEBSOCKET_SEND,
    ({ payload: { command, payload } }) => `sending command=${command} payload=${pp(payload)}`,
    ({ command, payload }) => command === 'move' && payload.location && setMoveMarker(payload.location),
  ),
];

function* onSpaceConnect({ payload: { spaceId } }: ReturnType<typeof spaceConnect>) {
  yield* syncAudioMode();
  yield* put(connect(socketUrlFromPath(`ws/spaces/${spaceId}/`), undefined, true));
}

/** The room that is on the screen, and waits for its socket. */
const selectWaitingRoom = (state: RootState) =>
  state.spaces.entryPending || state.spaces.wsConnected ? null : selectCurrentSpaceId(state);

/** Brings back a socket that never opened, unless the room has closed meanwhile. */
function* bringBack(isRetried: boolean) {
  yield* delay(RETRY_MS);
  const spaceId = yield* select(selectWaitingRoom);
  if (!spaceId) return;
  yield* onSpaceInfoFetch(spaceInfoFetch(spaceId));
  if (!isRetried && spaceId === (yield* select(selectWaitingRoom))) yield* put(spaceConnect(spaceId));
}

const retryWatchers = [
  watch(socketCreator<ClosedPayload>(WEBSOCKET_CLOSED), 'leading', function* ({ payload }) {
    if (payload.hasFailed) yield* bringBack(payload.isRetried);
  }),
  // Without its credential a socket doesn't even begin to open.
  watch(socketCreator<Error>(WEBSOCKET_ERROR), 'leading', function* (action) {
    const { originalAction } = action.meta as { originalAction?: Action | null };
    if (originalAction?.type === `${DEFAULT_PREFIX}::${WEBSOCKET_CONNECT}`) yield* bringBack(false);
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
    const reason = refusalReason(error);
    if (!reason) {
      if (yield* select(isStillAt(spaceId))) yield* put(spaceInfoFetchFail());
      return;
    }
    info = { can_join: false, reason };
  }
  if (!(yield* select(isStillAt(spaceId)))) return;
  const { can_join: canJoin, reason, ...space } = info;
  if (canJoin) {
    yield* put(spaceSync(normalize(space, Schemas.SPACE), user.vxPk));
    return;
  }
  yield* call(
    sayAlone,
    'Sorry bout that',
    reason || 'There appears to be a connection problem, please try again',
  );
  if (yield* select(isStillAt(spaceId))) yield* put(spaceLeave());
}

/** Says something that needs no answer, and waits until it was read. */
const sayAlone = (title: string, text: string) =>
  new Promise<void>(resolve =>
    showAlert(title, text, [{ text: 'ok', onPress: () => resolve() }], { onDismiss: resolve }),
  );

function* onSpaceRsvp({ payload: { spaceId } }: ReturnType<typeof spaceRsvp>) {
  let text = 'Sorry, something went wrong trying to RSVP, try again in a bit!';
  try {
    const answer = yield* call(postSpaceRsvp, yield* select(selectUser), spaceId);
    if (!(yield* select(isStillAt(spaceId)))) return;
    yield* put(spaceSync(answer as Parameters<typeof spaceSync>[0]));
    const name = yield* select(selectCurrentSpaceName);
    text = `Thanks for RSVPing, you're now guaranteed to get in when ${name} starts!`;
  } catch (error) {
    rlog.warn(`Failed to RSVP for space id=${spaceId}: ${toError(error).message}`);
    if (!(yield* select(isStillAt(spaceId)))) return;
  }
  showAlert('', text, [{ text: 'ok' }]);
}

function* onSpaceCrush({ payload: { peepId, referrer = 'rooms' } }: ReturnType<typeof spaceCrush>) {
  yield* put(
    crushPeepRequest({
      peepId,
      isPositive: true,
      isSuper: false,
      superText: '',
      bubbleId: null,
      huddleId: null,
      referrer,
    }),
  );
  yield* put(setShowRoomControls(true));
  const people = yield* select(({ spaces }: RootState) => Object.values(spaces.peepSpaces));
  const name = people.find(({ peep_id }) => peep_id === peepId)?.peep_first_name ?? 'them';
  yield* put(
    localInfolog(
      `You just Heyed ${name}, if they Hey you back, a chat will also open after you leave this Space`,
      palette.accent,
    ),
  );
  sendEventWithName('spacesCrush', { spacePk: yield* select(selectSpacePk) });
}

export const spaceWatchers = [
  ...socketWatchers,
  ...retryWatchers,
  watch(spaceConnect, 'leading', onSpaceConnect),
  watch(spaceInfoFetch, 'every', onSpaceInfoFetch),
  watch(spaceRsvp, 'latest', onSpaceRsvp),
  watch(spaceMove, { throttleMs: MOVE_EVERY_MS }, onSpaceMove),
  watch(circleCreate, 'every', onCircleCommand('circle_create')),
  watch(circleJoin, 'every', onCircleCommand('circle_join')),
  watch(spaceCrush, 'every', onSpaceCrush),
  watch(spaceEmoteSend, 'every', function* ({ payload: { emoteType, text, durationMs } }) {
    triggerHaptic('impactMedium');
    const payload = { emote_type: emoteType, duration_ms: durationMs || EMOTE_MS, ...(text && { text }) };
    yield* put(send({ command: 'emote', payload }));
  }),
  watch(setAudioMode, 'every', function* ({ payload: { audioMode } }) {
    triggerHaptic('impactMedium');
    const isAllowed = yield* select(getAudioModeControlsEnabled);
    yield* put(
      isAllowed
        ? send({ command: 'set_audio_mode', payload: { audio_mode: audioMode } })
        : localInfolog("Only the Host can do that while you're in a circle!", 'red'),
    );
  }),
  watch(spaceBootFromCircle, 'every', function* ({ payload: { peepSpaceId, circleId } }) {
    const payload = { peep_space_id: peepSpaceId, circle_id: circleId };
    yield* put(send({ command: 'circle_boot_peep', payload }));
    sendEventWithName('spacesBootFromCircle', {
      peepSpacePk: peepSpaceId,
      circlePk: circleId,
      spacePk: yield* select(selectSpacePk),
    });
  }),
  watch(zoneRemove, 'latest', function* ({ payload: { spaceZoneId } }) {
    triggerHaptic('impactMedium');
    yield* put(send({ command: 'zone_remove', payload: { space_zone_id: spaceZoneId } }));
    yield* put(setZoneMakerVisible(false));
  }),
  watch(setShowLivestreamControls, 'latest', function* () {
    if (!(yield* select(({ spaces }: RootState) => spaces.showLivestreamControls))) return;
    yield* delay(LIVESTREAM_CONTROLS_MS);
    yield* put(setShowLivestreamControls(false));
  }),
  watch(setLivestreamVolume, 'latest', function* ({ payload: { volume } }) {
    if (systemVolume) yield* call(systemVolume.set, volume);
  }),
  // With the stream, an iPhone's player takes the sound over for itself, and the microphone from whoever talks.
  watch(livestreamTurned, 'latest', function* () {
    yield* delay(PLAYER_SETTLES_MS);
    yield* syncAudioMode();
  }),
  watch(syncLivestream, 'latest', function* () {
    yield* put(localInfolog('Livestream refreshing'));
  }),
];
