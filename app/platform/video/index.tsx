import { useEvent, useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { AppState, Platform, StyleSheet, View } from 'react-native';

import { nativeModules } from '../nativeModules';
import { onFirstTouch, wasTouched } from './firstTouch';
import { mustBeUnpacked, unpackInto } from './livePlaylist';
import type { VideoProps } from './types';

export * from './types';

const PROGRESS_SECONDS = 0.15;
/** By then it is known whether the user has left the app, or waits for more of the video. */
const STOPPED_MS = 500;

const UNPLAYABLE = 'The video can’t be played.';

// A browser's video that leaves before it has begun, or can't, also rejects a promise that the player has dropped.
globalThis.addEventListener?.('unhandledrejection', event => {
  const { reason } = event as PromiseRejectionEvent;
  if (reason instanceof DOMException && /play\(\)|supported source/.test(reason.message))
    event.preventDefault();
});

/** With a sound that the browser refuses, there would be no picture either. */
function useMayBeHeard(): boolean {
  const [mayBeHeard, setMayBeHeard] = useState(wasTouched);
  useEffect(() => (mayBeHeard ? undefined : onFirstTouch(() => setMayBeHeard(true))), [mayBeHeard]);
  return mayBeHeard;
}

function watchApp(onChange: () => void) {
  const subscription = AppState.addEventListener('change', onChange);
  return () => subscription.remove();
}

/** Behind another page of the browser, where a video would be heard. */
const useIsCovered = () =>
  useSyncExternalStore(watchApp, () => Platform.OS === 'web' && AppState.currentState !== 'active');

/** Plays files and live playlists. */
export function Video({
  uri,
  paused: isPaused = false,
  muted = false,
  isKept = false,
  loop = false,
  volume = 1,
  controls = false,
  fit = 'cover',
  isInRoom = false,
  style,
  onReady,
  onPlayingChange,
  onProgress,
  onEnd,
  onStop,
  onError,
}: VideoProps) {
  const isCovered = useIsCovered();
  const paused = isPaused || (isCovered && !isInRoom);
  const isUnpacked = mustBeUnpacked(uri);
  const source = isUnpacked ? null : { uri, useCaching: isKept && uri.startsWith('http') };
  const player = useVideoPlayer(source, created => {
    created.timeUpdateEventInterval = onProgress ? PROGRESS_SECONDS : 0;
    // A video that never ends would keep the phone awake until its battery is empty.
    if (loop) created.keepScreenOnWhilePlaying = false;
  });
  const view = useRef<VideoView>(null);
  const giveUp = useEffectEvent(() => onError?.(UNPLAYABLE));
  useEffect(
    () => (isUnpacked ? unpackInto(view.current?.nativeRef.current, uri, () => giveUp()) : undefined),
    [isUnpacked, uri],
  );
  // A phone's player ends with its view. A browser's would go on loading, and telling how far it is.
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    return () => {
      player.timeUpdateEventInterval = 0;
      player.replace(null);
    };
  }, [player]);
  const mayBeHeard = useMayBeHeard();
  const { status } = useEvent(player, 'statusChange', { status: player.status });

  const isMuted = muted || !mayBeHeard;
  // On iPhones each of these takes the sound over anew, even when it stays as it was.
  useEffect(() => {
    player.muted = isMuted;
  }, [player, isMuted]);
  useEffect(() => {
    // Music that Android ends for a video never goes on. It can also play quietly meanwhile.
    const alone = Platform.OS === 'android' ? 'duckOthers' : 'auto';
    player.audioMixingMode = isInRoom ? 'mixWithOthers' : alone;
    player.staysActiveInBackground = isInRoom;
  }, [player, isInRoom]);
  useEffect(() => {
    player.loop = loop;
    player.volume = volume;
  }, [player, loop, volume]);

  useEffect(
    () => (paused || isInRoom ? undefined : nativeModules.audio.playVideo(!isMuted)),
    [paused, isInRoom, isMuted],
  );

  const tellStopped = useEffectEvent(() => onStop?.());
  // Browsers lose a play() that is called before the view exists.
  useEffect(() => {
    if (paused) player.pause();
    else {
      if (player.duration > 0 && player.currentTime >= player.duration) player.currentTime = 0;
      player.play();
    }
    if (paused || Platform.OS !== 'web') return undefined;
    // Safari refuses a sound that no touch has asked for, and an iPhone that saves power any video.
    const timer = setTimeout(() => player.playing || tellStopped(), STOPPED_MS);
    return () => clearTimeout(timer);
  }, [player, paused, status]);
  // A call stops it, too, as do headphones that are taken off and the keys of a laptop.
  const stopTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const awaitStop = () => {
    clearTimeout(stopTimer.current);
    stopTimer.current = setTimeout(() => {
      const isStopped = player.status === 'readyToPlay' && !player.playing;
      if (isStopped && AppState.currentState === 'active') onStop?.();
    }, STOPPED_MS);
  };
  const onReturn = useEffectEvent(() => {
    if (player.playing) return;
    // A phone stops it while its user is elsewhere, be it in a question of the system, and never goes on by itself.
    if (Platform.OS !== 'web') player.play();
    else awaitStop();
  });
  useEffect(() => {
    if (paused) return undefined;
    const subscription = AppState.addEventListener('change', state => {
      clearTimeout(stopTimer.current);
      if (state === 'active') onReturn();
    });
    return () => {
      clearTimeout(stopTimer.current);
      subscription.remove();
    };
  }, [player, paused]);
  const onPlaying = (isPlaying: boolean) => {
    if (isPlaying || paused) clearTimeout(stopTimer.current);
    else awaitStop();
  };

  useEventListener(player, 'timeUpdate', ({ currentTime }) => onProgress?.(currentTime, player.duration));
  useEventListener(player, 'playingChange', ({ isPlaying }) => {
    onPlaying(isPlaying);
    onPlayingChange?.(isPlaying);
  });
  useEventListener(player, 'playToEnd', () => onEnd?.());
  const readyPlayer = useRef<typeof player>(undefined);
  useEventListener(player, 'statusChange', event => {
    if (event.status === 'error') onError?.(event.error?.message ?? UNPLAYABLE);
    // A browser's view listens too late to tell of each first frame; Safari's of none.
    if (Platform.OS !== 'web' || event.status !== 'readyToPlay' || readyPlayer.current === player) return;
    readyPlayer.current = player;
    onReady?.();
  });

  return (
    // On Android a video takes all touches, whatever it is told itself.
    <View style={style} pointerEvents={controls ? 'auto' : 'none'}>
      <VideoView
        ref={view}
        player={player}
        // Browsers don't stretch a video between edges.
        style={styles.video}
        contentFit={fit}
        // Android lays a surface over all that came before it: a stream that begins anew would cover people's faces.
        surfaceType={isInRoom ? 'textureView' : 'surfaceView'}
        nativeControls={controls}
        // Otherwise an iPhone's browser plays nothing by itself, and all else over the whole screen.
        playsInline
        onFirstFrameRender={Platform.OS === 'web' ? undefined : onReady}
      />
    </View>
  );
}

const styles = StyleSheet.create({ video: { position: 'absolute', width: '100%', height: '100%' } });
