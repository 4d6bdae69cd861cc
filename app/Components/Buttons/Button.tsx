import { memo, type Ref } from 'react';
import { StyleSheet, Text, type StyleProp, type View, type ViewStyle } from 'react-native';

import { BLACK_PRESSED, palette, WHITE_PRESSED } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { Icon, type IconName } from '../media/Icon';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { PressableButton } from './PressableButton';

const ICON_SIZE = 20;
const COMPACT_SLOP = 4;

interface Props {
  text: string;
  mode?: 'filled' | 'outlined' | 'text';
  icon?: IconName;
  /** Of the filled surface, or else of the label. */
  color?: string;
  /** For rows and bars. */
  compact?: boolean;
  disabled?: boolean;
  /** A spinner takes the icon's place. */
  loading?: boolean;
  onPress?: () => void;
  onPressIn?: () => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

/** A labelled button in three strengths, with room for an icon. */
export const Button = memo(function Button({
  text,
  mode = 'filled',
  color = mode === 'filled' ? palette.primary : palette.primaryLight,
  icon,
  compact = false,
  disabled = false,
  loading = false,
  onPress,
  onPressIn,
  style,
  ref,
}: Props) {
  const isFilled = mode === 'filled';
  const labelColor = disabled ? palette.textDisabled : isFilled ? palette.onPrimary : color;
  return (
    <PressableButton
      ref={ref}
      role="button"
      aria-disabled={disabled}
      aria-busy={loading}
      disabled={disabled}
      overlayColor={isFilled ? BLACK_PRESSED : WHITE_PRESSED}
      onPress={disabled || loading ? undefined : onPress}
      onPressIn={onPressIn}
      hitSlop={compact ? COMPACT_SLOP : undefined}
      style={[
        styles.button,
        compact && styles.compact,
        isFilled && { backgroundColor: disabled ? palette.surfaceTransparent : color },
        mode === 'outlined' && styles.outlined,
        style,
      ]}
    >
      {/* What waits keeps its width. */}
      {icon && <Icon name={icon} size={ICON_SIZE} color={labelColor} style={loading && styles.hidden} />}
      <Text style={[styles.label, { color: labelColor }, loading && styles.hidden]}>{text}</Text>
      {loading && <OkoActivityIndicator color={labelColor} style={StyleSheet.absoluteFill} />}
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  hidden: { opacity: 0 },
  button: {
    minHeight: 44,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  outlined: { borderWidth: 1, borderColor: palette.buttonOutline },
  compact: { minHeight: 36, paddingHorizontal: 12, paddingVertical: 4 },
  label: { ...type.detail, fontWeight: '600', letterSpacing: 0.5 },
});
