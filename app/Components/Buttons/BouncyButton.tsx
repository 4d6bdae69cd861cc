/*
 * Shows a picture inside a pressable and drives its size from one shared value. A touch shrinks it
 * towards 0.9, letting go springs it back to 1, and a press that counts starts the spring anew
 * with a wobble before the handler runs. Only the inner view is scaled, so the area that takes
 * touches keeps its size.
 */
import { Pressable, StyleSheet, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { springTo } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { Image } from '../media/Image';
import { browserPress } from './browserPress';
import { TouchArea } from './TouchArea';

const HIT_SLOP = 4;
/**
 * Critical damping would be about 28 here (2 × √200), so 4 lets the picture swing several times,
 * and the negative velocity makes it shrink first.
 */
const WOBBLE = { damping: 4, stiffness: 200, mass: 1, velocity: -2 };

export interface BouncyButtonProps {
  imageSource: number;
  /** What a screen reader calls the button. */
  label: string;
  /**
   * Stops the handler, which `loading` alone doesn't.
   */
  disabled?: boolean;
  /** A spinner lies over the dimmed picture. */
  loading?: boolean;
  onPress?: () => void;
  imageStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A picture that gives way under the finger and wobbles when it is let go. */
export function BouncyButton({
  imageSource,
  label,
  disabled = false,
  loading = false,
  onPress,
  imageStyle,
  style,
}: BouncyButtonProps) {
  const scale = useSharedValue(1);
  const bouncing = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const press = () => {
    if (disabled) return;
    // Moved off 1 first, so that the spring has a way to go even from rest.
    scale.set(1.01);
    scale.set(springTo(1, WOBBLE));
    onPress?.();
  };
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      aria-busy={loading}
      {...browserPress({ hitSlop: HIT_SLOP, onPress: press })}
      onPress={press}
      hitSlop={HIT_SLOP}
      onPressIn={() => scale.set(springTo(0.9))}
      onPressOut={() => scale.set(springTo(1))}
    >
      <TouchArea />
      <Animated.View style={[styles.button, style, bouncing]}>
        <Image source={imageSource} contentFit="contain" style={[imageStyle, loading && styles.dim]} />
        {loading && <OkoActivityIndicator color={palette.text} style={StyleSheet.absoluteFill} />}
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  dim: { opacity: 0.4 },
});
