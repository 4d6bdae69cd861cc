import * as ExpoHaptics from 'expo-haptics';

import type { Haptics, HapticType } from './types';

export * from './types';

const patterns: Record<HapticType, () => Promise<void>> = {
  selection: ExpoHaptics.selectionAsync,
  impactLight: () => ExpoHaptics.impactAsync(ExpoHaptics.ImpactFeedbackStyle.Light),
  impactMedium: () => ExpoHaptics.impactAsync(ExpoHaptics.ImpactFeedbackStyle.Medium),
  impactHeavy: () => ExpoHaptics.impactAsync(ExpoHaptics.ImpactFeedbackStyle.Heavy),
  notificationSuccess: () => ExpoHaptics.notificationAsync(ExpoHaptics.NotificationFeedbackType.Success),
};

export const haptics: Haptics = {
  // A device without haptics is no reason to bother anybody.
  trigger: type => void patterns[type]().catch(() => {}),
};
