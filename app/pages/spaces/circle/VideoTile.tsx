import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { Button } from '../../../Components/Buttons/Button';
import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { ShimmeringView } from '../../../Components/lists/ShimmeringView';
import { AlertText } from '../../../Components/texts/AlertText';
import { confirm } from '../../../foundation/alert';
import { sendEventWithName } from '../../../foundation/analytics';
import { triggerHaptic } from '../../../foundation/haptics';
import { logError } from '../../../foundation/log';
import { motion } from '../../../foundation/motion';
import { palette, withAlpha } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useSelectPeep } from '../../../hooks/lookups';
import { useRelation } from '../../../hooks/relations';
import { useThrottle } from '../../../hooks/timing';
import { useTSelector } from '../../../hooks/useTSelector';
import {
  LocalPicture,
  RemotePicture,
  twilioParticipantIdToPeepId,
  type RemoteTrack,
} from '../../../platform/videoRoom';
import { getActiveCircle, getIsSelfCircleHost } from '../../../state/selectors/spaces';
import { setShowRoomControls, spaceBootFromCircle, spaceCrush } from '../../../state/slices/spaces';
import { MovableWrapper } from '../MovableWrapper';

/**
 * The shortest time between two greetings from one tile; each tile has its own throttle.
 */
const HEY_EVERY_MS = 1000;

interface FrameProps {
  label: string;
  picture: ReactNode;
  /**
   * Gets the state after the tap: true when the names and buttons have just been made visible.
   */
  onPress?: (isShowing: boolean) => void;
  /** Names and buttons, which a tap on the picture shows and hides. */
  children: ReactNode;
}

function Frame({ label, picture, onPress, children }: FrameProps) {
  const dispatch = useDispatch();
  const isShowing = useTSelector(({ spaces }) => spaces.showRoomControls);
  // The new value is worked out once from the rendered state, so the store and the caller hear the
  // same one.
  const toggle = () => {
    dispatch(setShowRoomControls(!isShowing));
    onPress?.(!isShowing);
  };
  // The controls lie over the pressable picture as its sibling, not inside it. Hidden ones stay
  // mounted for the fade and take no touches; visible ones let touches between the buttons through
  // to the picture, so that a second tap can hide them.
  return (
    <MovableWrapper>
      <View style={styles.tile} aria-label={label} role="group">
        <PressableOpacity
          aria-label="Names and buttons"
          aria-expanded={isShowing}
          onPress={toggle}
          style={StyleSheet.absoluteFill}
        >
          {picture}
        </PressableOpacity>
        <Animated.View
          pointerEvents={isShowing ? 'box-none' : 'none'}
          style={[StyleSheet.absoluteFill, styles.controls, { opacity: isShowing ? 1 : 0 }]}
        >
          {children}
        </Animated.View>
      </View>
    </MovableWrapper>
  );
}

interface LocalProps {
  /**
   * While this is false a shimmering tile of the same size holds the place, so the other tiles
   * don't shift when the picture comes.
   */
  isConnected: boolean;
  onFlipButtonPress: () => void;
}

/** What the others see of the user. */
export function LocalVideo({ isConnected, onFlipButtonPress }: LocalProps) {
  const isHost = useTSelector(getIsSelfCircleHost);
  if (!isConnected) return <ShimmeringView style={[styles.tile, styles.empty, styles.space]} />;
  // The flip is asked for before the event is sent, so the event counts presses and says nothing
  // about whether the camera really changed.
  const flip = () => {
    triggerHaptic('impactMedium');
    onFlipButtonPress();
    sendEventWithName('spacesCameraFlipPress');
  };
  return (
    <Frame
      label="Your video"
      picture={<LocalPicture />}
      onPress={showing => sendEventWithName('spacesShowRoomControls', { showing })}
    >
      <View pointerEvents="none">
        <Text style={styles.name}>You</Text>
        {isHost && <Text style={styles.detail}>host</Text>}
      </View>
      <OkoIconButton
        icon="camera-party-mode"
        label="Switch camera"
        iconColor="white"
        onPress={flip}
        style={styles.flip}
      />
    </Frame>
  );
}

/** The call broke off, or goes on on another device. */
export const StoppedVideo = ({ onRetry }: { onRetry: () => void }) => (
  <View style={[styles.tile, styles.space, styles.stopped]}>
    <AlertText style={[type.detail, styles.stoppedText]}>Your video has stopped.</AlertText>
    <Button compact mode="text" text="Try again" onPress={onRetry} />
  </View>
);

/** Somebody else of the circle. */
export function ParticipantVideo({ track }: { track: RemoteTrack }) {
  const dispatch = useDispatch();
  // The call knows people by its own identity string; everything below looks them up by the id
  // derived from it.
  const peepId = twilioParticipantIdToPeepId(track.identity);
  // A search through the values is needed because peepSpaces is keyed by the pk of the entry, not
  // by peep_id. If one person has several entries, the first one found is used.
  const person = useTSelector(({ spaces }) =>
    Object.values(spaces.peepSpaces).find(({ peep_id }) => peep_id === peepId),
  );
  const { tie, matchId } = useRelation(useSelectPeep(peepId));
  const circle = useTSelector(getActiveCircle);
  const canRemove = useTSelector(getIsSelfCircleHost);
  // Haptics stand inside the throttle too, so a tap that is dropped isn't felt as if it had been
  // sent.
  const sayHey = useThrottle(() => {
    triggerHaptic('impactMedium');
    dispatch(spaceCrush(peepId));
  }, HEY_EVERY_MS);
  // A track can be there while the store has no entry for its person. A plain tile then keeps the
  // place, and since this comes after all the hooks, their order stays the same when the person
  // appears.
  if (!person) return <View style={[styles.tile, styles.space]} />;

  const name = person.peep_first_name ?? '';
  // Uses the person and circle of the render in which the button was pressed, even if the store
  // changes while the question is open. Refusing, or having no active circle, ends it without a
  // dispatch. Errors reach logError through the button's handler.
  const remove = async () => {
    const isSure = await confirm({
      title: 'Remove from Circle',
      text: `Are you sure you want to remove ${name}?`,
      confirm: 'Remove',
    });
    if (isSure && circle) dispatch(spaceBootFromCircle(person.pk, circle.pk));
  };
  // Shared by both buttons; as const keeps 'white' a literal type instead of widening it to
  // string.
  const button = { size: 24, iconColor: 'white', style: styles.button } as const;
  return (
    <Frame
      label={`Video of ${name}`}
      picture={
        <>
          <RemotePicture track={track} />
          {!track.isEnabled && <View style={[StyleSheet.absoluteFill, styles.paused]} />}
        </>
      }
    >
      <View style={styles.bottom} pointerEvents="box-none">
        <Text style={styles.name} numberOfLines={1}>
          {name}
        </Text>
        {circle?.host_ps === person.pk && <Text style={styles.detail}>host</Text>}
        {!track.isEnabled && <Text style={[styles.detail, styles.pausedText]}>Video Paused</Text>}
        {canRemove && (
          <OkoIconButton
            {...button}
            icon="account-remove"
            label={`Remove ${name}`}
            onPress={() => void remove().catch(logError)}
          />
        )}
        {/* Who came with two devices meets themselves. */}
        {tie !== 'self' && !matchId && (
          <OkoIconButton {...button} icon="hand-wave" label={`Say Hey to ${name}`} onPress={sayHey} />
        )}
      </View>
    </Frame>
  );
}

/** Somebody has left it, and the next one takes it. */
export const EmptyTile = () => (
  <View pointerEvents="none" style={[styles.tile, styles.empty, styles.space]} />
);

/**
 * The controls push their children apart: in LocalVideo the name goes to the top and the switch to
 * the bottom. ParticipantVideo has a single child, which would stay at the top, so bottom uses an
 * automatic margin to push it down. Tiles without MovableWrapper need space, or they would stand
 * closer together than the movable ones.
 */
const styles = StyleSheet.create({
  tile: { width: 120, height: 160, borderRadius: 4, overflow: 'hidden', backgroundColor: palette.surfaceAlt },
  empty: { backgroundColor: withAlpha('white', 0.2) },
  stopped: { alignItems: 'center', justifyContent: 'center', padding: 8 },
  stoppedText: { textAlign: 'center' },
  /** What the movable ones have around them. */
  space: { margin: 4 },
  controls: {
    justifyContent: 'space-between',
    padding: 6,
    transitionProperty: 'opacity',
    transitionDuration: motion.openMs,
  } as object,
  bottom: { marginTop: 'auto' },
  name: {
    fontSize: 14,
    fontWeight: '500',
    color: 'white',
    textShadowColor: 'black',
    textShadowRadius: 4,
  },
  detail: { fontSize: 12, color: 'white', textShadowColor: 'black', textShadowRadius: 4 },
  paused: { backgroundColor: withAlpha('black', 0.6) },
  pausedText: { opacity: 0.7 },
  button: { marginHorizontal: -4, marginVertical: 0 },
  flip: { margin: -4 },
});
