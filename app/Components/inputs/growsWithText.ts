import { Platform } from 'react-native';

/** For fields of several lines. Those of phones grow by themselves. */
export const growsWithText: object | undefined =
  Platform.OS === 'web' ? { fieldSizing: 'content' } : undefined;
