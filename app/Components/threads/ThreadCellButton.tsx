import { memo, useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { triggerHaptic } from '../../foundation/haptics';
import { springTo } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { useCountsOnce } from '../Buttons/doubleTap';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { CrossFadeIcon } from '../media/CrossFadeIcon';
import type { IconName } from '../media/Icon';

const HIT_SLOP = { top: 16, bottom: 16, left: 24, right: 24 };
const BOUNCE = { mass: 1, velocity: 8, damping: 9, stiffness: 260 };

interface Props {
  icon: IconName;
  iconHighlighted?: IconName;
  highlighted?: boolean;
  highlightColor?: string;
  /** Without it a screen reader still needs the label. */
  text?: string;
  label?: string;
  size?: number;
  /** Whether a press turns the button on and off. */
  isToggle?: boolean;
  onPress: (highlighted: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

/** Jumps once for each press. */
function Bouncing({ presses, children }: { presses: number; children: ReactNode }) {
  const scale = useSharedValue(1);
  useEffect(() => {
    if (!presses) return;
    scale.set(0.99);
    scale.set(springTo(1, BOUNCE));
  }, [presses, scale]);
  const bouncing = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return <Animated.View style={bouncing}>{children}</Animated.View>;
}

/** One of the things to do with a post. */
export const ThreadCellButton = memo(function ThreadCellButton({
  icon,
  iconHighlighted = icon,
  highlighted = false,
  highlightColor = palette.primaryLight,
  text,
  label = text,
  size = 22,
  isToggle = false,
  onPress,
  style,
}: Props) {
  // Rows have many of these, and most are never touched.
  const [isTouched, setIsTouched] = useState(false);
  const [presses, setPresses] = useState(0);
  const press = () => {
    triggerHaptic();
    setPresses(presses + 1);
    onPress(!highlighted);
  };
  const toggle = useCountsOnce(press);
  const color = highlighted ? highlightColor : palette.text;
  const glyph = (
    <CrossFadeIcon
      source={highlighted ? iconHighlighted : icon}
      size={size}
      color={color}
      style={styles.glyph}
    />
  );
  return (
    <PressableOpacity
      onPressIn={() => setIsTouched(true)}
      onPress={isToggle ? toggle : press}
      hitSlop={HIT_SLOP}
      aria-label={label}
      aria-pressed={isToggle ? highlighted : undefined}
      // Phones know no pressed ones, and browsers pass this over.
      accessibilityState={isToggle ? { selected: highlighted } : undefined}
      style={[styles.button, style]}
    >
      {isTouched ? <Bouncing presses={presses}>{glyph}</Bouncing> : glyph}
      {!!text && <Text style={[styles.text, { color }]}>{text}</Text>}
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  // Browsers drop the click of a mouse whose target left the page while it was down.
  glyph: { pointerEvents: 'none' },
  text: { marginLeft: 6, fontSize: 13, fontWeight: '500' },
});
