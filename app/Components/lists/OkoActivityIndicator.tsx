/*
 * Draws the platform's small spinner, either at once or faded in after a wait, so that a short
 * load is over before it shows.
 */
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { motion } from '../../foundation/motion';
import { palette } from '../../foundation/theme';

export const OkoActivityIndicator = (props: ActivityIndicatorProps) => (
  <ActivityIndicator size="small" color={palette.textMedium} accessibilityLabel="Loading" {...props} />
);

const LATE_MS = 500;

/**
 * Without "backwards" the first keyframe would not hold during the delay, and the spinner would be
 * visible until the fade began.
 */
const late = {
  animationName: css.keyframes({ from: { opacity: 0 } }),
  animationDelay: LATE_MS,
  animationDuration: motion.quickMs,
  animationFillMode: 'backwards',
} as const;

/** What comes soon comes without it, and nothing flashes. */
export const LateIndicator = (props: ActivityIndicatorProps) => (
  <Animated.View style={late}>
    <OkoActivityIndicator {...props} />
  </Animated.View>
);
