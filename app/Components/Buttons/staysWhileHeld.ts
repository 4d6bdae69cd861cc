import { Platform, type PressableProps } from 'react-native';

/**
 * For a pressable around a text that can be selected. Phones press it whenever the finger is lifted, and would lead away
 * whoever has held the text to copy it.
 */
export const staysWhileHeld: PressableProps = Platform.OS === 'web' ? {} : { onLongPress() {} };
