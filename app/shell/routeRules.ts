import { useEffect, type ComponentType } from 'react';
import { Platform } from 'react-native';

import { preloadCells } from '../Components/feeds/feedCells';
import type { LazyComponent } from '../Components/frame/lazyComponent';
import { LazyPotentialsPage } from '../Components/potentials/LazyPotentialsPage';
import { sleep } from '../foundation/timing';
import type { RouteRules } from '../navigation/helpers';
import type { RouteName } from '../state/navigationActions';
import type { ScreenRoute, Stack, TabStack } from './route';
import { routes } from './routes';

// Whoever goes through the table has a row's name and parameters at hand, though the types can't tell.
type AnyRoute = Omit<ScreenRoute<RouteName>, 'screen' | 'identity'> & {
  screen: ComponentType<object> & Partial<Pick<LazyComponent<object>, 'preload'>>;
  identity?: (params: object) => string | number | undefined;
  page?: RouteName;
};
const table = routes as unknown as Partial<Record<string, AnyRoute>>;

export type NamedRoute = AnyRoute & { name: RouteName };

/** The screens that open in a stack. */
export const routesIn = (stack: Stack): NamedRoute[] =>
  Object.entries(table).flatMap(([name, route]) =>
    route && [route.stack].flat().includes(stack) ? [{ ...route, name: name as RouteName }] : [],
  );

const TAB_STACKS: readonly unknown[] = [
  'feedTab',
  'exploreTab',
  'zadav',
  'convos',
  'notifications',
  'profile',
] satisfies TabStack[];

/** The routes around a screen that the tabs hold exactly once. */
function wayTo(name: RouteName): RouteName[] | undefined {
  const { page, stack } = table[name] ?? {};
  if (page) {
    const way = wayTo(page);
    return way && [...way, page];
  }
  return TAB_STACKS.includes(stack) ? ['mainStack', 'mainTabNav', stack as TabStack] : undefined;
}

/** Fetches the code of what a tab begins with. */
export const preloadTab = (tab: string) =>
  Object.values(table).forEach(route => route?.stack === tab && route.screen.preload?.());

/** What people open first stands first: on a slow line the last ones come seconds later. */
const OPENED_BY_MOST: readonly RouteName[] = [
  'convos',
  'messaging',
  'threadDetail',
  'planDetail',
  'planStoryViewer',
  'explorePage',
  'bubbleDetail',
  'peepDetailExtended',
  'notifications',
  'profile',
  'photoViewer',
  'contentCreationSheet',
  'matchModal',
  // Tells of failures.
  'tutorialModal',
  'friendRequests',
  'profileEdit',
  'settingsHome',
];

const PRELOAD_PAUSE_MS = 250;

const preload = (name: string) => table[name]?.screen?.preload?.();

/**
 * Fetches what people are likely to open next, so that no empty page stands in for it, and then quietly the rest. One
 * screen follows the other: on a slow line all at once would keep back the photos that somebody looks at.
 */
async function preloadScreens(preloadMap?: () => Promise<unknown>) {
  const common = OPENED_BY_MOST.map(name => () => preload(name));
  for (const fetchCode of [LazyPotentialsPage.preload, preloadCells, ...common, preloadMap])
    // Some browsers never ask again for a script that they could not fetch: a lost line must not cost all screens.
    if ((await fetchCode?.()) === false) return;
  // Phones have all code at hand.
  if (Platform.OS !== 'web') return;
  for (const name in table) {
    // All at once they would make the first lists that one scrolls stutter.
    await sleep(PRELOAD_PAUSE_MS);
    if ((await preload(name)) === false) return;
  }
}

/** What the app begins with has all of the line until then. */
const PRELOAD_DELAY_MS = 2500;

export function usePreload(preloadMap?: () => Promise<unknown>) {
  useEffect(() => {
    const timer = setTimeout(() => void preloadScreens(preloadMap), PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, [preloadMap]);
}

export const routeRules: RouteRules = {
  identityOf: (name, params) => params && table[name]?.identity?.(params),
  wayTo,
  preload,
};
