/*
 * Finds out where a room's stream plays from, plays it, and lays the controls over it. Nothing is
 * drawn until the address is known. The picture then reports upwards when it is ready, stopped or
 * lost, and the outer component decides whether to offer a Play button or begin anew. Beginning
 * anew means a changed key, which unmounts the player and mounts a fresh one; the key changes with
 * the store's livestreamSyncTriggeredMs or with a local count of restarts.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { findStream } from '../../../api/liveStreams';
import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { ShimmeringView } from '../../../Components/lists/ShimmeringView';
import { PlayButton } from '../../../Components/media/VideoPlayerView';
import { triggerHaptic } from '../../../foundation/haptics';
import { motion } from '../../../foundation/motion';
import { palette, withAlpha } from '../../../foundation/theme';
import { useEffectEvent } from '../../../hooks/useEffectEvent';
import { useTSelector } from '../../../hooks/useTSelector';
import { systemVolume } from '../../../platform/systemVolume';
import { Video } from '../../../platform/video';
import type { LivestreamData } from '../../../state/records';
import {
  livestreamTurned,
  setLivestreamThumbnail,
  setShowLivestreamControls,
} from '../../../state/slices/spaces';
import { PopOutButton } from './VolumeWidget';

/**
 * Serves both the opacity transition and the timer that removes the placeholder, so the two end
 * together.
 */
const FADE_MS = 500;
const LOOK_AGAIN_MS = 2000;

/** Where the stream plays from. What is found out too late is thrown away; what wasn't is looked for at each restart. */
function useStreamUrl(data: LivestreamData, restartedMs: number) {
  const dispatch = useDispatch();
  // The address is kept with the record it was found for, so that one found for an earlier record
  // does not pass as known.
  const [{ url, foundFor }, setStream] = useState<{ url?: string; foundFor?: LivestreamData }>({});
  const isKnown = useEffectEvent(() => !!url && foundFor === data);
  useEffect(() => {
    // A sync with the address already known for this record does no second lookup; after a lookup
    // that found nothing, it tries again.
    if (isKnown()) return undefined;
    let isWanted = true;
    void findStream(data).then(found => {
      // The cleanup clears isWanted when the record or the sync time changes, so a slow answer to
      // an old question can't overwrite a newer one. Finding nothing leaves the state as it was.
      if (!isWanted || !found) return;
      setStream({ url: found.url, foundFor: data });
      dispatch(setLivestreamThumbnail(found.thumbnail ?? null));
    });
    return () => {
      isWanted = false;
    };
  }, [data, restartedMs, dispatch]);
  // While a new record is being looked up this is still the former address, so the player stays on
  // screen meanwhile.
  return url;
}

interface PictureProps {
  url: string;
  onReady: () => void;
  /** A phone stops it for a call, or when headphones are taken off. */
  onStopped: (isStopped: boolean) => void;
  /**
   * Told LOOK_AGAIN_MS after an error, not at once.
   */
  onLost: () => void;
}

function Picture({ url, onReady, onStopped, onLost }: PictureProps) {
  const dispatch = useDispatch();
  const [isReady, setIsReady] = useState(false);
  // The placeholder stays behind the picture until that has faded in.
  const [isCovered, setIsCovered] = useState(false);
  useEffect(() => {
    if (!isReady) return undefined;
    const timer = setTimeout(() => setIsCovered(true), FADE_MS);
    return () => clearTimeout(timer);
  }, [isReady]);
  // Stays true for the life of this picture, so several errors in a row start one timer. A new key
  // brings a new picture with the flag down.
  const [hasFailed, setHasFailed] = useState(false);
  // Reads the newest onLost when the timer ends, without onLost having to be a dependency that
  // would start the wait over at each redraw.
  const lookAgain = useEffectEvent(onLost);
  useEffect(() => {
    if (!hasFailed) return undefined;
    const timer = setTimeout(() => lookAgain(), LOOK_AGAIN_MS);
    // A restart by hand within the wait unmounts the picture and so cancels the timer; otherwise
    // the fresh player would be replaced as well.
    return () => clearTimeout(timer);
  }, [hasFailed]);
  // Used where there is no systemVolume; elsewhere the player runs at 1.
  const volume = useTSelector(({ spaces }) => spaces.livestreamVolume);
  // A player changes an iPhone's sound long before it plays, and one that never does says nothing more.
  useEffect(() => void dispatch(livestreamTurned()), [dispatch]);
  return (
    <>
      {!isCovered && <ShimmeringView style={[StyleSheet.absoluteFill, styles.placeholder]} />}
      <Animated.View style={[StyleSheet.absoluteFill, fading, { opacity: isReady ? 1 : 0 }]}>
        <Video
          uri={url}
          isInRoom
          volume={systemVolume ? 1 : volume}
          onReady={() => {
            setIsReady(true);
            onReady();
            dispatch(setShowLivestreamControls(true));
          }}
          onPlayingChange={isPlaying => {
            // Playing again takes the Play button away, but a pause alone does not bring it: that
            // is left to onStop.
            if (isPlaying) onStopped(false);
            dispatch(livestreamTurned());
          }}
          onStop={() => onStopped(true)}
          onError={() => setHasFailed(true)}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </>
  );
}

interface Props {
  livestreamData: LivestreamData;
  style?: StyleProp<ViewStyle>;
}

/** What all people of a room watch together. */
export function LivestreamPlayer({ livestreamData, style }: Props) {
  const dispatch = useDispatch();
  // Part of the player's key and of the lookup, so a sync from elsewhere in the app restarts this
  // player too. The local count restarts the player without a lookup.
  const syncedMs = useTSelector(({ spaces }) => spaces.livestreamSyncTriggeredMs);
  const url = useStreamUrl(livestreamData, syncedMs);
  const isShowing = useTSelector(({ spaces }) => spaces.showLivestreamControls);
  const [restarts, setRestarts] = useState(0);
  // Kept out here because it must outlive the keyed picture. Once one player has been ready, each
  // later failure brings another, roughly every two seconds on a dead line; a stream that was
  // never ready is not retried by itself.
  const [hasPlayed, setHasPlayed] = useState(false);
  const [isStopped, setIsStopped] = useState(false);
  // Has to come after the hooks, whose number must not differ between renders.
  if (!url) return null;
  // Clears the stop as well, or the Play button of the old player would lie over the new one. The
  // space in the key keeps its two numbers apart: 1 and 23 would otherwise read like 12 and 3.
  const beginAnew = () => {
    setIsStopped(false);
    setRestarts(restarts + 1);
  };
  // For presses; a restart after a failure calls beginAnew directly and gives no haptic.
  const restart = () => {
    triggerHaptic();
    beginAnew();
  };
  return (
    <View style={style} role="group" aria-label="Livestream">
      <PressableOpacity
        aria-label="Buttons of the stream"
        aria-expanded={isShowing}
        onPress={() => dispatch(setShowLivestreamControls(!isShowing))}
        style={StyleSheet.absoluteFill}
      >
        {/* A new player begins where the stream is now. */}
        <Picture
          key={`${syncedMs} ${restarts}`}
          url={url}
          onReady={() => setHasPlayed(true)}
          onStopped={setIsStopped}
          // A player gives a stream up that was away for long, as on a bad line or while its viewer was elsewhere.
          onLost={() => hasPlayed && beginAnew()}
        />
      </PressableOpacity>
      {isStopped && <PlayButton onPress={restart} />}
      <Animated.View
        pointerEvents={isShowing ? 'box-none' : 'none'}
        aria-hidden={!isShowing}
        style={[StyleSheet.absoluteFill, styles.controls, { opacity: isShowing ? 1 : 0 }]}
      >
        <OkoIconButton icon="sync" label="Restart" iconColor="white" onPress={restart} />
        <PopOutButton restingColor={palette.onBackground} />
      </Animated.View>
    </View>
  );
}

const fading = { transitionProperty: 'opacity', transitionDuration: FADE_MS } as const;

const styles = StyleSheet.create({
  placeholder: { backgroundColor: withAlpha('white', 0.2) },
  controls: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    backgroundColor: withAlpha('black', 0.3),
    transitionProperty: 'opacity',
    transitionDuration: motion.openMs,
  } as object,
});
