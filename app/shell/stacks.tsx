import type { ParamListBase } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
  type NativeStackOptionsArgs,
} from '@react-navigation/native-stack';
import { memo, Suspense, useLayoutEffect, type ReactNode } from 'react';
import { Keyboard, Platform } from 'react-native';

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

function Screen({ options, children }: { options: object; children: ReactNode }) {
  useComesAndGoes();
  const isOverPage = 'presentation' in options && options.presentation === 'transparentModal';
  // A phone's keyboard would stay with the page below, and cover this one. Whoever writes here gets one after this.
  useLayoutEffect(() => {
    if (Platform.OS !== 'web' && isOverPage) Keyboard.dismiss();
  }, [isOverPage]);
  return (
    <KeyboardPlace>
      <Suspense fallback={<ScreenPlaceholder />}>{children}</Suspense>
    </KeyboardPlace>
  );
}

type LayoutArgs = Parameters<typeof screenBoundary>[0] & { options?: object };

/** What a screen itself waits for, or breaks on, stays inside of it. */
export const screenLayout = ({ route, options = {}, children }: LayoutArgs) =>
  screenBoundary({ route, children: <Screen options={options}>{children}</Screen> });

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

/** An iPhone shows such a screen in a window of its own, over everything. */
const hasOwnWindow = ({ options }: Pick<Root, 'options'>) =>
  Platform.OS === 'ios' && options?.presentation === 'transparentModal';

const OVER_WINDOW = { presentation: 'transparentModal' } as const;

/** Whatever opened out of a window would scroll with the map's sheet, which lies hidden below. */
const inMap = (route: NamedRoute): NamedRoute[] =>
  route.inMapSheet === false || hasOwnWindow(route)
    ? []
    : [{ ...route, options: { ...route.options, ...route.inMapSheet } }];

/** A stack with first screens of its own and the detail screens that may open from anywhere. */
export function makeOkoStackNavigator(rootScreens: Root[], options: Options = {}) {
  const { withPlanChatScreens = false, zadavVariant = false, layout = screenLayout, screenOptions } = options;
  const planChatScreens = withPlanChatScreens ? routesIn('main') : [];
  const screens = [
    ...rootScreens,
    ...(zadavVariant ? planChatScreens.flatMap(inMap) : planChatScreens),
    ...routesIn('any'),
  ];
  const windows = screens.filter(hasOwnWindow).map(({ name }): string => name);
  const optionsOf = ({ route, navigation }: NativeStackOptionsArgs<ParamListBase>) => {
    const { routes } = navigation.getState();
    const lowest = routes.findIndex(({ name }) => windows.includes(name));
    const isOverWindow = lowest >= 0 && routes.findIndex(({ key }) => key === route.key) > lowest;
    // Else an iPhone makes it a card: a finger that pulls its list closes it, and the keyboard covers its end.
    return { ...baseOptions, ...screenOptions, ...(isOverWindow && OVER_WINDOW) };
  };
  return memo(function OkoStackNavigator() {
    return (
      <Stack.Navigator screenOptions={optionsOf} screenLayout={layout}>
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
