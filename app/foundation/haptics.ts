import { type HapticType, haptics } from '../platform/haptics';
import { Platform } from 'react-native';

export const triggerHaptic = (type: HapticType = Platform.OS === 'android' ? 'impactLight' : 'selection') =>
  haptics.trigger(type);
