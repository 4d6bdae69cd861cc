import { NavigationContainer } from '@react-navigation/native';
import { useEffect } from 'react';
import { Platform, StatusBar, StyleSheet, View } from 'react-native';

import { GlobalSnackbar } from '../Components/overlays/GlobalSnackbar';
import { log } from '../foundation/log';
import { palette } from '../foundation/theme';
import { useWatchActivity } from '../hooks/activity';
import { useEventEmitterListener } from '../hooks/arrivals';
import { followRouteRules, navigate, navigationRef } from '../navigation/helpers';
import { backButton } from '../platform/backButton';
import { useArrivals, useContainer } from './appLife';
import { routeRules, routesIn } from './routeRules';
import { makeOkoStackNavigator, screenLayout, Stack } from './stacks';
import { OkoTabNavigator } from './Tabs';
import { modalOptions, toModalScreen } from './VXModal';

followRouteRules(routeRules);

// The page in front of its tabs moves by itself.
const tabs = {
  name: 'mainTabNav',
  screen: OkoTabNavigator,
  options: { contentStyle: { backgroundColor: palette.background } },
} as const;

const MainStack = makeOkoStackNavigator([tabs], {
  withPlanChatScreens: true,
  screenOptions: { freezeOnBlur: false },
});

const rootScreens = routesIn('root').map(toModalScreen);

const screens = {
  canGoBack: () => navigationRef.isReady() && navigationRef.canGoBack(),
  goBack: () => navigationRef.goBack(),
};

function useGameEnd() {
  useEventEmitterListener<{ score: number }>('okoGameFinished', ({ score }) => {
    log(`Got okoGame score: ${score}`);
    navigate('okoGameLeaderboard', { score });
  });
}

// Only iOS has the game; the platform never changes while the app runs.
const useGameEndWhereItExists = Platform.OS === 'ios' ? useGameEnd : () => {};

export default function RootNavigator() {
  useGameEndWhereItExists();
  useArrivals();
  useWatchActivity(true);
  useEffect(() => backButton.listen(screens), []);

  return (
    <View style={styles.root}>
      <StatusBar barStyle="light-content" animated />
      <NavigationContainer {...useContainer()}>
        <Stack.Navigator screenOptions={modalOptions} screenLayout={screenLayout}>
          <Stack.Screen name="mainStack" component={MainStack} />
          {rootScreens}
        </Stack.Navigator>
      </NavigationContainer>
      <GlobalSnackbar />
    </View>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
