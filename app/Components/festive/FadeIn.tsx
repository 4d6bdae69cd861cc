import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { motion } from '../../foundation/motion';

const appearing = {
  animationName: css.keyframes({ from: { opacity: 0 } }),
  animationDuration: motion.fadeInMs,
};

/** Lets its content appear softly. */
export const FadeIn = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <Animated.View style={[appearing, style]}>{children}</Animated.View>
);
