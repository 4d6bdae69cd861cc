import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../Components/Buttons/Button';
import { Boundary } from '../Components/frame/Boundary';
import { LoadFailure } from '../Components/lists/LoadFailure';
import { AUTH_STATES } from '../foundation/session';
import { palette } from '../foundation/theme';
import { useTSelector } from '../hooks/useTSelector';
import { splash } from '../platform/splash';
import { selectAuthState } from '../state/selectors/core';
import { logout } from '../state/slices/user';

function BrokenApp({ onTryAgain }: { onTryAgain: () => void }) {
  const dispatch = useDispatch();
  const isLoggedIn = useTSelector(selectAuthState) === AUTH_STATES.LOGGED_IN;
  useEffect(() => splash.hide(), []);
  const logOut = () => {
    dispatch(logout());
    onTryAgain();
  };
  return (
    <View style={styles.screen}>
      <LoadFailure text="Something went wrong." onTryAgain={onTryAgain} />
      {isLoggedIn && <Button text="Log Out" mode="text" color={palette.text} onPress={logOut} />}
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
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: palette.background },
});
