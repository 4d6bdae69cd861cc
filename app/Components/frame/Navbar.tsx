/*
 * Draws the bar at the top of a screen, clear of the notch and the status bar, with optional close
 * and back buttons, a title and the caller's own children in that order. Navbar puts it together
 * from NavBackButton and AppbarContent. The back button finds the navigation by itself and asks
 * for the rating prompt after going back, unless the caller brings a handler. PlaceholderNavbar
 * keeps only that button and the bar's height.
 */
import { memo, type ComponentProps, type ReactNode, type Ref } from 'react';
import {
  Platform,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { FONT_SYSTEM_MEDIUM } from '../../foundation/fonts';
import { LINE_BELOW, NAVBAR_HEIGHT } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { fromLeft } from '../../foundation/visibleText';
import { useNavigationOptional } from '../../hooks/renders';
import { maybeRatingPrompt } from '../../state/slices/prompts';
import { forgetTap } from '../Buttons/doubleTap';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { PressableOpacity } from '../Buttons/PressableOpacity';

interface TitleProps {
  title: string;
  /**
   * Without it the title is disabled as a button.
   */
  onPress?: () => void;
  color?: string;
  /**
   * Comes after color, so a colour in here wins.
   */
  titleStyle?: StyleProp<TextStyle>;
  titleRef?: Ref<Text>;
  style?: StyleProp<ViewStyle>;
}

/** The title of a bar; it takes all the room that the buttons leave. */
export const AppbarContent = ({
  title,
  onPress,
  color = 'white',
  titleStyle,
  titleRef,
  style,
}: TitleProps) => (
  <PressableOpacity onPress={onPress} disabled={!onPress} style={[styles.titleArea, style]}>
    <Text
      ref={titleRef}
      role={title ? 'heading' : undefined}
      numberOfLines={2}
      // Two lines of larger text would leave the bar.
      maxFontSizeMultiplier={1.2}
      style={[styles.title, { color }, titleStyle]}
    >
      {fromLeft(title)}
    </Text>
  </PressableOpacity>
);

/** Leaving a screen by this button is the moment at which the app may ask for a rating. */
export function NavBackButton({ onPress, style }: { onPress?: () => void; style?: StyleProp<ViewStyle> }) {
  const dispatch = useDispatch();
  // May be missing, or have nothing to go back to; a press then only dispatches the prompt.
  const navigation = useNavigationOptional();
  const goBack = () => {
    // What the prompt opens would otherwise be what closes.
    if (navigation?.canGoBack()) navigation.goBack();
    dispatch(maybeRatingPrompt());
  };
  return (
    <OkoIconButton
      icon={Platform.OS === 'android' ? 'arrow-left' : 'chevron-left'}
      label="Back"
      size={Platform.OS === 'android' ? 24 : 30}
      onPress={() => {
        forgetTap();
        // The caller's handler replaces goBack as a whole: it has to leave the screen itself, and
        // the rating prompt is not dispatched.
        (onPress ?? goBack)();
      }}
      style={[styles.back, style]}
    />
  );
}

interface Props {
  /**
   * Undefined leaves the title area out. Any string keeps it, and as it grows into the free room,
   * it pushes the children to the far end.
   */
  title?: string;
  titleOnPress?: () => void;
  children?: ReactNode;
  backButtonOnPress?: () => void;
  hideBackButton?: boolean;
  /**
   * Adds a close button but does not take the back button away; for that, set hideBackButton too.
   */
  closeButtonOnPress?: () => void;
  hasBottomBorder?: boolean;
  /**
   * Takes animated styles as well. It is applied last, so it can override the background and the
   * insets' padding.
   */
  style?: ComponentProps<typeof Animated.View>['style'];
  /**
   * Points at the outer view, whose height is NAVBAR_HEIGHT plus the top inset.
   */
  ref?: Ref<View>;
}

/** The bar at the top of most screens. */
export const Navbar = memo(function Navbar({
  title,
  titleOnPress,
  children,
  backButtonOnPress,
  hideBackButton = false,
  closeButtonOnPress,
  hasBottomBorder = true,
  style,
  ref,
}: Props) {
  const { top, left, right } = useSafeAreaInsets();
  // Both sides get the larger inset, so the bar stays symmetrical on a phone that lies on its
  // side: insets of 47 and 0 give 47 on each.
  const side = Math.max(left, right);
  return (
    <Animated.View
      ref={ref}
      style={[{ backgroundColor: palette.background, paddingTop: top, paddingHorizontal: side }, style]}
    >
      <View style={[styles.bar, hasBottomBorder && styles.border]}>
        {closeButtonOnPress && <OkoIconButton icon="close" label="Close" onPress={closeButtonOnPress} />}
        {!hideBackButton && <NavBackButton onPress={backButtonOnPress} />}
        {title !== undefined && <AppbarContent title={title} onPress={titleOnPress} />}
        {children}
      </View>
    </Animated.View>
  );
});

/** Stands in until a screen's record has arrived, so that the screen can always be left. */
export function PlaceholderNavbar() {
  // The bar's height comes from the filler, below the same top inset as in Navbar, so the content
  // does not jump when the real bar arrives.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.placeholder, { paddingTop: top }]}>
      <NavBackButton />
      <View style={styles.filler} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: NAVBAR_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  border: LINE_BELOW,
  back: { marginHorizontal: 0 },
  titleArea: { flexGrow: 1, flexShrink: 1, minWidth: 96, paddingHorizontal: 8 },
  title: { fontFamily: FONT_SYSTEM_MEDIUM, fontWeight: '500', fontSize: Platform.OS === 'android' ? 20 : 17 },
  placeholder: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 4,
    backgroundColor: palette.background,
  },
  filler: { flex: 1, height: NAVBAR_HEIGHT },
});
