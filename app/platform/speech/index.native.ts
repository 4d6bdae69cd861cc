import { AccessibilityInfo } from 'react-native';

export const speak = (text: string) =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
