/*
 * Draws a person's pulse as a pressable bar and decides what a press does. The pulse comes in as a
 * prop, while the person, the user's own answer and the time left are looked up by hooks. Whether
 * the pulse is still live sets the background and text colour, allows the glow, and decides if
 * another person's pulse can be answered. The glow is made of two shadows of fixed size whose
 * opacities alternate, and it is mounted just while the bar is in sight.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { triggerHaptic } from '../../foundation/haptics';
import { log } from '../../foundation/log';
import { moving } from '../../foundation/motion';
import { palette, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectOwnPulseResponse, useSelectPeep } from '../../hooks/lookups';
import { useIsInSight } from '../../hooks/renders';
import { useIsAhead } from '../../hooks/timing';
import { navigate } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';
import type { Pk, Pulse } from '../../state/records';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';

interface Props {
  /** Without one only the icon shows, which is how one's own bar asks for a first pulse. */
  pulse?: Pulse | null;
  peepId: Pk;
  /** A live pulse breathes. */
  pulsate?: boolean;
  numberOfLines?: number;
  /**
   * The label inside the bar is a plain View and not a button of its own: a press on it is a press
   * on the bar. It needs a pulse to show.
   */
  showActionButton?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A phone would draw every frame of it also while its page lies under others. */
const Glow = () =>
  useIsInSight() && (
    <>
      <Animated.View pointerEvents="none" style={[styles.glow, styles.narrow]} />
      <Animated.View pointerEvents="none" style={[styles.glow, styles.wide]} />
    </>
  );

/** What somebody says they are up to. One's own leads to its answers, another person's asks for one. */
export const PulseBar = memo(function PulseBar({
  pulse,
  peepId,
  pulsate = false,
  numberOfLines = 3,
  showActionButton = false,
  style,
}: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  const isOwn = useCurrentPeepPk() === peepId;
  const hasAnswered = !!useSelectOwnPulseResponse(pulse?.pk);
  const isLive = useIsAhead('pulse', pulse?.expiration);
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render.
  if (!peep) return null;

  const color = isLive ? palette.surface : palette.text;
  // The order of the cases matters. One's own bar opens one's own pulse even when there is none or
  // it has expired. An earlier answer is checked before liveness, so an expired pulse that was
  // answered still brings the snack. What remains, another person's missing or expired pulse, is
  // only logged.
  const open = () => {
    if (isOwn) {
      dispatch(openUrl({ url: 'zephora://own_pulse' }));
    } else if (hasAnswered) {
      triggerHaptic('impactLight');
      dispatch(enqueueGlobalSnack({ text: "You've already responded to this Pulse." }));
    } else if (pulse && isLive) {
      navigate('pulseResponseModal', { peepId, pulseId: pulse.pk });
    } else {
      log('Pulse bar pressed but not own pulse or other pulse', true);
    }
  };
  return (
    <PressableButton
      aria-label={pulse ? undefined : 'Set your pulse'}
      onPress={open}
      style={[styles.bar, isLive && styles.live, style]}
    >
      {isLive && pulsate && <Glow />}
      <Icon name="star-four-points" size={22} color={color} />
      {pulse && (
        <Text numberOfLines={numberOfLines} style={[styles.text, { color }]}>
          {pulse.text}
        </Text>
      )}
      {pulse && showActionButton && (
        <View style={styles.action}>
          <Text style={[styles.actionText, { color }]}>{isOwn ? 'View' : 'Reply'}</Text>
        </View>
      )}
    </PressableButton>
  );
});

/** One that grew would be painted anew for each frame; of two that take turns, only how much is seen of each changes. */
const breathing = (radius: number, from: number, to: number) =>
  moving({
    boxShadow: `2px 2px ${radius}px ${withAlpha(palette.pulse, 0.7)}`,
    animationName: css.keyframes({ from: { opacity: from }, to: { opacity: to } }),
    animationDuration: 1000,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
  } as const);

/**
 * The two glows run opposite ways: narrow fades from 1 to 0 while wide rises from 0 to 1. Each
 * pass lasts 1000 ms and then turns round, so a whole breath takes 2 seconds. As breathing is a
 * const called right here, it must be defined above.
 */
const styles = {
  ...StyleSheet.create({
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minHeight: 44,
      paddingVertical: 6,
      paddingHorizontal: 11,
      borderRadius: 22,
      backgroundColor: palette.pulseDark,
    },
    glow: { ...StyleSheet.absoluteFill, borderRadius: 22 },
    live: { backgroundColor: palette.pulse },
    text: { ...type.body, flex: 1, fontWeight: '500' },
    action: {
      paddingVertical: 4,
      paddingHorizontal: 12,
      borderRadius: 14,
      backgroundColor: withAlpha('white', 0.3),
    },
    actionText: { ...type.detail, fontWeight: '600' },
  }),
  narrow: breathing(0, 1, 0),
  wide: breathing(6, 0, 1),
};
