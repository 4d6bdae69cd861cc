/*
 * Splits a pressable card in two: the outer view carries corners, colour and place, the inner
 * `PressableButton` the press and the content.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette, theme } from '../../foundation/theme';
import { PressableButton } from './PressableButton';

interface Props extends Omit<ComponentProps<typeof PressableButton>, 'style'> {
  /**
   * Changes only the background; the shadow stays the same.
   */
  elevated?: boolean;
  /** Of the card. */
  style?: StyleProp<ViewStyle>;
  /** Of the pressable inside the card. */
  innerStyle?: StyleProp<ViewStyle>;
}

/** A card that can be pressed. */
export const SurfaceButton = ({ elevated = false, style, innerStyle, ...rest }: Props) => (
  <View style={[styles.card, elevated && styles.elevated, style]}>
    <PressableButton {...rest} style={innerStyle} />
  </View>
);

/**
 * The clipping cuts the inner veil or ripple to the card's corners, so `innerStyle` needs no
 * radius.
 */
const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderRadius: theme.roundness,
    backgroundColor: palette.surface,
    elevation: 1,
  },
  elevated: { backgroundColor: palette.surfaceAlt },
});
