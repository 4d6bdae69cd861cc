import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { BLACK_PRESSED, palette } from '../../foundation/theme';
import { Icon, type IconName } from '../media/Icon';
import { PressableButton, ROUND_RIPPLE } from './PressableButton';

const SIZE = 56;

interface Props {
  onPress?: () => void;
  icon?: IconName;
  /** What a screen reader calls the button. */
  label?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** The round button that floats over a list. */
export const VXFab = memo(function VXFab({
  onPress,
  icon = 'plus',
  label = 'Create',
  color = palette.primary,
  style,
}: Props) {
  return (
    <PressableButton
      aria-label={label}
      onPress={onPress}
      overlayColor={BLACK_PRESSED}
      style={[styles.button, { backgroundColor: color }, style]}
    >
      <Icon name={icon} color="rgba(0, 0, 0, .54)" />
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  button: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    shadowColor: 'black',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.35,
    shadowRadius: 8,
    elevation: 6,
    ...ROUND_RIPPLE,
  },
});
