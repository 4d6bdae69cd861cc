/*
 * Turns what the user wishes in a room into commands for the server, and keeps the phone's sound
 * and the passing panels in step. `spaceWatchers` ties each action to the worker that answers it;
 * moves and circles are handled by workers from the neighbouring module. Commands given through
 * `order` end in a snack while the line is away, and its result tells a worker whether to go on.
 * Emotes are sent directly, without that check. Lines made by `localInfolog` go into the state and
 * not to the server.
 */
import { call, delay, put, select } from 'typed-redux-saga';

import { sendEventWithName } from '../../foundation/analytics';
import { nowIso } from '../../foundation/clock';
import { triggerHaptic } from '../../foundation/haptics';
import { palette } from '../../foundation/theme';
import { hasListener } from '../../platform/speech';
import { systemVolume } from '../../platform/systemVolume';
import type { RootState } from '../../state/rootReducer';
import { getAudioModeControlsEnabled, selectCurrentSpace } from '../../state/selectors/spaces';
import { crushPeepRequest } from '../../state/slices/potentials';
import { setZoneMakerVisible, zoneRemove } from '../../state/slices/spaceNav';
import {
  circleCreate,
  circleJoin,
  setAudioMode,
  livestreamTurned,
  setLivestreamVolume,
  setShowLivestreamControls,
  setShowRoomControls,
  spaceBootFromCircle,
  spaceCrush,
  spaceEmoteSend,
  spaceInfoLogAdd,
  spaceMove,
  syncLivestream,
} from '../../state/slices/spaces';
import { send } from '../socket/actions';
import { watch } from '../watchers';
import { syncAudioMode } from './spaceMessages';
import { onCircleCommand, onSpaceMove, order } from './spaceMoves';

/**
 * A drag over the floor gives at most one move in this time, which is six or seven a second.
 */
const MOVE_EVERY_MS = 150;
const EMOTE_MS = 1700;
const INFO_MS = 6000;
const LIVESTREAM_CONTROLS_MS = 7000;
/**
 * A player that has just started or stopped gets this long before the sound mode is set over it.
 */
const PLAYER_SETTLES_MS = 200;

/** A line that only this user sees. */
const localInfolog = (text: string, color?: string) =>
  spaceInfoLogAdd({ text, color, created_on: nowIso(), duration_ms: INFO_MS });

/**
 * Null when no room is open, so that events can still be counted.
 */
const selectSpacePk = (state: RootState) => selectCurrentSpace(state)?.pk ?? null;

/**
 * Passes the crush on as a plain positive request, without a chat or a bubble, and tells the user
 * what will come of it. The name is looked up by `peep_id`, not by the pk of the peep space;
 * somebody who is no longer in the room is called "them".
 */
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
  watch(spaceMove, { throttleMs: MOVE_EVERY_MS }, onSpaceMove),
  watch(circleCreate, 'every', onCircleCommand('circle_create')),
  watch(circleJoin, 'every', onCircleCommand('circle_join')),
  watch(spaceCrush, 'every', onSpaceCrush),
  watch(spaceEmoteSend, 'every', function* ({ payload: { emoteType, text, durationMs } }) {
    triggerHaptic('impactMedium');
    // A duration that is missing or 0 becomes 1700 ms. Without a text the key is left out
    // altogether, not sent empty.
    const payload = { emote_type: emoteType, duration_ms: durationMs || EMOTE_MS, ...(text && { text }) };
    yield* put(send({ command: 'emote', payload }));
  }),
  watch(setAudioMode, 'every', function* ({ payload: { audioMode } }) {
    triggerHaptic('impactMedium');
    // In a circle the sound belongs to its host, so a guest's wish ends here as a red line and
    // doesn't reach the server.
    if (yield* select(getAudioModeControlsEnabled)) yield* order('set_audio_mode', { audio_mode: audioMode });
    else yield* put(localInfolog("Only the Host can do that while you're in a circle!", 'red'));
  }),
  watch(spaceBootFromCircle, 'every', function* ({ payload: { peepSpaceId, circleId } }) {
    const payload = { peep_space_id: peepSpaceId, circle_id: circleId };
    // Counted only when the command was handed to the socket; whether the server agrees isn't
    // known here.
    if (!(yield* order('circle_boot_peep', payload))) return;
    sendEventWithName('spacesBootFromCircle', {
      peepSpacePk: peepSpaceId,
      circlePk: circleId,
      spacePk: yield* select(selectSpacePk),
    });
  }),
  watch(zoneRemove, 'latest', function* ({ payload: { spaceZoneId } }) {
    triggerHaptic('impactMedium');
    yield* order('zone_remove', { space_zone_id: spaceZoneId });
    yield* put(setZoneMakerVisible(false));
  }),
  watch(setShowLivestreamControls, 'latest', function* () {
    // The `false` that is put below comes through this watcher as well and ends here, so hiding
    // the panel starts no new wait.
    if (!(yield* select(({ spaces }: RootState) => spaces.showLivestreamControls))) return;
    yield* delay(LIVESTREAM_CONTROLS_MS);
    // Whoever has all that lies before it read to them needs longer to get there.
    if (!(yield* call(hasListener))) yield* put(setShowLivestreamControls(false));
  }),
  watch(setLivestreamVolume, 'latest', function* ({ payload: { volume } }) {
    // Where the platform offers no volume control, the wish has no effect here.
    if (systemVolume) yield* call(systemVolume.set, volume);
  }),
  // With the stream, an iPhone's player takes the sound over for itself, and the microphone from whoever talks.
  watch(livestreamTurned, 'latest', function* () {
    // Set any earlier, the mode could be overruled by the player. `syncAudioMode` then checks for
    // itself that a room is still open.
    yield* delay(PLAYER_SETTLES_MS);
    yield* syncAudioMode();
  }),
  watch(syncLivestream, 'latest', function* () {
    // This worker only tells the user; it doesn't reload the stream.
    yield* put(localInfolog('Livestream refreshing'));
  }),
];
