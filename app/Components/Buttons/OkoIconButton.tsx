/*
 * Sizes a round pressable after its icon, picks the icon's colour and leaves dimming and touches
 * to `PressableOpacity`. The icon is a name, drawn plainly or with a cross-fade, or a function
 * that draws it from the size and colour worked out here.
 */
import { memo, type ReactElement, type Ref } from 'react';
import { StyleSheet, type StyleProp, type View, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { CrossFadeIcon } from '../media/CrossFadeIcon';
import { Icon, type IconName } from '../media/Icon';
import { PressableOpacity } from './PressableOpacity';

/**
 * An icon of 24 gets a circle of 36, and `HIT_SLOP` brings what takes touches to 48.
 */
const SIDE_PER_SIZE = 1.5;
const HIT_SLOP = 6;
const DISABLED_OPACITY = 0.32;
/**
 * `PressableOpacity` looks for a handler before it looks at `disabled`. Without this one a
 * disabled button would stay at full opacity.
 */
const ignore = () => {};

export interface OkoIconButtonProps {
  /**
   * `animated` has no effect on a function.
   */
  icon: IconName | ((look: { size: number; color: string }) => ReactElement);
  /** What a screen reader calls the button. */
  label: string;
  size?: number;
  iconColor?: string;
  containerColor?: string;
  disabled?: boolean;
  selected?: boolean;
  /** A changed icon turns and fades in. */
  animated?: boolean;
  onPress?: () => void;
  onPressIn?: () => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

/** A round icon button. */
export const OkoIconButton = memo(function OkoIconButton({
  icon,
  label,
  size = 24,
  iconColor,
  containerColor,
  disabled = false,
  selected = false,
  animated = false,
  onPress,
  onPressIn,
  style,
  ref,
}: OkoIconButtonProps) {
  const side = size * SIDE_PER_SIZE;
  // A colour from the caller also hides the change of colour that `selected` brings.
  const color = iconColor ?? (selected ? palette.primary : palette.icon);
  return (
    <PressableOpacity
      ref={ref}
      aria-label={label}
      aria-selected={selected || undefined}
      onPress={disabled ? ignore : onPress}
      onPressIn={onPressIn}
      disabled={disabled}
      disabledOpacity={DISABLED_OPACITY}
      hitSlop={HIT_SLOP}
      style={[
        styles.button,
        { width: side, height: side, borderRadius: side / 2, backgroundColor: containerColor },
        style,
      ]}
    >
      {typeof icon === 'function' ? (
        icon({ size, color })
      ) : animated ? (
        <CrossFadeIcon source={icon} size={size} color={color} />
      ) : (
        <Icon name={icon} size={size} color={color} />
      )}
    </PressableOpacity>
  );
});

export const XButton = ({
  onPress,
  color,
  style,
}: {
  onPress?: () => void;
  color?: string;
  style?: StyleProp<ViewStyle>;
}) => <OkoIconButton icon="close" label="Close" iconColor={color} onPress={onPress} style={style} />;

/**
 * The margin equals `HIT_SLOP`, so the touch areas of two neighbours meet but don't overlap.
 */
const styles = StyleSheet.create({
  button: { margin: 6, alignItems: 'center', justifyContent: 'center' },
});
