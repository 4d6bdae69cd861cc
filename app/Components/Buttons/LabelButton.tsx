/*
 * Lays out an optional icon and a label in a `PressableButton` and derives the colours from mode
 * and state. While it loads, icon and label stay in the layout unseen and a spinner lies over
 * them, so the button doesn't change its width. The icon comes in as a function because its colour
 * is only known here.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { BLACK_PRESSED, palette, WHITE_PRESSED } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { PressableButton, ROUND_RIPPLE } from './PressableButton';

/**
 * A compact button is at least 36 high; 4 more on either side make the 44 of a full one.
 */
const COMPACT_SLOP = 4;

export interface LabelButtonProps {
  text: string;
  /** What it does, where the text is only a sign. */
  'aria-label'?: string;
  mode?: 'filled' | 'outlined' | 'text';
  /** Stands before the label. */
  renderIcon?: (color: string) => ReactNode;
  /** Of the filled surface, or else of the label. */
  color?: string;
  /** For rows and bars. */
  compact?: boolean;
  disabled?: boolean;
  /** A spinner takes the label's place. */
  loading?: boolean;
  onPress?: () => void;
  /**
   * Still called while the button loads, unlike `onPress`.
   */
  onPressIn?: () => void;
  labelStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

/** `Button` without its icons, for what the app begins with. */
export function LabelButton({
  text,
  'aria-label': label,
  mode = 'filled',
  color = mode === 'filled' ? palette.primary : palette.primaryLight,
  renderIcon,
  compact = false,
  disabled = false,
  loading = false,
  onPress,
  onPressIn,
  labelStyle,
  style,
  ref,
}: LabelButtonProps) {
  const isFilled = mode === 'filled';
  // `color` paints the surface of a filled button and the label of the others. Disabled wins over
  // both: a filled button then has a `textDisabled` label on `surfaceTransparent`, whatever
  // `color` says.
  const labelColor = disabled ? palette.textDisabled : isFilled ? palette.onPrimary : color;
  // Without a handler `PressableButton` draws no veil, so where there is no ripple a loading
  // button doesn't look pressed either.
  return (
    <PressableButton
      ref={ref}
      role="button"
      aria-label={label}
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
      {renderIcon && <View style={loading && styles.hidden}>{renderIcon(labelColor)}</View>}
      <Text style={[styles.label, { color: labelColor }, labelStyle, loading && styles.hidden]}>{text}</Text>
      {loading && <OkoActivityIndicator color={labelColor} style={StyleSheet.absoluteFill} />}
    </PressableButton>
  );
}

/**
 * The height is a minimum and the label may shrink, so a long text wraps and the button grows.
 */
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
    ...ROUND_RIPPLE,
  },
  outlined: { borderWidth: 1, borderColor: palette.buttonOutline },
  compact: { minHeight: 36, paddingHorizontal: 12, paddingVertical: 4 },
  label: { ...type.detail, flexShrink: 1, fontWeight: '600', letterSpacing: 0.5, textAlign: 'center' },
});
