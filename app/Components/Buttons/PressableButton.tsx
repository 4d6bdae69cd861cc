import { memo, type ReactNode, type Ref } from 'react';
import {
  Platform,
  Pressable,
  StyleSheet,
  View,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';

import { WHITE_PRESSED } from '../../foundation/theme';
import { browserPress } from './browserPress';
import { inParts } from './inParts';
import { TouchArea } from './TouchArea';

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/** An animated element costs twice as much to create, and most cells have plain styles. */
const isAnimated = (style: unknown): boolean =>
  Array.isArray(style)
    ? style.some(isAnimated)
    : !!style && (Object.hasOwn(style, 'viewDescriptors') || Object.hasOwn(style, 'animationName'));

/** For round buttons with nothing beside them: Android's ripple would fill the corners as well. */
export const ROUND_RIPPLE = Platform.OS === 'android' && ({ overflow: 'hidden' } as const);

interface Props extends Omit<PressableProps, 'children' | 'style' | 'android_ripple'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  overlayColor?: string;
  /** Android answers a press with its own ripple in place of the overlay. */
  androidRipple?: boolean;
  highlight?: boolean;
  ref?: Ref<View>;
}

function roundingOf(style: StyleProp<ViewStyle>): ViewStyle {
  const flat = StyleSheet.flatten(style) ?? {};
  return {
    borderRadius: flat.borderRadius ?? 0,
    borderTopLeftRadius: flat.borderTopLeftRadius,
    borderTopRightRadius: flat.borderTopRightRadius,
    borderBottomLeftRadius: flat.borderBottomLeftRadius,
    borderBottomRightRadius: flat.borderBottomRightRadius,
  };
}

/** The pressable that cells and buttons are made of: a veil lies over it while it is pressed. */
export const PressableButton = memo(function PressableButton({
  children,
  style,
  overlayColor = WHITE_PRESSED,
  androidRipple = true,
  highlight = true,
  onPress,
  ...rest
}: Props) {
  const Element = isAnimated(style) ? AnimatedPressable : Pressable;
  const hasRipple = Platform.OS === 'android' && androidRipple;
  return (
    <Element
      role={onPress ? 'button' : undefined}
      {...browserPress({ onPress, ...rest })}
      {...rest}
      {...(rest.role === 'article' && inParts)}
      onPress={onPress}
      style={style}
      android_ripple={hasRipple ? { color: overlayColor, foreground: true } : null}
    >
      {({ pressed }) => (
        <>
          {!!rest.hitSlop && <TouchArea />}
          {children}
          {pressed && highlight && !!onPress && !hasRipple && (
            <View
              pointerEvents="none"
              style={[StyleSheet.absoluteFill, roundingOf(style), { backgroundColor: overlayColor }]}
            />
          )}
        </>
      )}
    </Element>
  );
});
