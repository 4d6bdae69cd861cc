import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { memo, Suspense, type ReactNode } from 'react';

import { useComesAndGoes } from '../Components/Buttons/doubleTap';
import { screenBoundary } from '../Components/frame/ScreenBoundary';
import { ScreenPlaceholder } from '../Components/frame/ScreenPlaceholder';
import { palette } from '../foundation/theme';
import { KeyboardPlace } from './KeyboardPlace';
import { pageMotion } from './pageMotion';
import { routesIn, type NamedRoute } from './routeRules';

export const Stack = createNativeStackNavigator();

const baseOptions: NativeStackNavigationOptions = {
  headerShown: false,
  fullScreenGestureEnabled: true,
  contentStyle: [{ backgroundColor: palette.background }, pageMotion],
};

function Screen({ children }: { children: ReactNode }) {
  useComesAndGoes();
  return (
    <KeyboardPlace>
      <Suspense fallback={<ScreenPlaceholder />}>{children}</Suspense>
    </KeyboardPlace>
  );
}

/** What a screen itself waits for, or breaks on, stays inside of it. */
export const screenLayout = ({ route, children }: Parameters<typeof screenBoundary>[0]) =>
  screenBoundary({ route, children: <Screen>{children}</Screen> });

type Root = Pick<NamedRoute, 'name' | 'screen' | 'options' | 'initialParams'>;

export const toScreen = ({ name, screen, options, initialParams }: Root) => (
  <Stack.Screen key={name} name={name} component={screen} options={options} initialParams={initialParams} />
);

interface Options {
  withPlanChatScreens?: boolean;
  /** The stack lies in the map's sheet. */
  zadavVariant?: boolean;
  /** What lies around each screen. */
  layout?: typeof screenLayout;
  screenOptions?: NativeStackNavigationOptions;
}

const inMap = (route: NamedRoute): NamedRoute[] =>
  route.inMapSheet === false ? [] : [{ ...route, options: { ...route.options, ...route.inMapSheet } }];

/** A stack with first screens of its own and the detail screens that may open from anywhere. */
export function makeOkoStackNavigator(rootScreens: Root[], options: Options = {}) {
  const { withPlanChatScreens = false, zadavVariant = false, layout = screenLayout, screenOptions } = options;
  const planChatScreens = withPlanChatScreens ? routesIn('main') : [];
  const screens = [
    ...rootScreens,
    ...(zadavVariant ? planChatScreens.flatMap(inMap) : planChatScreens),
    ...routesIn('any'),
  ];
  return memo(function OkoStackNavigator() {
    return (
      <Stack.Navigator screenOptions={{ ...baseOptions, ...screenOptions }} screenLayout={layout}>
        {screens.map(toScreen)}
      </Stack.Navigator>
    );
  });
}

export const HomeStack = makeOkoStackNavigator(routesIn('feedTab'));
export const SearchStack = makeOkoStackNavigator(routesIn('exploreTab'));
export const ConvoStack = makeOkoStackNavigator(routesIn('convos'));
export const NotificationStack = makeOkoStackNavigator(routesIn('notifications'));
export const ProfileStack = makeOkoStackNavigator(routesIn('profile'));
