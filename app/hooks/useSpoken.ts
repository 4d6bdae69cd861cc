import { useEffect } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** Says aloud what has appeared by itself. Browsers do so by its role, phones' screen readers would keep silent. */
export function speak(text: string) {
  if (Platform.OS !== 'web') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

export function useSpoken(text?: string | null) {
  useEffect(() => {
    if (text) speak(text);
  }, [text]);
}
