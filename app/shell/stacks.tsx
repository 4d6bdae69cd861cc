import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { memo, Suspense, type ReactElement } from 'react';

import { LoadingModal } from '../Components/overlays/LoadingModal';
import { palette } from '../foundation/theme';
import type { RouteName } from '../state/navigationActions';
import { commonRoutes, planChatRoutes, type RouteSpec } from './routes';
import { screenOf, type Screen } from './screens';

export const Stack = createNativeStackNavigator();

const baseOptions: NativeStackNavigationOptions = {
  headerShown: false,
  fullScreenGestureEnabled: true,
  contentStyle: { backgroundColor: palette.background },
};

/** Shows the loading logo while a screen's code arrives. */
export const screenLayout = ({ children }: { children: ReactElement }) => (
  <Suspense fallback={<LoadingModal />}>{children}</Suspense>
);

interface RootScreen {
  name: RouteName;
  screen?: Screen;
  options?: NativeStackNavigationOptions;
}

interface Options {
  withPlanChatScreens?: boolean;
  /** The stack lies in the map's sheet. */
  zadavVariant?: boolean;
  screenOptions?: NativeStackNavigationOptions;
}

const toScreen = ({ name, options, initialParams }: RouteSpec) => (
  <Stack.Screen
    key={name}
    name={name}
    component={screenOf(name)}
    options={options}
    initialParams={initialParams}
  />
);

/** A stack with a first screen of its own and the detail screens that may open from anywhere. */
export function makeOkoStackNavigator(root: RootScreen, options: Options = {}) {
  const { withPlanChatScreens = false, zadavVariant = false, screenOptions } = options;
  return memo(function OkoStackNavigator() {
    return (
      <Stack.Navigator screenOptions={{ ...baseOptions, ...screenOptions }} screenLayout={screenLayout}>
        <Stack.Screen
          name={root.name}
          component={root.screen ?? screenOf(root.name)}
          options={root.options}
        />
        {withPlanChatScreens && planChatRoutes(zadavVariant).map(toScreen)}
        {commonRoutes.map(toScreen)}
      </Stack.Navigator>
    );
  });
}

export const HomeStack = makeOkoStackNavigator({ name: 'feed', options: { freezeOnBlur: false } });
export const SearchStack = makeOkoStackNavigator({ name: 'explorePage' });
export const ConvoStack = makeOkoStackNavigator({ name: 'convos' });
export const NotificationStack = makeOkoStackNavigator({ name: 'notifications' });
export const ProfileStack = makeOkoStackNavigator({ name: 'profile' });
