/*
 * Shows a portal as a toothed ring that turns slowly behind an optional text. The ring's outline
 * is computed once, when the module loads, and the SVG scales it to the size asked for. Only the
 * ring sits in the turning view, so the text stays upright, and usePlayState pauses the turning
 * while the room is out of sight.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { FONT_SYSTEM_MEDIUM } from '../../../foundation/fonts';
import { moving } from '../../../foundation/motion';
import { palette, withAlpha } from '../../../foundation/theme';
import { usePlayState } from './swing';

const MIDDLE = 41.5;
/**
 * Angles are counted in teeth, so one tooth spans 30 degrees and the last one ends where the first
 * began.
 */
const TEETH = 12;
const INNER = 36;
const OUTER = 42;
/** The share of a tooth in which it rises. */
const RISE = 0.25;

/**
 * Tooth 0 at radius 36 gives "77.50 41.50"; tooth 3, a quarter turn on, gives "41.50 77.50".
 */
const pointAt = (radius: number, tooth: number) => {
  const angle = (tooth / TEETH) * 2 * Math.PI;
  return `${(MIDDLE + radius * Math.cos(angle)).toFixed(2)} ${(MIDDLE + radius * Math.sin(angle)).toFixed(2)}`;
};

/**
 * Twice MIDDLE on each side, so the ring's centre is also the point it turns around.
 */
const outerPathViewBox = '0 0 83 83';
/** A ring of teeth that all lean the same way. */
const outerPath = [
  `M${pointAt(INNER, 0)}`,
  ...Array.from(
    { length: TEETH },
    (_, tooth) =>
      `L${pointAt(OUTER, tooth + RISE)}Q${pointAt(INNER + 2, tooth + 2 * RISE)} ${pointAt(INNER, tooth + 1)}`,
  ),
  'Z',
].join('');

interface Props {
  width: number;
  height: number;
  text?: string | null;
  textColor?: string | null;
}

/** The way into another room. */
export const Portal = ({ width, height, text, textColor }: Props) => {
  const color = textColor || palette.primary;
  return (
    <View style={styles.portal}>
      <Animated.View style={[StyleSheet.absoluteFill, turning, usePlayState()]}>
        <Svg width={width} height={height} viewBox={outerPathViewBox}>
          <Path d={outerPath} stroke={color} fill={withAlpha(color, 0.1)} />
        </Svg>
      </Animated.View>
      {!!text && (
        <Text numberOfLines={4} style={[styles.text, { color }]}>
          {text}
        </Text>
      )}
    </View>
  );
};

/**
 * The last frame looks the same as the first and the speed is even, so the repeat shows no jump.
 */
const turning = moving({
  animationName: css.keyframes({
    from: { transform: [{ rotate: '0deg' }] },
    to: { transform: [{ rotate: '360deg' }] },
  }),
  animationDuration: 20_000,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const);

const styles = StyleSheet.create({
  portal: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { margin: 8, fontFamily: FONT_SYSTEM_MEDIUM, fontSize: 18, fontWeight: '700', textAlign: 'center' },
});
