/*
 * Announces text through the system's screen reader; `queue` lets a new text wait its turn.
 */
import { AccessibilityInfo } from 'react-native';

import type { HasListener, Speak } from './types';

export const speak: Speak = text =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });

export const hasListener: HasListener = () => AccessibilityInfo.isScreenReaderEnabled();
