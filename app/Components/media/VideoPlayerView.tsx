/*
 * Plays a video by itself and lays a play button, a sound button and a thin progress bar over it.
 * The outer view holds the muted state and decides whether there is a player at all. The inner one
 * holds the phase, which the callbacks of Video move between loading, playing, ended and failed,
 * and which decides what is drawn on top. A callback shared by the whole module mutes the player
 * whose sound was last turned on when another one's is.
 */
import { useIsFocused } from '@react-navigation/native';
import { memo, useState } from 'react';
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { palette, withAlpha } from '../../foundation/theme';
import { Video } from '../../platform/video';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { PressableButton } from '../Buttons/PressableButton';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { Icon } from './Icon';

/** As long as the player takes until its next report. */
const STEP = { duration: 150, easing: Easing.linear };

const PlayIcon = () => <Icon name="play" size={56} />;

/** Lies over a video that stands still. */
export const PlayButton = ({ onPress }: { onPress: () => void }) => (
  <PressableButton aria-label="Play" onPress={onPress} style={styles.veil}>
    <PlayIcon />
  </PressableButton>
);

interface PlayerProps {
  uri: string;
  muted: boolean;
  setMuted: (muted: boolean) => void;
  showLoadingIndicator: boolean;
  onLoad?: () => void;
}

function Player({ uri, muted, setMuted, showLoadingIndicator, onLoad }: PlayerProps) {
  const [phase, setPhase] = useState<'loading' | 'playing' | 'ended' | 'failed'>('loading');
  // Serves as the key of Video, so raising it mounts a new one, and only attempt 0 asks for a kept
  // file. On iOS the first failure goes from 0 to 1 without a word; a second one shows the play
  // button, and pressing that makes it 2. Elsewhere the first failure already shows the button.
  const [attempt, setAttempt] = useState(0);
  // Kept apart from the phase: a page on top pauses the film but brings up no play button, and
  // uncovering it needs no press.
  const isCovered = !useIsFocused();
  const progress = useSharedValue(0);
  // The bar has the full width and is scaled from its left end: 3 of 12 seconds give 0.25, a
  // quarter of the width.
  const progressStyle = useAnimatedStyle(() => ({ transform: [{ scaleX: progress.get() }] }));

  const playAgain = () => {
    progress.set(0);
    // After the end the same Video is only unpaused. After a failure the phase goes back to
    // loading, because the next line mounts a new one.
    setPhase(phase === 'ended' ? 'playing' : 'loading');
    if (phase === 'failed') setAttempt(attempt + 1);
  };
  // What an iPhone keeps has to answer within five seconds. Its player alone is patient with a bad line.
  const fail = () => (Platform.OS === 'ios' && attempt === 0 ? setAttempt(1) : setPhase('failed'));
  return (
    <>
      <Video
        key={attempt}
        uri={uri}
        isKept={attempt === 0}
        muted={muted}
        paused={phase === 'ended' || isCovered}
        onReady={() => {
          setPhase('playing');
          // Called at each report of readiness, so an owner may hear it again after another
          // attempt.
          onLoad?.();
        }}
        onProgress={(seconds, duration) => progress.set(withTiming(duration ? seconds / duration : 0, STEP))}
        onEnd={() => setPhase('ended')}
        onStop={() => setPhase('ended')}
        // The keys that stopped it also make it go on.
        onPlayingChange={isPlaying => isPlaying && phase === 'ended' && setPhase('playing')}
        onError={fail}
        style={StyleSheet.absoluteFill}
      />
      {phase === 'loading' && (
        <View style={styles.veil} pointerEvents="none">
          <PlayIcon />
          {showLoadingIndicator && <OkoActivityIndicator style={styles.loading} />}
        </View>
      )}
      {phase === 'playing' && (
        <OkoIconButton
          icon={muted ? 'volume-off' : 'volume-high'}
          label={muted ? 'Sound on' : 'Sound off'}
          size={20}
          iconColor={muted ? palette.textMedium : palette.text}
          containerColor={palette.backdrop}
          onPress={() => setMuted(!muted)}
          style={styles.volume}
        />
      )}
      {(phase === 'ended' || phase === 'failed') && <PlayButton onPress={playAgain} />}
      <Animated.View style={[styles.progress, progressStyle]} pointerEvents="none" />
    </>
  );
}

interface Props {
  uri: string;
  /** Its owner's permission to play. Without it there is no player at all, so that a feed never holds many. */
  isViewable?: boolean;
  /**
   * Counts for the first render only; afterwards the state decides.
   */
  initialMuted?: boolean;
  showLoadingIndicator?: boolean;
  onLoad?: () => void;
  style?: StyleProp<ViewStyle>;
}

let muteLastHeard = () => {};

/** A video that plays by itself, once. It takes only the touches of its buttons. */
export const VideoPlayerView = memo(function VideoPlayerView({
  isViewable = true,
  initialMuted = true,
  showLoadingIndicator = false,
  style,
  ...rest
}: Props) {
  // Lives out here because Player is thrown away when the video leaves sight or its uri changes;
  // the choice of sound outlasts both.
  const [muted, setMuted] = useState(initialMuted);
  const changeMuted = (isMuted: boolean) => {
    // Two that lie in sight would be heard at once.
    if (!isMuted) {
      muteLastHeard();
      muteLastHeard = () => setMuted(true);
    }
    // Has to come after the call above: if this player was itself the last one heard, that call
    // has just asked for true, and the later of two updates in one press wins.
    setMuted(isMuted);
  };
  return (
    <View style={[styles.box, style]} pointerEvents="box-none">
      {isViewable ? (
        <Player
          {...rest}
          key={rest.uri}
          muted={muted}
          setMuted={changeMuted}
          showLoadingIndicator={showLoadingIndicator}
        />
      ) : (
        <View style={styles.veil} pointerEvents="none">
          <PlayIcon />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  volume: { position: 'absolute', right: 2, bottom: 6 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: withAlpha('black', 0.3),
  },
  loading: { position: 'absolute', left: 8, bottom: 8 },
  progress: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 2,
    backgroundColor: palette.primary,
    transformOrigin: 'left',
  },
});
