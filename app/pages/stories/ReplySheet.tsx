/*
 * Lays a text bar and a dimming backdrop over a story, both driven by the height of the keyboard
 * instead of by state. The parent calls focus through the ref; the keyboard then rises and its
 * height unfolds the bar. Submitting or touching the backdrop dismisses the keyboard, which folds
 * it again.
 */
import { useImperativeHandle, useRef, type Ref } from 'react';
import { Keyboard, Pressable, StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedProps,
  useAnimatedStyle,
} from 'react-native-reanimated';

import { TextInputBar, type TextInputBarHandle } from '../../Components/composer/TextInputBar';
import { palette } from '../../foundation/theme';
import { useKeyboardHeight } from '../../platform/keyboard';

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

export interface ReplySheetHandle {
  focus: () => void;
}

interface Props {
  placeholder: string;
  ref?: Ref<ReplySheetHandle>;
}

/** The composer that rides on the keyboard, over a story. */
export function ReplySheet({ placeholder, ref }: Props) {
  const keyboard = useKeyboardHeight();
  const bar = useRef<TextInputBarHandle>(null);
  // The handle is made once and looks up the bar when called, so it needs no dependencies.
  useImperativeHandle(ref, () => ({ focus: () => bar.current?.focus() }), []);

  // Works as a switch rather than a fade along the way: a height of 0.5 gives half opacity, and
  // from 1 up, say 300, the clamp holds it at 1.
  const backdropStyle = useAnimatedStyle(() => ({
    opacity: interpolate(keyboard.get(), [0, 1], [0, 1], Extrapolation.CLAMP),
  }));
  // The backdrop stays mounted over the story, so without this it would swallow the presses meant
  // for the card while the keyboard is down.
  const touches = useAnimatedProps(() => ({
    pointerEvents: keyboard.get() > 0 ? ('auto' as const) : ('none' as const),
  }));
  // It unfolds where it stands: a browser would scroll to a field that waits outside of the screen.
  const sheetStyle = useAnimatedStyle(() => ({
    transform: [
      { translateY: -keyboard.get() },
      { scaleY: interpolate(keyboard.get(), [0, 1], [0, 1], Extrapolation.CLAMP) },
    ],
  }));
  // The bar is mounted even while folded to nothing, since focus needs an existing field.
  return (
    <>
      <AnimatedPressable
        tabIndex={-1}
        animatedProps={touches}
        onPressIn={() => Keyboard.dismiss()}
        style={[StyleSheet.absoluteFill, styles.backdrop, backdropStyle]}
      />
      <Animated.View style={[styles.sheet, sheetStyle]}>
        <TextInputBar ref={bar} placeholderText={placeholder} onSubmit={() => Keyboard.dismiss()} />
      </Animated.View>
    </>
  );
}

/**
 * With its origin at the bottom, the sheet unfolds upwards from its lower edge, which the
 * translation puts on top of the keyboard.
 */
const styles = StyleSheet.create({
  backdrop: { backgroundColor: '#0000004d' },
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    transformOrigin: 'bottom',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: palette.background,
  },
});
