/*
 * Hands the route rules to the navigation helpers on loading, and builds the component that holds
 * all navigation. The cards and sheets of the root stack lie over mainStack, which begins with the
 * screen given to makePages. Call makePages outside of rendering: each call makes a new component
 * type, and React would mount everything anew.
 */
import { NavigationContainer } from '@react-navigation/native';
import { useEffect, type ComponentType } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';

import { GlobalSnackbar } from '../Components/overlays/GlobalSnackbar';
import { palette } from '../foundation/theme';
import { followRouteRules, navigationRef } from '../navigation/helpers';
import { backButton } from '../platform/backButton';
import { useArrivals, useContainer } from './appLife';
import { routeRules, routesIn } from './routeRules';
import { makeOkoStackNavigator, screenLayout, Stack } from './stacks';
import { modalOptions, toModalScreen } from './VXModal';

followRouteRules(routeRules);

const rootScreens = routesIn('root').map(toModalScreen);

/** All that can be opened, above what the app begins with. */
export function makePages(First: ComponentType, canGoBack = () => navigationRef.canGoBack()) {
  // The page in front of its tabs moves by itself.
  const first = {
    name: 'mainTabNav',
    screen: First,
    options: { contentStyle: { backgroundColor: palette.background } },
  } as const;
  // Made here and not in Pages, so that a render keeps the same navigator and its screens keep
  // their state.
  const MainStack = makeOkoStackNavigator([first], {
    withPlanChatScreens: true,
    screenOptions: { freezeOnBlur: false },
  });
  const way = {
    // A canGoBack that was passed in is asked only once the container is ready.
    canGoBack: () => navigationRef.isReady() && canGoBack(),
    goBack: () => navigationRef.goBack(),
  };
  return function Pages() {
    useArrivals();
    useEffect(() => backButton.listen(way), []);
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
  };
}

const styles = StyleSheet.create({ root: { flex: 1 } });
