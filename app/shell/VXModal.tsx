/*
 * Turns route descriptions into screens and wraps those that set outsideTap in a card that answers
 * taps beside it. The choice is made once for each route, and reaches the card as a boolean. The
 * options for such routes keep the page below visible through a dimmed ground.
 */
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { memo, type ComponentType, type ReactNode } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { OutsidePress } from '../Components/overlays/OutsidePress';
import { palette } from '../foundation/theme';
import { popRoute } from '../state/navigationActions';
import { cardMotion } from './pageMotion';
import type { NamedRoute } from './routeRules';
import { toScreen } from './stacks';

/** Lays a card over the screen; a tap beside it closes it, or only hides the keyboard. */
function VXModal({
  children,
  outsideTapDismisses = false,
}: {
  children: ReactNode;
  outsideTapDismisses?: boolean;
}) {
  const dispatch = useDispatch();
  const { top, bottom } = useSafeAreaInsets();
  const onPressOutside = () => {
    if (outsideTapDismisses) dispatch(popRoute());
    else Keyboard.dismiss();
  };
  // OutsidePress comes before the children, so they lie above it and it gets only the taps that
  // miss them.
  return (
    <View style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
      <OutsidePress onPress={onPressOutside} />
      {children}
    </View>
  );
}

/**
 * Each call makes a new component type, so it belongs where routes are set up; called while
 * drawing, it would reset the screen's state.
 */
function withModal<P extends object>(Screen: ComponentType<P>, outsideTapDismisses: boolean) {
  return memo(function ModalScreen(props: P) {
    return (
      <VXModal outsideTapDismisses={outsideTapDismisses}>
        <Screen {...props} />
      </VXModal>
    );
  });
}

/** What opens over a whole screen, which stays in sight. */
export const modalOptions: NativeStackNavigationOptions = {
  headerShown: false,
  gestureEnabled: false,
  presentation: 'transparentModal',
  contentStyle: [{ backgroundColor: palette.backdrop }, cardMotion],
  animation: 'fade',
  freezeOnBlur: false,
};

/**
 * Without outsideTap the screen stays unwrapped; "closes" pops the route, and any other set value
 * only hides the keyboard.
 */
export const toModalScreen = ({ screen, outsideTap, ...route }: NamedRoute) =>
  toScreen({ ...route, screen: outsideTap ? withModal(screen, outsideTap === 'closes') : screen });

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center' },
});
