/*
 * Puts a dark label on a light `PressableButton` of fixed height. Unlike `LabelButton`, it keeps
 * its text visible while loading and shows the spinner at the left edge.
 */
import { memo, type Ref } from 'react';
import { StyleSheet, Text, type StyleProp, type View, type ViewStyle } from 'react-native';

import { BLACK_PRESSED, palette } from '../../foundation/theme';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { PressableButton, ROUND_RIPPLE } from './PressableButton';

interface Props {
  text: string;
  onPress?: () => void;
  enabled?: boolean;
  /**
   * Doesn't hold back presses; only `enabled` does.
   */
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

/** A wide button with a label. */
export const OkoTextButton = memo(function OkoTextButton({
  text,
  onPress,
  enabled = true,
  loading = false,
  style,
  ref,
}: Props) {
  // The disabled style comes last, so its background also covers one that the caller set in
  // `style`.
  return (
    <PressableButton
      ref={ref}
      overlayColor={BLACK_PRESSED}
      disabled={!enabled}
      onPress={enabled ? onPress : undefined}
      role="button"
      aria-disabled={!enabled}
      aria-busy={loading}
      style={[styles.button, style, !enabled && styles.disabled]}
    >
      {loading && <OkoActivityIndicator color="black" style={styles.spinner} />}
      <Text style={styles.label}>{text}</Text>
    </PressableButton>
  );
});

/**
 * Two paddings of 12 and a line of 18 fill the height of 42. The spinner is placed absolutely, so
 * the label stays centred when it comes and goes.
 */
const styles = StyleSheet.create({
  button: {
    height: 42,
    borderRadius: 8,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.onBackground,
    ...ROUND_RIPPLE,
  },
  disabled: { backgroundColor: palette.textDisabled },
  spinner: { position: 'absolute', left: 12 },
  label: {
    fontSize: 15,
    lineHeight: 18,
    fontWeight: '500',
    letterSpacing: 1,
    textAlign: 'center',
    color: 'black',
  },
});
