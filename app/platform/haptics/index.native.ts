import * as ExpoHaptics from 'expo-haptics';
import { Platform } from 'react-native';

import type { Haptics, HapticType } from './types';

export * from './types';

const { AndroidHaptics, ImpactFeedbackStyle, NotificationFeedbackType } = ExpoHaptics;

/** Android's other calls vibrate also for those who have switched that off in their settings. */
const onAndroid: Record<HapticType, ExpoHaptics.AndroidHaptics> = {
  selection: AndroidHaptics.Clock_Tick,
  impactLight: AndroidHaptics.Context_Click,
  impactMedium: AndroidHaptics.Virtual_Key,
  impactHeavy: AndroidHaptics.Long_Press,
  notificationSuccess: AndroidHaptics.Confirm,
};

const onIphones: Record<HapticType, () => Promise<void>> = {
  selection: ExpoHaptics.selectionAsync,
  impactLight: () => ExpoHaptics.impactAsync(ImpactFeedbackStyle.Light),
  impactMedium: () => ExpoHaptics.impactAsync(ImpactFeedbackStyle.Medium),
  impactHeavy: () => ExpoHaptics.impactAsync(ImpactFeedbackStyle.Heavy),
  notificationSuccess: () => ExpoHaptics.notificationAsync(NotificationFeedbackType.Success),
};

const play = (type: HapticType) =>
  Platform.OS === 'android' ? ExpoHaptics.performAndroidHapticsAsync(onAndroid[type]) : onIphones[type]();

export const haptics: Haptics = {
  // A device without haptics is no reason to bother anybody.
  trigger: type => void play(type).catch(() => {}),
};
