/*
 * Shows the panel with a room's volume, a restart, the audio mode and the button that pops the
 * stream out. Whether it is in view is the store's showLivestreamControls, which the player sets
 * too; a shared value turns that into the slide. The slider reports to the store through a
 * throttle, and each report also asks for the controls to stay. In the other direction, the
 * device's volume moves the thumb through the slider's handle, which reports nothing, so no loop
 * arises.
 */
import { useEffect, useRef, type RefObject } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { Directions, Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import { sendEventWithName } from '../../../foundation/analytics';
import { triggerHaptic } from '../../../foundation/haptics';
import { logError } from '../../../foundation/log';
import { springs, springTo } from '../../../foundation/motion';
import { palette } from '../../../foundation/theme';
import { throttle } from '../../../foundation/timing';
import { useThrottle } from '../../../hooks/timing';
import { useInert } from '../../../hooks/useInert';
import { useTSelector } from '../../../hooks/useTSelector';
import { systemVolume } from '../../../platform/systemVolume';
import { getAudioMode, getHasVideoZone } from '../../../state/selectors/spaces';
import {
  setAudioMode,
  setLivestreamPoppedOut,
  setLivestreamVolume,
  setShowLivestreamControls,
  syncLivestream,
} from '../../../state/slices/spaces';
import { VerticalSlider, type SliderHandle } from './VerticalSlider';

const WIDTH = 100;
const HEIGHT = 290;
const EDGE = 8;
const ABOVE_CONTROLS = 216;
/** Of the controls, when they take two lines on a small phone. */
const CONTROLS_HEIGHT = 88;
const VOLUME_EVERY_MS = 200;
const STAY_EVERY_MS = 1500;
const MODE_EVERY_MS = 1000;
/**
 * The leading call makes the first change felt at once; the trailing one brings the last value,
 * which would otherwise be lost if it fell within the interval.
 */
const BOTH_ENDS = { leading: true, trailing: true };

/** Where the app shares the device's volume, the thumb shows what the device's own buttons do. */
function useFollowSystemVolume(slider: RefObject<SliderHandle | null>) {
  useEffect(() => {
    // Where the volume can't be shared there is nothing to follow, and the slider stands for the
    // player's own volume.
    if (!systemVolume) return undefined;
    const show = (volume: number) => slider.current?.setValue(volume);
    // Sets the thumb at the start, as listening alone would leave it at the top until the first
    // change. A failed reading is logged and leaves the thumb where it is.
    systemVolume.get().then(show).catch(logError);
    // What listen returns becomes the effect's cleanup.
    return systemVolume.listen(throttle(show, VOLUME_EVERY_MS, BOTH_ENDS));
  }, [slider]);
}

/** Music or talk: what the user hears, and whether the people of their circle hear them. */
function AudioModeButton() {
  const dispatch = useDispatch();
  const isDancing = useTSelector(getAudioMode) === 'dance';
  // Throttled, so hasty presses don't switch the mode, and send an event, more than about once a
  // second.
  const toggle = useThrottle(() => {
    const newMode = isDancing ? 'mingle' : 'dance';
    dispatch(setAudioMode(newMode));
    sendEventWithName('spacesToggleAudioModePress', { newMode });
  }, MODE_EVERY_MS);
  return (
    <OkoIconButton
      animated
      icon={isDancing ? 'microphone-off' : 'microphone'}
      label={isDancing ? 'Turn microphone on' : 'Turn microphone off'}
      iconColor={isDancing ? palette.primary : palette.text}
      onPress={toggle}
    />
  );
}

/** Takes the stream out of its place on the floor, or puts it back. */
export function PopOutButton({ restingColor }: { restingColor: string }) {
  const dispatch = useDispatch();
  const hasVideoZone = useTSelector(getHasVideoZone);
  const isPoppedOut = useTSelector(({ spaces }) => spaces.livestreamPoppedOut);
  // Without a zone on the floor there is no place to take the stream from or put it back to.
  if (!hasVideoZone) return null;
  const toggle = () => {
    triggerHaptic();
    // LivestreamTile reads this flag and treats a popped-out stream as one without a zone.
    dispatch(setLivestreamPoppedOut(!isPoppedOut));
  };
  return (
    <OkoIconButton
      icon="television-classic"
      label={isPoppedOut ? 'Put the stream back' : 'Take the stream along'}
      iconColor={isPoppedOut ? palette.accent : restingColor}
      onPress={toggle}
    />
  );
}

/** The sound of a room. It comes in from the left, and leaves by itself. */
export function VolumeWidget({ style }: { style?: StyleProp<ViewStyle> }) {
  const dispatch = useDispatch();
  const { height } = useWindowDimensions();
  const isShown = useTSelector(({ spaces }) => spaces.showLivestreamControls);
  const slider = useRef<SliderHandle>(null);
  // 0 is in place and 1 is out of view. It starts at the end that fits the store, so the first
  // drawing does not slide.
  const away = useSharedValue(isShown ? 0 : 1);
  useEffect(() => away.set(springTo(isShown ? 0 : 1, springs.settle)), [isShown, away]);
  // Fully away it is shifted by -(100 + 8) = -108; as it starts at 8 and is 100 wide, its right
  // edge then lies at 0, just off the screen.
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: -(WIDTH + EDGE) * away.get() }] }));
  useFollowSystemVolume(slider);

  // Repeats what is already true, to tell the store that the panel is in use. The throttle keeps a
  // long drag from sending that with every volume.
  const stay = useThrottle(() => dispatch(setShowLivestreamControls(true)), STAY_EVERY_MS);
  // A drag reports far more often than the store needs. At most one volume per 200 ms goes
  // through, and the trailing call makes sure the place where the finger stopped is stored.
  const follow = useThrottle(
    (volume: number) => {
      dispatch(setLivestreamVolume(volume));
      stay();
    },
    VOLUME_EVERY_MS,
    BOTH_ENDS,
  );
  // The handle moves the thumb without telling, so the store has to be told separately. A single
  // press needs no throttle.
  const jumpTo = (volume: number) => () => {
    slider.current?.setValue(volume);
    dispatch(setLivestreamVolume(volume));
  };
  // Goes through the store, whereas the player's own Restart button raises a count inside the
  // player.
  const restart = () => {
    triggerHaptic();
    dispatch(syncLivestream());
  };
  // Can live beside the slider because that one's drag starts with a vertical move. runOnJS lets
  // the handler dispatch directly.
  const fling = Gesture.Fling()
    .direction(Directions.LEFT)
    .runOnJS(true)
    .onStart(() => dispatch(setShowLivestreamControls(false)));
  // The bottom margin is 216 where the window allows it: a height of 568 leaves 568 - 88 - 290 - 8
  // = 182, so the panel sits lower there and keeps 8 free at the top. Out of view the panel stays
  // mounted, hence it is made inert and takes no touches.
  return (
    <GestureDetector gesture={fling}>
      <Animated.View
        style={[
          styles.panel,
          { marginBottom: Math.min(ABOVE_CONTROLS, height - CONTROLS_HEIGHT - HEIGHT - EDGE) },
          sliding,
          style,
        ]}
        {...useInert(!isShown)}
        onFocus={stay}
        pointerEvents={isShown ? 'auto' : 'none'}
      >
        <View style={styles.column}>
          <OkoIconButton icon="volume-high" label="Loudest" size={20} onPress={jumpTo(1)} />
          <VerticalSlider ref={slider} label="Volume" onValueChange={follow} style={styles.slider} />
          <OkoIconButton icon="volume-low" label="Silent" size={20} onPress={jumpTo(0)} />
        </View>
        <View style={styles.divider} />
        <View style={[styles.column, styles.actions]}>
          <OkoIconButton icon="sync" label="Restart the stream" onPress={restart} />
          <AudioModeButton />
          <PopOutButton restingColor={palette.text} />
        </View>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: EDGE,
    width: WIDTH,
    height: HEIGHT,
    flexDirection: 'row',
    borderRadius: 8,
    backgroundColor: palette.surfaceAlt,
  },
  column: { flex: 1, alignItems: 'center' },
  slider: { flex: 1 },
  divider: { width: StyleSheet.hairlineWidth, marginVertical: 8, backgroundColor: palette.divider },
  actions: { justifyContent: 'space-evenly' },
});
