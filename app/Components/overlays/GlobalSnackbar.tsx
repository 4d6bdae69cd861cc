import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Directions, Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useDispatch } from 'react-redux';

import { motion } from '../../foundation/motion';
import { NAVBAR_HEIGHT } from '../../foundation/styles';
import { palette, theme } from '../../foundation/theme';
import { fromLeft, isolated } from '../../foundation/visibleText';
import { useAppStateStatus } from '../../hooks/appState';
import { barDrop } from '../../hooks/mapSheet';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useSpoken } from '../../hooks/useSpoken';
import { useTSelector } from '../../hooks/useTSelector';
import { TopLayer } from '../../platform/layers';
import { openUrl } from '../../state/navigationActions';
import { dequeueGlobalSnack, isNews, type Snack } from '../../state/slices/globalSnacks';
import { PressableButton } from '../Buttons/PressableButton';
import { HuddleIcon } from '../convos/HuddleIcon';
import { Icon, isIconName } from '../media/Icon';
import { Image } from '../media/Image';

const DEFAULT_DURATION_MS = 5000;
/** Where much goes on, the buttons below would never be free. */
const PAUSE_MS = 5000;
const SLIDE_MS = 400;
/** Hardly moves at first: whoever reaches for a snack just as its time is over still finds it under their finger. */
const LINGERS = Easing.in(Easing.poly(4));
/** Below the bar of the page, whose buttons are needed. */
const GAP = 8;
const HIDDEN_Y = -160 - NAVBAR_HEIGHT;

interface TopSnackBarProps {
  visible: boolean;
  duration?: number;
  onPress: () => void;
  onDismiss: () => void;
  action?: { label: string; onPress: () => void };
  children: ReactNode;
}

/** A banner that slides in from above, and leaves by itself, by a tap or by a fling upwards. */
export function TopSnackBar({
  visible,
  duration = DEFAULT_DURATION_MS,
  onPress,
  onDismiss,
  action,
  children,
}: TopSnackBarProps) {
  const { top } = useSafeAreaInsets();
  const offset = useSharedValue(HIDDEN_Y);

  const [isHeld, setIsHeld] = useState(false);
  const [exit, setExit] = useState<'pressed' | 'dismissed' | 'over' | null>(null);
  const finish = useEffectEvent(() => (exit === 'pressed' ? onPress() : onDismiss()));

  useEffect(() => {
    if (!visible) return undefined;
    if (exit) {
      const end = () => finish();
      offset.set(
        withTiming(
          HIDDEN_Y,
          exit === 'over' ? { duration: SLIDE_MS, easing: LINGERS } : { duration: SLIDE_MS },
          finished => {
            if (finished) scheduleOnRN(end);
          },
        ),
      );
      return undefined;
    }
    offset.set(withTiming(0, { duration: isHeld ? motion.quickMs : SLIDE_MS }));
    if (isHeld) return undefined;
    const timer = setTimeout(() => setExit('over'), duration);
    return () => clearTimeout(timer);
  }, [visible, duration, isHeld, exit, offset]);

  // A touch also stops a snack that is on its way out, which would slip away from under the finger.
  const hold = () => {
    setIsHeld(true);
    setExit(null);
  };

  const style = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  // The card's place moves with it: Android hears no finger on what has left the view around it.
  const drop = useAnimatedStyle(() => ({ transform: [{ translateY: barDrop.get() }] }));
  if (!visible) return null;

  const fling = Gesture.Fling()
    .direction(Directions.UP)
    .runOnJS(true)
    .onEnd(() => setExit('dismissed'));
  const onPressAction = () => {
    onDismiss();
    action?.onPress();
  };

  return (
    <Animated.View style={[styles.place, { top: top + NAVBAR_HEIGHT + GAP }, drop]} pointerEvents="box-none">
      <GestureDetector gesture={fling}>
        <Animated.View style={[styles.card, style]} role="status">
          <PressableButton
            style={styles.content}
            onPressIn={hold}
            onPressOut={() => setIsHeld(false)}
            onPress={() => setExit('pressed')}
          >
            {children}
          </PressableButton>
          {action && (
            <PressableButton style={styles.action} onPress={onPressAction}>
              <Text style={styles.actionText}>{action.label}</Text>
            </PressableButton>
          )}
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

function SnackContent({ snack: { title, text, imageUrl, iconName, huddle } }: { snack: Snack }) {
  useSpoken([title, text].filter(Boolean).join(': '));
  return (
    <>
      {!!imageUrl && <Image source={imageUrl} style={styles.image} />}
      {isIconName(iconName) && <Icon name={iconName} size={28} color={palette.accent} />}
      {huddle && <HuddleIcon huddle={huddle} size={50} />}
      <View style={styles.texts}>
        {!!title && (
          <Text numberOfLines={1} style={styles.title}>
            {isolated(title)}
          </Text>
        )}
        {/* The app's own sentences are read to their end; what somebody wrote is only a preview. */}
        <Text numberOfLines={title ? 2 : 3} style={styles.text}>
          {title ? text : fromLeft(text)}
        </Text>
      </View>
    </>
  );
}

/** Shows the app's short messages, one after the other. */
export function GlobalSnackbar() {
  const dispatch = useDispatch();
  const snack = useTSelector(state => state.globalSnacks.snacks[0]);
  const isObsolete = useTSelector(
    ({ entities, convos }) =>
      entities.privateMessages.get(snack?.messagePk)?.active === false ||
      (!!snack?.convoPk && snack.convoPk === convos.onScreen),
  );
  useEffect(() => {
    if (isObsolete) dispatch(dequeueGlobalSnack());
    // The next one can be obsolete as well.
  }, [isObsolete, snack, dispatch]);
  // It keeps its place until the next one may come, so that of what waits meanwhile only the latest is shown.
  const [past, setPast] = useState<Snack>();
  const isPause = !!snack && snack === past;
  const isUrged = useTSelector(({ globalSnacks }) => !globalSnacks.snacks.every(isNews));
  useEffect(() => {
    if (!isPause) return undefined;
    const timer = setTimeout(() => dispatch(dequeueGlobalSnack()), isUrged ? 0 : PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isPause, isUrged, dispatch]);
  // What went wrong after somebody left the app would be told to nobody.
  const isAway = useAppStateStatus() === 'background';
  if (!snack || isObsolete || isPause || isAway) return null;
  const { linkUrl, dismissText, durationMs } = snack;
  const openLink = () => linkUrl && dispatch(openUrl({ url: linkUrl }));
  return (
    <TopLayer>
      <TopSnackBar
        key={snack.snackId}
        visible
        duration={durationMs}
        onDismiss={() => (isNews(snack) ? setPast(snack) : dispatch(dequeueGlobalSnack()))}
        onPress={() => {
          dispatch(dequeueGlobalSnack());
          openLink();
        }}
        action={dismissText ? { label: dismissText, onPress: openLink } : undefined}
      >
        <SnackContent snack={snack} />
      </TopSnackBar>
    </TopLayer>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 15, right: 15, zIndex: 10 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: theme.roundness,
    backgroundColor: palette.surface,
    // Sets it apart from cards of the same colour.
    borderWidth: 1,
    borderColor: palette.divider,
    shadowColor: 'black',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.4,
    shadowRadius: 12,
    elevation: 8,
  },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: theme.roundness,
  },
  image: { width: 40, height: 40, borderRadius: 20 },
  texts: { flex: 1 },
  title: { color: palette.text, fontSize: 16, fontWeight: '500' },
  text: { color: palette.text, fontSize: 15, lineHeight: 20 },
  action: { padding: 12, borderRadius: theme.roundness },
  actionText: { color: palette.accent, fontWeight: '600' },
});
