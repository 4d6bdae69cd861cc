/*
 * Shows a pager of intro pictures above the sign-in buttons, with the consent modal on top. `page`
 * holds the current index for the dots, the pager and the arrow keys, while the shared value
 * `position` goes to the pager and feeds the background colour. A sign-in button only dispatches a
 * request. The page learns of its progress through `loginPending` in the store, which flattens the
 * buttons and brings up the loading modal.
 */
import { useEffect, useState } from 'react';
import {
  Image,
  StyleSheet,
  Text,
  View,
  type ImageSourcePropType,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, { interpolateColor, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { deleteLeftToken } from '../../api/deviceInfo';
import { PressableButton, ROUND_RIPPLE } from '../../Components/Buttons/PressableButton';
import { PageControl } from '../../Components/frame/PageControl';
import { Pager } from '../../Components/frame/Pager';
import { Icon, type IconName } from '../../Components/media/Icon';
import { LoadingModal } from '../../Components/overlays/LoadingModal';
import { sendEventWithName } from '../../foundation/analytics';
import { FONT_EMO_SEMIBOLD } from '../../foundation/fonts';
import { BLACK_PRESSED, FB_BLUE, palette, ZEPHORA_YELLOW } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useEffectWithForeground } from '../../hooks/appState';
import { useKeys } from '../../hooks/useKeys';
import { useTSelector } from '../../hooks/useTSelector';
import { socialLogin } from '../../platform/socialLogin';
import { loginRequest, type SignInMethod } from '../../state/slices/user';
import { ConsentModalWrapper } from './ConsentModalWrapper';

interface IntroPage {
  color: string;
  picture: ImageSourcePropType;
  caption: string;
}

const pages: IntroPage[] = [
  {
    color: palette.primary,
    picture: require('../../../assets/images/forumMockup.png'),
    caption: 'Meet up & party with new friends',
  },
  {
    color: ZEPHORA_YELLOW,
    picture: require('../../../assets/images/eventsMockup.png'),
    caption: 'Events, groups, festivals, and more',
  },
  {
    color: palette.diruva,
    picture: require('../../../assets/images/swipeMockup.png'),
    caption: 'Say "Hey" and meet someone new',
  },
  {
    color: palette.primary,
    picture: require('../../../assets/images/groupMockup.png'),
    caption: "That's it 😂 Now get in there ⬇️",
  },
];
/**
 * `interpolateColor` needs as many inputs as colours. Both lists are derived from `pages`, so a
 * page added there keeps them in step; four pages give [0, 1, 2, 3].
 */
const pageIndexes = pages.map((_, index) => index);
const pageColors = pages.map(({ color }) => color);

/**
 * It stands outside the component, so the pager receives the same function on every render.
 * `index` has to be a valid position in `pages`.
 */
const renderPage = (index: number) => (
  <View style={styles.page}>
    <Image source={pages[index].picture} style={styles.picture} resizeMode="contain" aria-hidden />
    <Text style={styles.caption}>{pages[index].caption}</Text>
  </View>
);

/**
 * Icon and logo image share this size, so the texts of the buttons start at the same distance from
 * the left edge.
 */
const ICON_SIZE = 24;

interface SignInButtonProps {
  method: SignInMethod;
  text: string;
  /**
   * A string is taken for an icon name and drawn in `textColor`. Anything else is an image source,
   * which keeps its own colours.
   */
  icon: IconName | ImageSourcePropType;
  color?: string;
  textColor?: string;
  /**
   * Leaves out the shadow. The login page sets it while a login is pending.
   */
  isFlat?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Keeps no state about the request: pressing dispatches `loginRequest` with the method, and the
 * rest is up to the store. `style` comes last in the style list, so a caller can override the
 * size, the colour or the shadow.
 */
function SignInButton({
  method,
  text,
  icon,
  color = 'white',
  textColor = 'black',
  isFlat,
  style,
}: SignInButtonProps) {
  const dispatch = useDispatch();
  return (
    <PressableButton
      onPress={() => dispatch(loginRequest({ method }))}
      overlayColor={BLACK_PRESSED}
      style={[styles.button, { backgroundColor: color }, !isFlat && styles.raised, style]}
    >
      {typeof icon === 'string' ? (
        <Icon name={icon} size={ICON_SIZE} color={textColor} />
      ) : (
        <Image source={icon} style={styles.logo} resizeMode="contain" aria-hidden />
      )}
      <Text style={[styles.buttonText, { color: textColor }]}>{text}</Text>
    </PressableButton>
  );
}

/**
 * The props are spread last but limited to `isFlat` and `style`, so a caller can change the look
 * without touching the method or the text.
 */
export const FacebookLoginButton = (props: Pick<SignInButtonProps, 'isFlat' | 'style'>) => (
  <SignInButton
    method="facebook"
    text="Sign in with Facebook"
    icon="facebook"
    color={FB_BLUE}
    textColor="white"
    {...props}
  />
);

/** What a person sees who is not signed in. */
export default function LoginPage() {
  const { top, bottom } = useSafeAreaInsets();
  const isPending = useTSelector(state => state.loginPending);
  const [page, setPage] = useState(0);
  // Nothing here writes to it. It is handed to the pager and read only by the background style.
  const position = useSharedValue(0);
  // Runs as a worklet, so the colour can follow `position` without rendering the page again. A
  // position of 1.5 gives the blend halfway between the second and the third colour.
  const background = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(position.value, pageIndexes, pageColors),
  }));

  // The empty list makes this one event per mount, not one per intro page.
  useEffect(() => sendEventWithName('VXLoginPageView'), []);
  // `void` discards the result, so the page does not wait for the deletion.
  useEffectWithForeground(() => void deleteLeftToken(), []);
  // Both ends are clamped. With four pages, left on page 0 gives max(0, -1) = 0, and right on page
  // 3 gives min(3, 4) = 3.
  useKeys({
    ArrowLeft: () => setPage(Math.max(0, page - 1)),
    ArrowRight: () => setPage(Math.min(pages.length - 1, page + 1)),
  });

  return (
    <Animated.View style={[styles.screen, { paddingTop: top + 8, paddingBottom: bottom + 16 }, background]}>
      <ConsentModalWrapper />
      <PageControl pageCount={pages.length} currentPage={page} tintColor="black" />
      <Pager
        pageCount={pages.length}
        page={page}
        onChangePage={setPage}
        renderPage={renderPage}
        position={position}
        style={styles.pager}
      />
      <View style={styles.buttons}>
        <FacebookLoginButton isFlat={isPending} />
        {socialLogin.isAppleSupported() && (
          <SignInButton method="apple" text="Sign in with Apple" icon="apple" isFlat={isPending} />
        )}
        <SignInButton
          method="google"
          text="Sign in with Google"
          icon={require('../../../assets/images/iconGoogle.png')}
          isFlat={isPending}
        />
      </View>
      {isPending && <LoadingModal />}
    </Animated.View>
  );
}

/**
 * `picture` takes the height that the caption leaves, and its `minHeight` of 0 lets it shrink on
 * low screens. The radius of 23 is half the button's height of 46, which makes the ends round.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  pager: { flex: 1 },
  page: { flex: 1, alignItems: 'center' },
  picture: { flex: 1, width: '100%', minHeight: 0 },
  caption: {
    margin: 16,
    fontSize: 22,
    lineHeight: 28,
    textAlign: 'center',
    fontFamily: FONT_EMO_SEMIBOLD,
    color: palette.onPrimary,
  },
  buttons: { alignItems: 'center', gap: 12, paddingTop: 4 },
  button: {
    width: 274,
    height: 46,
    borderRadius: 23,
    ...ROUND_RIPPLE,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    gap: 14,
  },
  raised: {
    shadowColor: 'black',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.25,
    shadowRadius: 5,
    elevation: 3,
  },
  logo: { width: ICON_SIZE, height: ICON_SIZE },
  buttonText: { ...type.body, fontWeight: '600' },
});
