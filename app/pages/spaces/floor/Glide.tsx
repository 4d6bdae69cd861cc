import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

import type { Point } from '../../../foundation/geometry';
import { moving } from '../../../foundation/motion';

interface Props {
  to: Point;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Slides its content to each new place. No script runs on the way, so a busy app does not make people stumble. */
export const Glide = ({ to: { x, y }, style, children }: Props) => (
  <Animated.View
    style={[style, gliding, { transform: [{ translateX: x }, { translateY: y }] }]}
    pointerEvents="box-none"
  >
    {children}
  </Animated.View>
);

const gliding = moving({
  transitionProperty: 'transform',
  transitionDuration: 500,
  transitionTimingFunction: 'ease-in-out',
} as const);
