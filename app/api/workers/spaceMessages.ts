import { Platform } from 'react-native';
import { buffers } from 'redux-saga';
import { actionChannel, call, delay, flush, put, race, select, spawn, take } from 'typed-redux-saga';

import { showAlert } from '../../foundation/alert';
import { rlog, logError } from '../../foundation/log';
import { nativeModules } from '../../platform/nativeModules';
import type { InfoLog, PeepSpace, Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { normalize, Schemas } from '../../state/schemas';
import { selectCurrentPeepPk } from '../../state/selectors/core';
import {
  getAudioMode,
  getHasVideoZone,
  getSelfPeepSpaceId,
  selectCurrentSpaceId,
} from '../../state/selectors/spaces';
import { setCurrentSpaceId } from '../../state/slices/spaceNav';
import {
  changeRoomPosition,
  setActionModalVisible,
  setLivestreamPoppedOut,
  setShowLivestreamControls,
  setShowRoomControls,
  spaceInfoLogAdd,
  spaceLeave,
  spacesClearStore,
  spaceSync,
  type ActionPrompt,
} from '../../state/slices/spaces';
import { socketType, WEBSOCKET_MESSAGE, type MessagePayload, type SocketAction } from '../socket/actions';

const TOGETHER_MS = 100;
const GOODBYE_DELAY_MS = 100;

/** A piece of a room, with whole records in its lists. */
interface SpaceMessage {
  pk: Pk;
  peep_spaces?: PeepSpace[];
  removed_peep_space_ids?: Pk[];
}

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

/** Makes the phone sound right for music or for talk; only iOS needs to be told. */
export function* syncAudioMode() {
  // A stream may still tell that it ends when its room was left.
  const isOpen = yield* select(({ spaces }: RootState) => spaces.currentSpaceId !== null);
  if (Platform.OS !== 'ios' || !isOpen) return;
  const { setMingleMode, setDanceMode } = nativeModules.audio;
  yield* call((yield* select(getAudioMode)) === 'mingle' ? setMingleMode : setDanceMode);
}

function* sayGoodbye() {
  yield* delay(GOODBYE_DELAY_MS);
  showAlert('😬', 'Sorry the Space has ended');
}

function* syncSpace(type: string, message: SpaceMessage) {
  // The last words of a room that was left.
  if (message.pk !== (yield* select(selectCurrentSpaceId))) return;
  const selfPk = yield* select(getSelfPeepSpaceId);
  const isWhole = type === 'space.fullsync';
  yield* put(spaceSync(normalize(message, Schemas.SPACE), yield* select(selectCurrentPeepPk), isWhole));

  if (type === 'room.join') {
    yield* put(changeRoomPosition('movable'));
    yield* put(setShowRoomControls(true));
    yield* put(setShowLivestreamControls(true));
  }
  if (selfPk === null) {
    // The stream begins in its place on the floor.
    if (isWhole && (yield* select(getHasVideoZone))) yield* put(setLivestreamPoppedOut(false));
    return;
  }
  if (message.removed_peep_space_ids?.includes(selfPk)) {
    yield* spawn(sayGoodbye);
    yield* put(spaceLeave());
  }
  if (message.peep_spaces?.some(({ pk }) => pk === selfPk)) {
    yield* syncAudioMode();
    const isHidden = yield* select(({ spaces }: RootState) => !spaces.showRoomControls);
    if (isHidden) yield* put(setShowRoomControls(true));
  }
}

/** What the server asks for may wait, but not longer than the room lasts. */
function* prompt(payload: ActionPrompt) {
  const { isDue } = yield* race({
    isDue: delay(payload.delay_ms ?? 0),
    isOver: take([spacesClearStore.type, setCurrentSpaceId.type]),
  });
  if (isDue) yield* put(setActionModalVisible(true, payload));
}

function* receive({ payload: { message } }: SocketAction<MessagePayload>) {
  const { msg_type: type, payload } = JSON.parse(message) as { msg_type: string; payload: unknown };
  rlog.debug(`Received message msg_type: ${type}`);
  if (SYNCS.has(type)) yield* syncSpace(type, payload as SpaceMessage);
  else if (type === 'space.infolog') yield* put(spaceInfoLogAdd(payload as InfoLog));
  else if (type === 'space.prompt_action') yield* spawn(prompt, payload as ActionPrompt);
  else rlog.warn(`Received unhandled space websocket message: ${type}`);
}

/**
 * A full room sends twenty messages a second. The first is shown at once; those that come just after it wait for one
 * another, so that the screen is drawn once for all of them.
 */
export function* receiveTogether() {
  const arrived = yield* actionChannel<SocketAction<MessagePayload>>(
    socketType(WEBSOCKET_MESSAGE),
    buffers.expanding(),
  );
  for (;;) {
    const first = yield* take(arrived);
    const others = yield* flush(arrived);
    for (const action of [first, ...(others as (typeof first)[])]) {
      try {
        yield* receive(action);
      } catch (error) {
        // One frame that can't be read says nothing about the next.
        logError(error);
      }
    }
    yield* delay(TOGETHER_MS);
  }
}
