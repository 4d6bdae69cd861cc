/*
 * Covers the screen with a half-transparent layer that shows a logo in four moving pieces and,
 * when there is one, a line of text. The modal owns two shared values, one for the flight and one
 * for the spin, and an effect starts both as endless loops. Each piece reads them in its own
 * animated style, so the movement needs no new render. The pieces differ only in starting corner,
 * image and tint, all picked by the same index.
 */
import { memo, useEffect } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { FONT_SYSTEM } from '../../foundation/fonts';
import { logoSources } from '../../foundation/images';
import { springTo } from '../../foundation/motion';
import { commonStyles } from '../../foundation/styles';
import { palette, ZEPHORA_COLORS } from '../../foundation/theme';

const PIECE_SIZE = 44;
const TURN_MS = 1000;
const FLY_IN_MS = 500;
const TOGETHER_MS = 3000;
/**
 * The negative velocity pushes the value below 1 first, so the pieces part a little before the
 * spring draws them together.
 */
const RECOIL = { velocity: -6, stiffness: 230, damping: 22, mass: 1 };

/** Where each piece comes from. */
const STARTS = [
  { x: -300, y: 300 },
  { x: -300, y: -300 },
  { x: 300, y: -300 },
  { x: 300, y: 300 },
];

interface PieceProps {
  index: number;
  flight: SharedValue<number>;
  spin: SharedValue<number>;
}

function LogoPiece({ index, flight, spin }: PieceProps) {
  const { x, y } = STARTS[index];
  const motion = useAnimatedStyle(() => {
    // Clamped, so a spring that overshoots 1 can't carry a piece past the middle. A flight of 0.25
    // leaves 0.75 of the way: x of -300 becomes -225.
    const away = 1 - Math.min(1, Math.max(0, flight.value));
    return {
      transform: [{ translateX: x * away }, { translateY: y * away }, { rotate: `${spin.value * 360}deg` }],
    };
  });
  return (
    <Animated.View style={[styles.piece, motion]}>
      <Image source={logoSources[index]} style={[styles.piece, { tintColor: ZEPHORA_COLORS[index] }]} />
    </Animated.View>
  );
}

/** Covers a screen that is loading: the logo's pieces fly together, spin and recoil. */
export const LoadingModal = memo(function LoadingModal({ loadingText }: { loadingText?: string }) {
  const flight = useSharedValue(0);
  const spin = useSharedValue(0);

  useEffect(() => {
    const turn = withTiming(1, { duration: TURN_MS, easing: Easing.inOut(Easing.ease) });
    // Repeats without end. A full turn looks like none, so the jump from 1 back to 0 isn't seen.
    spin.set(withRepeat(turn, -1));
    flight.set(
      withRepeat(
        withSequence(
          withTiming(0, { duration: 0 }),
          withTiming(1, { duration: FLY_IN_MS }),
          withDelay(TOGETHER_MS, springTo(1, RECOIL)),
        ),
        -1,
      ),
    );
  }, [flight, spin]);

  return (
    <View
      style={[commonStyles.centeredOverlay, styles.overlay]}
      role="progressbar"
      aria-label={loadingText || 'Loading'}
    >
      <View style={styles.logo}>
        {STARTS.map((_, index) => (
          <LogoPiece key={index} index={index} flight={flight} spin={spin} />
        ))}
      </View>
      {!!loadingText && <Text style={styles.text}>{loadingText}</Text>}
    </View>
  );
});

/**
 * The pieces lie on one another in the logo's box, so with no offset left they form one picture.
 */
const styles = StyleSheet.create({
  overlay: { backgroundColor: '#000000a0', elevation: 4 },
  logo: { width: PIECE_SIZE, height: PIECE_SIZE, marginTop: -260 },
  piece: { position: 'absolute', width: PIECE_SIZE, height: PIECE_SIZE },
  text: {
    marginTop: 40,
    marginHorizontal: 24,
    color: palette.text,
    fontFamily: FONT_SYSTEM,
    fontWeight: '600',
    textAlign: 'center',
  },
});
