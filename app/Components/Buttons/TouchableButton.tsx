import { memo, type ReactElement } from 'react';
import { Platform, Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

import { WHITE_PRESSED } from '../../foundation/theme';
import { browserPress } from './browserPress';

/** How far a finger may slide off and still press. */
const RETENTION = { top: 60, left: 60, right: 60, bottom: 70 };
const RIPPLE = { color: WHITE_PRESSED, foreground: true };

interface Props extends Omit<PressableProps, 'children' | 'style'> {
  children: ReactElement;
  style?: StyleProp<ViewStyle>;
  /** Android shows its ripple in place of dimming. */
  activeOpacity?: number;
}

/** Makes one element pressable, the way the platform's own rows are. */
export const TouchableButton = memo(function TouchableButton({
  style,
  activeOpacity = 0.7,
  onPress,
  ...rest
}: Props) {
  const dims = Platform.OS !== 'android';
  return (
    <Pressable
      role={onPress ? 'button' : undefined}
      pressRetentionOffset={RETENTION}
      android_ripple={RIPPLE}
      {...browserPress({ onPress, ...rest })}
      {...rest}
      onPress={onPress}
      style={({ pressed }) => [style, dims && pressed && { opacity: activeOpacity }]}
    />
  );
});
