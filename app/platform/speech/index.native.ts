import { AccessibilityInfo } from 'react-native';

import type { Speak } from './types';

export const speak: Speak = text =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
