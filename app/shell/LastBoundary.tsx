/*
 * Draws the whole app inside a boundary and, when that gives up, puts a plain page with one or two
 * buttons in its place. The boundary hands its fallback a function to try again, which both
 * buttons end up calling. The fallback takes the login state from the store, so all of this has to
 * stay inside the redux Provider.
 */
import { useEffect, type ReactNode } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoTextButton } from '../Components/Buttons/OkoTextButton';
import { Boundary } from '../Components/frame/Boundary';
import { zephoraOko1 } from '../foundation/images';
import { AUTH_STATES } from '../foundation/session';
import { palette } from '../foundation/theme';
import { type } from '../foundation/type';
import { useTSelector } from '../hooks/useTSelector';
import { splash } from '../platform/splash';
import { selectAuthState } from '../state/selectors/core';
import { logout } from '../state/slices/user';

function BrokenApp({ onTryAgain }: { onTryAgain: () => void }) {
  const dispatch = useDispatch();
  const isLoggedIn = useTSelector(selectAuthState) === AUTH_STATES.LOGGED_IN;
  // The page that would have hidden the splash may never have been drawn, and this one would stay
  // unseen behind it.
  useEffect(() => splash.hide(), []);
  const logOut = () => {
    // The order counts: the app is drawn again only after the logout has gone through the store,
    // so it doesn't start once more from the state it broke on.
    dispatch(logout());
    onTryAgain();
  };
  return (
    <View style={styles.screen}>
      <Image source={zephoraOko1} resizeMode="contain" style={styles.mascot} aria-hidden />
      <Text role="alert" style={type.body}>
        Something went wrong.
      </Text>
      {/* Buttons with icons would bring all icons into the first load. */}
      <OkoTextButton text="Try again" onPress={onTryAgain} style={styles.button} />
      {isLoggedIn && <OkoTextButton text="Log Out" onPress={logOut} style={styles.button} />}
    </View>
  );
}

/** Holds the whole app. What was stored may be what breaks it, and leaves with the user. */
export const LastBoundary = ({ children }: { children: ReactNode }) => (
  <Boundary name="the app" renderFallback={tryAgain => <BrokenApp onTryAgain={tryAgain} />}>
    {children}
  </Boundary>
);

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 16,
    backgroundColor: palette.background,
  },
  button: { width: 200 },
  mascot: { width: 96, height: 96 },
});
