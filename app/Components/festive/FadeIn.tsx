/*
 * Fades its children in from full transparency over motion.fadeInMs, through a ref on a plain view
 * in browsers and a Reanimated CSS animation elsewhere.
 */
import type { ReactNode } from 'react';
import { Platform, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { fadeInOnce, motion } from '../../foundation/motion';

/**
 * With no end keyframe, the fade stops at the opacity that the style gives.
 */
const appearing = {
  animationName: css.keyframes({ from: { opacity: 0 } }),
  animationDuration: motion.fadeInMs,
};

/**
 * Made once, so the ref stays the same between renders and React does not attach it anew.
 */
const fade = fadeInOnce(motion.fadeInMs);

/** Lets its content appear softly. */
export const FadeIn = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) =>
  Platform.OS === 'web' ? (
    <View ref={fade} style={style}>
      {children}
    </View>
  ) : (
    <Animated.View style={[appearing, style]}>{children}</Animated.View>
  );
