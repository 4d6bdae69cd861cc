import { Platform } from 'react-native';

/** For fields of several lines. Those of phones grow with their text, but Android's would write in their middle. */
export const severalLines: object =
  Platform.OS === 'web' ? { fieldSizing: 'content' } : { textAlignVertical: 'top' };
