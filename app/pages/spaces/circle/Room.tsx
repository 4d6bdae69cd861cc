/*
 * Keeps the video call of the user's circle in step with the app and draws its tiles.
 * useWantedCall gathers store, focus and foreground into one wanted state; useCall tells it to the
 * call made by startCall, whose steps perform carries out on the VideoRoom. What happens in the
 * room comes back through onEvent into the same tell, and Room draws from the call that results.
 * The VideoRoom exists only once VideoConnection has mounted, so the call is made anew at that
 * moment. Separately, a long stay in the background hides the room and disconnects.
 */
import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { disconnect } from '../../../api/socket/actions';
import { showAlert } from '../../../foundation/alert';
import { pp, rlog } from '../../../foundation/log';
import { explainBrowser } from '../../../foundation/permissions';
import { useAppStateStatus } from '../../../hooks/appState';
import { useIsInSight } from '../../../hooks/renders';
import { useDebouncedVal } from '../../../hooks/timing';
import { useTSelector } from '../../../hooks/useTSelector';
import { runInBackground } from '../../../platform/backgroundTask';
import { push } from '../../../platform/push';
import {
  microphoneNeedsReconnect,
  VideoConnection,
  type RemoteTrack,
  type VideoRoom,
  type VideoRoomEvent,
} from '../../../platform/videoRoom';
import { getActiveCircle, getAudioMode } from '../../../state/selectors/spaces';
import { changeRoomPosition } from '../../../state/slices/spaces';
import { startCall, type Step } from './circleCall';
import { arrangeTiles } from './tileSlots';
import { EmptyTile, LocalVideo, ParticipantVideo, StoppedVideo } from './VideoTile';

/** Some phones never say that they have disconnected. */
const CLOSED_AFTER_MS = 5000;
const AWAY_MS = 90_000;
/** The call of whoever leaves a circle may end before the server says that they have left. */
const STOPPED_FOR_MS = 1500;

/** The circle whose people are shown. Without their tiles nobody is connected: to be seen means to see. */
function useWantedCall(isInForeground: boolean) {
  const circle = useTSelector(getActiveCircle);
  const isShown = useTSelector(({ spaces }) => spaces.roomPosition === 'movable');
  const isCertain = useTSelector(({ spaces }) => spaces.isCertain);
  const isMicrophoneOn = useTSelector(state => getAudioMode(state) === 'mingle');
  const isSheetOpen = useTSelector(({ spaceNav }) => spaceNav.mainSheetVisible);
  // Nobody who reads a chat over the room would know that they are still seen.
  const isCameraOn = useIsInSight() && !isSheetOpen;
  const { room_unique_name: room, access_token: token } = circle ?? {};
  // The object stays the same until one of its fields changes, and useCall passes it on just then.
  // A circle that lacks its room name or token counts as no circle.
  return useMemo(
    () => ({
      circle: isShown && room && token ? { room, token } : null,
      isCertain,
      isInForeground,
      isCameraOn,
      isMicrophoneOn,
    }),
    [isShown, room, token, isCertain, isInForeground, isCameraOn, isMicrophoneOn],
  );
}

/**
 * Step types other than connect and disconnect are themselves names of VideoRoom methods that take
 * a boolean, so a new type of step needs a method of that name.
 */
function perform(video: VideoRoom, step: Step) {
  if (step.type === 'connect') video.connect(step);
  else if (step.type === 'disconnect') video.disconnect();
  else video[step.type](step.isOn);
}

/** People who don't see one another find out why. */
function logEvent(event: VideoRoomEvent) {
  if (event.type === 'disconnected') rlog.info(`Disconnected: ${pp(event)}`);
  if (event.type === 'deviceFailed') rlog.warn(`No ${event.device}`);
  if (event.type === 'failed') rlog.warn(`Error connecting: ${pp(event)}`);
  // Events without a track end here, so the table of verbs below needs entries for the track
  // events alone.
  if (!('track' in event)) return;
  const { participantSid: sid, identity, trackSid, isEnabled: enabled } = event.track;
  const changed = enabled ? 'enabled' : 'disabled';
  const verb = { trackAdded: 'added', trackRemoved: 'removed', trackChanged: changed }[event.type];
  rlog.info(`Participant ${pp({ sid, identity })} ${verb} video track ${pp({ trackSid, enabled })}`);
}

/**
 * Browsers give out camera and microphone only in a secure context. The comparison is with false
 * itself, because outside a browser the property may be undefined, and then the ordinary alert is
 * right.
 */
const sayFailed = (device: string) =>
  globalThis.isSecureContext === false
    ? explainBrowser(`the ${device}`)
    : showAlert(
        `Your ${device} can’t be used`,
        'Another app may be using it. Close that app, then leave the circle and join it again.',
      );

function useCall(video: VideoRoom | null, isInForeground: boolean) {
  const wanted = useWantedCall(isInForeground);
  // While video is null the steps go nowhere. When it arrives, this makes a new call with a new
  // tell, and the effect below therefore tells it the wanted state again.
  const { tell, watch, get } = useMemo(
    () => startCall(step => video && perform(video, step), microphoneNeedsReconnect),
    [video],
  );
  useEffect(() => void tell({ type: 'wanted', wanted }), [wanted, tell]);
  useEffect(
    () =>
      push.onReturn(hasSlept => {
        // On a laptop one has only looked at another tab, and the talk would break off each time.
        if (hasSlept && matchMedia('(pointer: coarse)').matches) tell({ type: 'retry' });
      }),
    [tell],
  );
  // React compares what get returns by identity, so it has to return the same object until
  // something has changed.
  const call = useSyncExternalStore(watch, get);
  const isClosing = call.link === 'closing';
  // Reports the disconnection itself if none has come after 5 seconds of closing. Depending on the
  // boolean rather than on the whole call keeps other changes from starting the time again;
  // leaving the closing state clears the timer.
  useEffect(() => {
    if (!isClosing) return undefined;
    const timer = setTimeout(() => tell({ type: 'disconnected' }), CLOSED_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isClosing, tell]);
  return { call, tell };
}

/** Whoever stays away for long leaves the room to the others. */
function useLeaveWhenAway(isInForeground: boolean) {
  const dispatch = useDispatch();
  // What runInBackground returns serves as the cleanup, which React runs when the user comes back
  // or the room unmounts. Hiding the room already makes useWantedCall want no circle.
  useEffect(() => {
    if (isInForeground) return undefined;
    return runInBackground(AWAY_MS, () => {
      rlog.info("It's been 90, disconnect");
      dispatch(changeRoomPosition('hidden'));
      dispatch(disconnect());
    });
  }, [isInForeground, dispatch]);
}

function RoomMovableTiles({ tracks }: { tracks: readonly RemoteTrack[] }) {
  const [seen, setSeen] = useState({ tracks, slots: arrangeTiles([], sidsOf(tracks)) });
  // Setting state while rendering makes React render again before it shows anything, so no
  // outdated places appear. With slots a, b, c and tracks a, c, d, the place of b is freed and d
  // takes it: a, d, c.
  if (seen.tracks !== tracks) setSeen({ tracks, slots: arrangeTiles(seen.slots, sidsOf(tracks)) });
  return seen.slots.map((sid, index) => {
    const track = tracks.find(({ trackSid }) => trackSid === sid);
    return track ? <ParticipantVideo key={sid} track={track} /> : <EmptyTile key={index} />;
  });
}

const sidsOf = (tracks: readonly RemoteTrack[]) => tracks.map(({ trackSid }) => trackSid);

/** The people of one's circle, seen and heard. */
export function Room({ style }: { style?: StyleProp<ViewStyle> }) {
  // State instead of a ref, since the arrival of the VideoRoom has to cause a render for useCall
  // to use it.
  const [video, setVideo] = useState<VideoRoom | null>(null);
  // The state 'inactive', as under a system dialog on iOS, still counts as foreground.
  const isInForeground = useAppStateStatus() !== 'background';
  const { call, tell } = useCall(video, isInForeground);
  useLeaveWhenAway(isInForeground);
  const isShown = call.link !== 'off' && call.link !== 'closing';
  const isStopped = call.link === 'off' && !!call.spentToken;
  // This value lags behind isStopped by up to 1.5 seconds. Requiring both below delays the notice
  // when a call stops, yet removes it at once when the call starts again.
  const wasStopped = useDebouncedVal(isStopped, STOPPED_FOR_MS, { maxWait: STOPPED_FOR_MS });
  const onEvent = useCallback(
    (event: VideoRoomEvent) => {
      logEvent(event);
      if (event.type === 'deviceFailed') sayFailed(event.device);
      tell(event);
    },
    [tell],
  );
  return (
    <View style={[styles.room, style]} pointerEvents="box-none">
      <VideoConnection ref={setVideo} onEvent={onEvent} />
      {isStopped && wasStopped && <StoppedVideo onRetry={() => tell({ type: 'retry' })} />}
      {isShown && (
        <>
          <LocalVideo isConnected={call.link === 'open'} onFlipButtonPress={() => video?.flipCamera()} />
          <RoomMovableTiles tracks={call.tracks} />
        </>
      )}
    </View>
  );
}

/**
 * Rows fill from the bottom upwards, so the user's own tile, being first, stands at the lower
 * left.
 */
const styles = StyleSheet.create({
  room: {
    position: 'absolute',
    top: 0,
    left: 3,
    right: 3,
    // Phones turn paddings upside down together with the rows, which then covered one's own face.
    marginTop: 92,
    marginBottom: 20,
    flexDirection: 'row',
    flexWrap: 'wrap-reverse',
    alignContent: 'flex-start',
  },
});
