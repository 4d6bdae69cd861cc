import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { type CSSAnimationKeyframes } from 'react-native-reanimated';

import { moving } from '../../foundation/motion';
import { withAlpha } from '../../foundation/theme';

const SWEEP_MS = 1100;
/** The light is three times as wide as the view and moves on by two of its widths. */
const SWEEP: CSSAnimationKeyframes = {
  from: { transform: [{ translateX: '0%' }] },
  to: { transform: [{ translateX: '66.667%' }] },
};

const white = (alpha: number) => withAlpha('white', alpha);
const SHIMMER_COLORS = [white(0.1), white(0.1), white(0.1), white(0.1), white(0.13), white(0.15)];

type Stops = [string, string, ...string[]];

/** There and back and there again, so that the end of a sweep meets its start. */
const thereAndBack = (colors: readonly string[]) =>
  [...colors, ...colors.slice(1, -1).toReversed(), ...colors] as Stops;

interface Props {
  shimmerColors?: readonly string[];
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  ref?: Ref<View>;
}

/** The shape of something that is still loading, with a light that wanders over it. */
export const ShimmeringView = ({ shimmerColors = SHIMMER_COLORS, style, children, ref }: Props) => (
  <View ref={ref} style={[styles.shape, style]}>
    <View style={[StyleSheet.absoluteFill, styles.window]} pointerEvents="none">
      <Animated.View style={[styles.light, styles.sweep]}>
        <LinearGradient
          colors={thereAndBack(shimmerColors)}
          start={{ x: 0, y: 0.3 }}
          end={{ x: 1, y: 0.7 }}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </View>
    {children}
  </View>
);

const styles = {
  ...StyleSheet.create({
    shape: { overflow: 'hidden' },
    // A browser rests the light while it is out of sight; it would redraw every frame of what is being scrolled.
    window: { contentVisibility: 'auto' } as ViewStyle,
    light: { position: 'absolute', top: 0, bottom: 0, right: 0, width: '300%' },
  }),
  sweep: moving({
    animationName: SWEEP,
    animationDuration: SWEEP_MS,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  } as const),
};
