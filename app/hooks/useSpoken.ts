import { useEffect } from 'react';
import { Platform } from 'react-native';

import { speak } from '../platform/speech';

/** Says aloud what has appeared by itself. Browsers do so by its role, phones' screen readers would keep silent. */
export function useSpoken(text?: string | null) {
  useEffect(() => {
    if (Platform.OS !== 'web' && text) speak(text);
  }, [text]);
}
