import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

const appearing = { animationName: css.keyframes({ from: { opacity: 0 } }), animationDuration: 300 };

/** Lets its content appear softly. */
export const FadeIn = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <Animated.View style={[appearing, style]}>{children}</Animated.View>
);
