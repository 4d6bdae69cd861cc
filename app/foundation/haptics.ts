import { Platform } from 'react-native';

import { type HapticType, haptics } from '../platform/haptics';

/**
 * Plays a haptic, by default a light impact on Android and a selection elsewhere.
 */
export const triggerHaptic = (type: HapticType = Platform.OS === 'android' ? 'impactLight' : 'selection') =>
  haptics.trigger(type);
