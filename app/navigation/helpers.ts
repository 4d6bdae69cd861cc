import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  type NavigationAction,
  type NavigationState,
} from '@react-navigation/native';
import type { GestureResponderEvent } from 'react-native';

import { log, pp, rlog } from '../foundation/log';
import { withoutCredentials } from '../foundation/redact';
import type {
  ExploreTab,
  PopRequest,
  RouteName,
  RouteParams,
  RouteRequest,
} from '../state/navigationActions';
import type { Pk } from '../state/records';
import { followRoutes, type RouteState } from '../state/sequels';
import {
  openInTabs,
  resolveClosing,
  resolveRequest,
  resolveReturn,
  resolveUpdate,
  type IdentityOf,
  type ScreenRequest,
} from './resolve';
import { followCards, msUntilTurn } from './windowTurns';

/** The app's one navigation container. */
export const navigationRef = createNavigationContainerRef<RouteParams>();
const readRoot = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined);
followRoutes(readRoot);

/** What the route table says about finding a screen again. */
export interface RouteRules {
  identityOf: IdentityOf;
  /** The routes around a screen that the tabs hold exactly once. */
  wayTo: (name: RouteName) => readonly RouteName[] | undefined;
  /** Fetches a screen's code, so that it is there when the screen opens. */
  preload: (name: RouteName) => void;
}

let rules: RouteRules = {
  identityOf: () => undefined,
  wayTo: () => undefined,
  preload: () => {},
};

/** The table lies in the shell, above this floor, and is handed down. */
export const followRouteRules = (given: RouteRules) => {
  rules = given;
};

const NAME_WIDTH = 25;
const BUBBLE_PAGES = ['bubbleDetail', 'bubbleInfo', 'bubbleModTools', 'bubbleEdit'];

function dispatchFor(what: string, resolve: (root: NavigationState) => NavigationAction[]) {
  const root = readRoot();
  if (root) resolve(root).forEach(action => navigationRef.dispatch(action));
  else log(`Trying to ${what} but navigation ref isn't ready.`, true);
}

navigationRef.addListener('state', ({ data }) => followCards(data.state?.index ?? 0));

const request = (screen: ScreenRequest & { name: RouteName }) =>
  dispatchFor(`navigate to route "${screen.name}"`, root => {
    const way = rules.wayTo(screen.name);
    const actions = way ? [openInTabs(way, screen)] : resolveRequest(root, screen, rules.identityOf);
    const closesCard = root.index > 0 && (!!way || (actions.length > 1 && actions[0].target === root.key));
    const waitMs = msUntilTurn(screen.name, root, closesCard);
    if (waitMs === 0) return actions;
    setTimeout(() => request(screen), waitMs);
    return closesCard ? [{ ...StackActions.popToTop(), target: root.key }] : [];
  });

/** Asks for a screen by name; one that is open already is returned to. */
export const navigate = <N extends RouteName>(...[name, params]: RouteRequest<N>) =>
  request({ name, params });

/** Opens a screen in the map's sheet, wherever the user is. */
export const navigateInMap = <N extends RouteName>(...[name, params]: RouteRequest<N>) =>
  dispatchFor(`open "${name}" in the map`, () => [
    openInTabs(rules.wayTo('zadav') ?? [], { name, params, isAbove: true }),
  ]);

/** For a button that opens a screen: the screen's code is on its way from the first touch on. */
export const opens = <N extends RouteName>(...[name, params]: RouteRequest<N>) => ({
  onPressIn: () => rules.preload(name),
  onPress: () => request({ name, params }),
});

/** Returns to the open screen of that name and changes some of its parameters. */
export const navigateMerging = <N extends RouteName>(name: N, params: Partial<RouteParams[N]>) =>
  request({ name, params, merge: true });

/** Changes some parameters of an open screen, and leaves the user where they are; nothing once it is closed. */
export const updateScreen = <N extends RouteName>(name: N, params: Partial<RouteParams[N]>) =>
  dispatchFor(`update route "${name}"`, root => resolveUpdate(root, name, params));

/** Returns to one certain screen and changes some of its parameters. */
export const returnTo = (key: string, params: object) =>
  dispatchFor(`return to route "${key}"`, root => resolveReturn(root, key, params));

/** Takes a screen out of its stack, also from under others; nothing once it is closed. */
export const closeScreen = (name: RouteName, key?: string) =>
  dispatchFor(`close route "${name}"`, root =>
    resolveClosing(root, route => route.name === name && (!key || route.key === key)),
  );

/**
 * Always adds an entry to the stack.
 * @public
 */
export const push = <N extends RouteName>(...[name, params]: RouteRequest<N>) =>
  dispatchFor(`push route "${name}"`, () => [StackActions.push(name, params as object | undefined)]);

export const navPop = ({ toTop = false, key = '', count = 1 }: PopRequest = {}) =>
  dispatchFor('pop route', () => {
    const openKey = getCurrentRoute()?.key;
    if (key && openKey !== key) {
      log(`Not popping route, key does not match: ${key} ${openKey}`, true);
      return [];
    }
    if (!navigationRef.canGoBack()) return [];
    return [toTop ? StackActions.popToTop() : StackActions.pop(count || 1)];
  });

/** Closes the pages of a community, wherever they are open. */
export const closeBubble = ({ bubbleId }: { bubbleId: Pk }) =>
  dispatchFor('close a community', root =>
    resolveClosing(
      root,
      ({ name, params }) =>
        BUBBLE_PAGES.includes(name) && (params as { bubbleId?: Pk } | undefined)?.bubbleId === bubbleId,
    ),
  );

export function resetNav(name: RouteName = 'feed') {
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name }] }));
  else rlog.error('Cannot reset navigation, not yet ready');
}

export function getRootState() {
  const root = readRoot();
  if (!root) log('Cannot get navigation state.', true);
  return root ?? null;
}

export const getCurrentRoute = () => (getRootState() ? navigationRef.getCurrentRoute() : undefined);

/** The names along the focused chain. */
export function getRouteNameList(state?: RouteState | null): string[] {
  if (!state) return [];
  const route = state.routes[state.index ?? state.routes.length - 1];
  return [route.name, ...getRouteNameList(route.state)];
}

export const getRootRouteNameList = () => getRouteNameList(getRootState());
export const getTopRouteName = () => getRootRouteNameList().at(-1) ?? null;

/**
 * Opens one of the explore page's tabs, with the page's first tab beneath.
 * @public
 */
export const navigateToExplore = (
  screen: ExploreTab,
  params?: RouteParams[ExploreTab],
  searchTextInitial?: string,
) => navigate('explorePage', { screen, initial: false, searchTextInitial, params });

/** @public */
export function printNavState(full = false) {
  const root = getRootState();
  if (!root || root.stale) {
    rlog.debug(root ? `STALE: \n ${pp(root)}` : pp(root));
    return;
  }
  rlog.debug('----------Nav State---------');
  if (full) rlog.debug(pp(withoutCredentials(root)));
  else
    for (let state: RouteState | undefined = root; state;) {
      const focused: RouteState['routes'][number] = state.routes[state.index ?? 0];
      rlog.debug(
        state.routes
          .map(route => (route === focused ? `||${route.name}||` : route.name).padEnd(NAME_WIDTH))
          .join(''),
      );
      state = focused.state;
    }
  rlog.debug('-------------------\n');
}

export const showShareSheet = (params: RouteParams['shareSheet']) => navigate('shareSheet', params);

/** Stands for the story that explains stories among the plans of the viewer. */
export const TUTORIAL_STORY = -1;

/** Opens the tutorial story out of the pressed story circle. */
export function showStoryTutorial(event: GestureResponderEvent | null, size: number, boxWidth: number) {
  const { pageX = 0, pageY = 0, locationX = 0, locationY = 0 } = event?.nativeEvent ?? {};
  navigate('planStoryViewer', {
    navigatingCoords: {
      x: pageX - locationX + boxWidth / 2,
      y: pageY - locationY + size / 2,
      width: size,
      height: size,
    },
    planIds: [TUTORIAL_STORY],
    initialSelectedPlanIndex: 0,
  });
}
