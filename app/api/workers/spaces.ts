import type { Action } from 'redux';
import { buffers } from 'redux-saga';
import { actionChannel, delay, flush, put, select, take } from 'typed-redux-saga';

import type { RootState } from '../../state/rootReducer';
import { normalize, Schemas } from '../../state/schemas';
import {
  changeRoomPosition,
  circleCreate,
  circleJoin,
  setAudioMode,
  setWsConnected,
  spaceBootFromCircle,
  spaceConnect,
  spaceEmoteSend,
  spaceMove,
  spaceSync,
} from '../../state/slices/spaces';
import { config } from '../../platform/config';
import {
  connect,
  DEFAULT_PREFIX,
  send,
  WEBSOCKET_CLOSED,
  WEBSOCKET_OPEN,
  type MessagePayload,
  type SocketAction,
} from '../socket/actions';
import type { Creator } from '../../foundation/requestConf';
import { watch } from '../watchers';

const socketUrl = (path: string) => encodeURI(`${config.ZEPHORA_API_URL?.replace(/^http/, 'ws')}/${path}`);

const TOGETHER_MS = 100;

const SYNCS = new Set([
  'room.join',
  'peepspace.join',
  'peepspace.update',
  'peepspace.leave',
  'space.sync',
  'space.fullsync',
  'circle.create',
  'circle.update',
]);

function* receive({ payload: { message } }: SocketAction<MessagePayload>) {
  const { msg_type, payload } = JSON.parse(message) as { msg_type: string; payload: unknown };
  if (!SYNCS.has(msg_type)) return;
  const selfPeepId = yield* select((state: RootState) => state.user.vxPk);
  const overwrite = msg_type === 'space.fullsync';
  yield* put(spaceSync({ spaceData: normalize(payload, Schemas.SPACE), selfPeepId, overwrite }));
  if (msg_type === 'room.join') yield* put(changeRoomPosition({ roomPosition: 'movable' }));
}

/**
 * A full room sends twenty messages a second. The first is shown at once; those that come just after it wait for one
 * another, so that the screen is drawn once for all of them.
 */
export function* receiveTogether() {
  const arrived = yield* actionChannel<SocketAction<MessagePayload>>(
    'WEBSOCKET::MESSAGE',
    buffers.expanding(),
  );
  for (;;) {
    const first = yield* take(arrived);
    const others = yield* flush(arrived);
    for (const action of [first, ...(others as (typeof first)[])]) yield* receive(action);
    yield* delay(TOGETHER_MS);
  }
}

const socketReport = (name: string): Creator<SocketAction> =>
  Object.assign(() => ({}) as SocketAction, { type: `${DEFAULT_PREFIX}::${name}` });

const command = <Asked extends Action & { payload?: object }>(creator: Creator<Asked>, name: string) =>
  watch(creator, 'every', function* ({ payload = {} }: Asked) {
    yield* put(send({ command: name, payload }));
  });

export const spaceWatchers = [
  watch(spaceConnect, 'leading', function* ({ payload }) {
    yield* put(connect(socketUrl(`ws/spaces/${payload.spaceId}/`), undefined, true));
  }),
  watch(socketReport(WEBSOCKET_OPEN), 'every', function* () {
    yield* put(setWsConnected({ connected: true }));
  }),
  watch(socketReport(WEBSOCKET_CLOSED), 'every', function* () {
    yield* put(setWsConnected({ connected: false }));
  }),
  watch(spaceMove, { throttleMs: 150 }, function* ({ payload }) {
    yield* put(send({ command: 'move', payload }));
  }),
  command(circleCreate, 'circle_create'),
  command(circleJoin, 'circle_join'),
  command(setAudioMode, 'set_audio_mode'),
  command(spaceEmoteSend, 'emote'),
  command(spaceBootFromCircle, 'circle_boot_peep'),
];
