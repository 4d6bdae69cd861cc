import { memo, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { palette, withAlpha } from '../foundation/theme';
import { Video } from '../platform/video';
import { OkoIconButton } from './Buttons/OkoIconButton';
import { PressableButton } from './Buttons/PressableButton';
import { Icon } from './Icon';
import { OkoActivityIndicator } from './OkoActivityIndicator';

const STEP = { duration: 250, easing: Easing.linear };

interface PlayerProps {
  uri: string;
  muted: boolean;
  setMuted: (muted: boolean) => void;
  showLoadingIndicator: boolean;
  onLoad?: () => void;
}

function Player({ uri, muted, setMuted, showLoadingIndicator, onLoad }: PlayerProps) {
  const [phase, setPhase] = useState<'loading' | 'playing' | 'stopped'>('loading');
  /** Each begins at the start. */
  const [round, setRound] = useState(0);
  const progress = useSharedValue(0);
  const progressStyle = useAnimatedStyle(() => ({ transform: [{ scaleX: progress.get() }] }));

  const replay = () => {
    progress.set(0);
    setPhase('loading');
    setRound(round + 1);
  };
  return (
    <>
      <Video
        key={round}
        uri={uri}
        muted={muted}
        paused={phase === 'stopped'}
        onReady={() => {
          setPhase('playing');
          onLoad?.();
        }}
        onProgress={(seconds, duration) => progress.set(withTiming(duration ? seconds / duration : 0, STEP))}
        onEnd={() => setPhase('stopped')}
        onError={() => setPhase('stopped')}
        style={styles.video}
      />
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
      {phase === 'stopped' && (
        <PressableButton aria-label="Play" onPress={replay} style={styles.veil}>
          <Icon name="play" size={56} />
        </PressableButton>
      )}
      {phase === 'loading' && showLoadingIndicator && <OkoActivityIndicator style={styles.loading} />}
      <Animated.View style={[styles.progress, progressStyle]} pointerEvents="none" />
    </>
  );
}

interface Props {
  uri: string;
  /** Its owner's permission to play. Without it there is no player at all, so that a feed never holds many. */
  isViewable?: boolean;
  initialMuted?: boolean;
  showLoadingIndicator?: boolean;
  onLoad?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A video that plays by itself, once. */
export const VideoPlayerView = memo(function VideoPlayerView({
  isViewable = true,
  initialMuted = true,
  showLoadingIndicator = false,
  style,
  ...rest
}: Props) {
  const [muted, setMuted] = useState(initialMuted);
  return (
    <View style={[styles.box, style]}>
      {isViewable ? (
        <Player
          {...rest}
          key={rest.uri}
          muted={muted}
          setMuted={setMuted}
          showLoadingIndicator={showLoadingIndicator}
        />
      ) : (
        <View style={styles.veil}>
          <Icon name="play" size={56} />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  // Browsers don't stretch a video between edges.
  video: { position: 'absolute', width: '100%', height: '100%' },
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
