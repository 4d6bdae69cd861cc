import { DarkTheme, NavigationContainer, type NavigationState } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useEffect, useRef } from 'react';
import { Platform, StatusBar, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { getFCMToken } from '../api/deviceInfo';
import { GlobalSnackbar } from '../Components/overlays/GlobalSnackbar';
import { logScreenView } from '../foundation/analytics';
import { log, logError } from '../foundation/log';
import { palette } from '../foundation/theme';
import { useWatchActivity } from '../hooks/activity';
import { useEventEmitterListener, useHandleNotifications, useHandleUrls } from '../hooks/arrivals';
import { backButton } from '../platform/backButton';
import { permissions } from '../platform/permissions';
import { push } from '../platform/push';
import { splash } from '../platform/splash';
import type { PromptModal } from '../state/slices/plans';
import { updateRemoteNotificationStatus } from '../state/slices/user';
import { followRouteRules, getCurrentRoute, navigate, navigationRef } from '../navigation/helpers';
import { openLaunchLink } from './launchLink';
import { cardMotion, followPages } from './pageMotion';
import { hasScreen, routeRules, routesIn } from './routeRules';
import { preloadScreens } from './routes';
import { makeOkoStackNavigator, screenLayout, Stack, toScreen } from './stacks';
import { OkoTabNavigator } from './Tabs';
import { withModal } from './VXModal';

followRouteRules(routeRules);

const MainStack = makeOkoStackNavigator([{ name: 'mainTabNav', screen: OkoTabNavigator }], {
  withPlanChatScreens: true,
  screenOptions: { freezeOnBlur: false },
});

const rootOptions: NativeStackNavigationOptions = {
  headerShown: false,
  gestureEnabled: false,
  presentation: 'transparentModal',
  contentStyle: [{ backgroundColor: palette.backdrop }, cardMotion],
  animation: 'fade',
  freezeOnBlur: false,
};

const rootScreens = routesIn('root').map(({ screen, outsideTap, ...route }) =>
  toScreen({ ...route, screen: outsideTap ? withModal(screen, outsideTap === 'closes') : screen }),
);

// Nobody is led unasked to a page that comes with a later version.
const prompts: PromptModal[] = hasScreen('planStoryCreatorInitial') ? ['planStoryCreator'] : [];

/** The first feed has all of the line until then. */
const PRELOAD_DELAY_MS = 2500;

/** Popping a stack's first entry changes nothing, which is no mistake. */
const ignore = () => {};

const navigationTheme = {
  ...DarkTheme,
  colors: { ...DarkTheme.colors, background: 'transparent', text: palette.text },
};

const screens = {
  canGoBack: () => navigationRef.isReady() && navigationRef.canGoBack(),
  goBack: () => navigationRef.goBack(),
};

/** Tells the server where push messages reach this device, and whether they may. */
function useSyncPushStatus() {
  const dispatch = useDispatch();
  useEffect(() => {
    const unsubscribe = push.onTokenRefresh(fcmToken => {
      if (!fcmToken) return;
      log('The push token was refreshed');
      dispatch(updateRemoteNotificationStatus({ fcmToken }));
    });
    Promise.all([getFCMToken(), permissions.checkNotifications()]).then(
      ([fcmToken, { status }]) =>
        dispatch(
          updateRemoteNotificationStatus({
            fcmToken,
            notificationsEnabled: status === 'granted' || status === 'limited',
          }),
        ),
      (error: unknown) => logError(error, { notifyBugsnag: true }),
    );
    return unsubscribe;
  }, [dispatch]);
}

function useGameEnd() {
  useEventEmitterListener<{ score: number }>('okoGameFinished', ({ score }) => {
    log(`Got okoGame score: ${score}`);
    navigate('okoGameLeaderboard', { score });
  });
}

// Only iOS has the game; the platform never changes while the app runs.
const useGameEndWhereItExists = Platform.OS === 'ios' ? useGameEnd : () => {};

export default function RootNavigator() {
  const dispatch = useDispatch();
  useSyncPushStatus();
  useGameEndWhereItExists();
  useHandleNotifications();
  useHandleUrls();
  useWatchActivity(true, prompts);
  useEffect(() => backButton.listen(screens), []);
  useEffect(() => {
    const timer = setTimeout(preloadScreens, PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  const lastScreen = useRef<string>(undefined);
  const onStateChange = (state?: NavigationState) => {
    followPages(state);
    backButton.refresh();
    const name = getCurrentRoute()?.name;
    if (name && name !== lastScreen.current) logScreenView(name);
    lastScreen.current = name;
  };

  const onReady = () => {
    backButton.refresh();
    openLaunchLink(dispatch)
      .catch(logError)
      .finally(() => splash.hide());
  };

  return (
    <View style={styles.root}>
      <StatusBar barStyle="light-content" animated />
      <NavigationContainer
        ref={navigationRef}
        theme={navigationTheme}
        onReady={onReady}
        onStateChange={onStateChange}
        documentTitle={{ enabled: false }}
        onUnhandledAction={ignore}
      >
        <Stack.Navigator screenOptions={rootOptions} screenLayout={screenLayout}>
          <Stack.Screen name="mainStack" component={MainStack} />
          {rootScreens}
        </Stack.Navigator>
      </NavigationContainer>
      <GlobalSnackbar />
    </View>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
