/*
 * Plays one burst of falling, spinning pictures. makeParticles draws all the chance up front, and
 * one shared progress from 0 to 1 then moves every Piece, which works out its own place from its
 * delay and speeds. Progress starts at 0 only on mount, so another burst needs a new mount, for
 * example through a new key.
 */
import { memo, useEffect, useMemo } from 'react';
import { StyleSheet, View, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { WINDOW_HEIGHT, WINDOW_WIDTH } from '../../foundation/styles';
import { ZEPHORA_COLORS } from '../../foundation/theme';

/** The share of the whole time after which the last particle leaves. */
const LAST_DELAY = 0.3;

interface Shape {
  /**
   * Used in turn, so it needs at least one entry: the remainder by 0 is NaN, which finds no image.
   */
  confettiImages: readonly ImageSourcePropType[];
  colors?: readonly string[];
  size?: number;
  sizeMax?: number;
  count?: number;
  /**
   * A whole run falls one to two window heights times this, so two to four heights with the
   * default 2.
   */
  yspeed?: number;
}

interface Props extends Shape {
  /** Milliseconds from the first particle's start to the end. */
  duration?: number;
  style?: StyleProp<ViewStyle>;
}

/** Speeds are per run, not per second. */
interface Particle {
  image: ImageSourcePropType;
  color: string;
  size: number;
  /**
   * A share of the run, not milliseconds: particle 32 of 64 has 0.15.
   */
  delay: number;
  x: number;
  y: number;
  speedX: number;
  speedY: number;
  /**
   * Radians in a whole run, at most three quarters of a turn either way.
   */
  spin: number;
}

export function makeParticles(shape: Shape): Particle[] {
  const {
    confettiImages,
    colors = ZEPHORA_COLORS,
    size = 18,
    sizeMax = size,
    count = 64,
    yspeed = 2,
  } = shape;
  return Array.from({ length: count }, (_, index) => ({
    image: confettiImages[index % confettiImages.length],
    color: colors[index % colors.length],
    size: size + Math.random() * (sizeMax - size),
    delay: (index / count) * LAST_DELAY,
    x: WINDOW_WIDTH * (index % 2 ? 0.25 : 0.75) - size / 2,
    y: -6 * size,
    speedX: (1 - 2 * Math.random()) * WINDOW_WIDTH,
    speedY: (1 + Math.random()) * WINDOW_HEIGHT * yspeed,
    spin: (3 * Math.random() - 1.5) * Math.PI,
  }));
}

function Piece({ particle, progress }: { particle: Particle; progress: SharedValue<number> }) {
  const { image, color, size, delay, x, y, speedX, speedY, spin } = particle;
  const moving = useAnimatedStyle(() => {
    // Stays 0 until the particle's turn, which holds it at its start above the layer. One with a
    // delay of 0.15 has covered 0.85 of its speeds when the run ends.
    const way = Math.max(0, progress.get() - delay);
    const angle = `${way * spin}rad`;
    return {
      // In a window that has grown they would lie about.
      opacity: progress.get() < 1 ? 1 : 0,
      transform: [
        { translateX: x + way * speedX },
        { translateY: y + way * speedY - size },
        { rotate: angle },
        { rotateX: angle },
        { rotateY: angle },
      ],
    };
  });
  return (
    <Animated.Image
      source={image}
      tintColor={color}
      style={[styles.piece, { width: size, height: size }, moving]}
    />
  );
}

/** One burst of small tinted pictures from two points above the screen. */
export const MagicConfetti = memo(function MagicConfetti({ duration = 1000, style, ...shape }: Props) {
  // Taken apart because shape is a new object at each render; as a dependency it would bring new
  // random particles in the middle of a burst. An array written inline by the caller would do the
  // same.
  const { confettiImages, colors, size, sizeMax, count, yspeed } = shape;
  const particles = useMemo(
    () => makeParticles({ confettiImages, colors, size, sizeMax, count, yspeed }),
    [confettiImages, colors, size, sizeMax, count, yspeed],
  );
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withTiming(1, { duration, easing: Easing.linear }));
  }, [progress, duration]);
  return (
    <View style={[styles.layer, style]} pointerEvents="none" aria-hidden>
      {particles.map((particle, index) => (
        <Piece key={index} particle={particle} progress={progress} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, width: WINDOW_WIDTH },
  piece: { position: 'absolute', top: 0, left: 0 },
});
