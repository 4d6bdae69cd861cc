import { useEffect } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** Says aloud what has appeared by itself. Browsers do so by its role, phones' screen readers would keep silent. */
export function useSpoken(text?: string | null) {
  useEffect(() => {
    if (Platform.OS !== 'web' && text)
      AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [text]);
}
