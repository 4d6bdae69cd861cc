import { memo, type ReactNode, type Ref } from 'react';
import { Pressable, type PressableProps, type StyleProp, type View, type ViewStyle } from 'react-native';

import { browserPress } from './browserPress';
import { TouchArea } from './TouchArea';

const PRESSED_OPACITY = 0.6;
const HIT_SLOP = 12;

interface Props extends Omit<PressableProps, 'children' | 'style'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  disabledOpacity?: number;
  /** Takes touches a little beside it too. */
  hasHitSlop?: boolean;
  ref?: Ref<View>;
}

/** A pressable that dims while it is pressed. */
export const PressableOpacity = memo(function PressableOpacity({
  style,
  disabled = false,
  disabledOpacity = 1,
  hasHitSlop = false,
  hitSlop = hasHitSlop ? HIT_SLOP : undefined,
  onPress,
  children,
  ...rest
}: Props) {
  const opacityWhile = (pressed: boolean) => {
    if (!onPress) return 1;
    if (disabled) return disabledOpacity;
    return pressed ? PRESSED_OPACITY : 1;
  };
  // What does nothing and has no name is no button, and its texts are read by themselves.
  const isOne = !!(onPress || rest.role || rest['aria-label']);
  return (
    <Pressable
      role={onPress ? 'button' : undefined}
      accessible={isOne}
      tabIndex={isOne ? undefined : -1}
      hitSlop={hitSlop}
      {...browserPress({ hitSlop, onPress, ...rest })}
      {...rest}
      onPress={onPress}
      disabled={disabled}
      style={({ pressed }) => [style, { opacity: opacityWhile(pressed) }]}
    >
      {!!hitSlop && <TouchArea hitSlop={hitSlop} />}
      {children}
    </Pressable>
  );
});
