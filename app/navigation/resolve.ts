import {
  CommonActions,
  StackActions,
  type NavigationAction,
  type NavigationState,
} from '@react-navigation/native';

import { isEqual } from '../state/equality';

type Route = NavigationState['routes'][number];
type Params = object | undefined;

/** Names what a route shows; two requests with the same identity mean the same entry. */
export type IdentityOf = (name: string, params: Params) => string | number | undefined;

export interface ScreenRequest {
  name: string;
  params?: Params;
  /** The open screen keeps those of its parameters that are not named. */
  merge?: boolean;
  /** Lies above its stack's first screen. */
  isAbove?: boolean;
}

/** The navigator inside a route, once it has been drawn. */
const insideOf = ({ state }: Route) => (state?.stale === false ? state : undefined);

/** The states from this one down to the innermost focused one. */
function focusedChain(state: NavigationState): NavigationState[] {
  const inner = insideOf(state.routes[state.index]);
  return [state, ...(inner ? focusedChain(inner) : [])];
}

/**
 * The states from this one down to the navigator that takes a request: the innermost focused one that can, else
 * the nearest one around, else one that lies under what is on screen.
 */
function findTaker(
  state: NavigationState,
  canTake: (state: NavigationState) => boolean,
): NavigationState[] | undefined {
  const chain = focusedChain(state);
  const taker = chain.findLastIndex(canTake);
  if (taker >= 0) return chain.slice(0, taker + 1);
  for (let level = chain.length - 1; level >= 0; level--)
    for (const route of chain[level].routes.toReversed()) {
      const inner = insideOf(route);
      const below = inner && inner !== chain[level + 1] && findTaker(inner, canTake);
      if (below) return [...chain.slice(0, level + 1), ...below];
    }
  return undefined;
}

/** Brings the route that matches to the front of its navigator. */
function uncover(state: NavigationState, isIt: (route: Route) => boolean): NavigationAction[] {
  const index = state.routes.findIndex(isIt);
  const covering = state.index - index;
  if (covering === 0) return [];
  const action =
    state.type === 'stack' ? StackActions.pop(covering) : CommonActions.navigate(state.routes[index].name);
  return [{ ...action, target: state.key }];
}

const uncoverAll = (path: NavigationState[]) =>
  path.slice(0, -1).flatMap((state, level) => uncover(state, route => route.state === path[level + 1]));

function openInStack(
  state: NavigationState,
  { name, params, merge }: ScreenRequest,
  identityOf: IdentityOf,
): NavigationAction[] {
  const identity = identityOf(name, params);
  const isSame = (route: Route) =>
    route.name === name && (merge || (identity !== undefined && identityOf(name, route.params) === identity));
  const index = state.routes.findLastIndex(isSame);
  if (index >= 0) {
    const routes = state.routes.slice(0, index + 1);
    routes[index] = { ...routes[index], params: merge ? { ...routes[index].params, ...params } : params };
    return [{ ...CommonActions.reset({ ...state, routes, index }), target: state.key }];
  }
  const current = state.routes[state.index];
  // The second tap of a quick double tap asks for what is already there.
  if (current.name === name && isEqual(current.params, params)) return [];
  return [{ ...StackActions.push(name, params), target: state.key }];
}

/** What to dispatch for a request by name; nothing when no open navigator knows the name. */
export function resolveRequest(
  root: NavigationState,
  request: ScreenRequest,
  identityOf: IdentityOf,
): NavigationAction[] {
  const path = findTaker(root, ({ routeNames }) => routeNames.includes(request.name));
  if (!path) return [];
  const taker = path[path.length - 1];
  const { name, params, merge } = request;
  const opening =
    taker.type === 'stack'
      ? openInStack(taker, request, identityOf)
      : [{ ...CommonActions.navigate(name, params, { merge }), target: taker.key }];
  return [...uncoverAll(path), ...opening];
}

/** What to dispatch to return to one certain route and change some of its parameters. */
export function resolveReturn(root: NavigationState, key: string, params: object): NavigationAction[] {
  const isIt = (route: Route) => route.key === key;
  const path = findTaker(root, ({ routes }) => routes.some(isIt));
  if (!path) return [];
  const taker = path[path.length - 1];
  return [
    ...uncoverAll(path),
    ...uncover(taker, isIt),
    { ...CommonActions.setParams(params), source: key, target: taker.key },
  ];
}

/** What to dispatch to change some parameters of the open screens of a name, wherever they lie. */
export const resolveUpdate = (state: NavigationState, name: string, params: object): NavigationAction[] =>
  state.routes.flatMap(route => {
    if (route.name === name)
      return [{ ...CommonActions.setParams(params), source: route.key, target: state.key }];
    const inner = insideOf(route);
    return inner ? resolveUpdate(inner, name, params) : [];
  });

/** What to dispatch to take routes out of their stacks, whatever lies above them. */
export const resolveClosing = (state: NavigationState, isIt: (route: Route) => boolean): NavigationAction[] =>
  state.routes.flatMap(route => {
    const inner = insideOf(route);
    if (state.type === 'stack' && isIt(route))
      return [{ ...StackActions.pop(), source: route.key, target: state.key }];
    return inner ? resolveClosing(inner, isIt) : [];
  });

/** Opens a screen that the tabs hold once, whether or not its tab was ever opened: closes all that lies above. */
export function openInTabs(
  way: readonly string[],
  { name, params, merge, isAbove = false }: ScreenRequest,
): NavigationAction {
  const target = { screen: name, params, merge, pop: true, initial: !isAbove };
  const request = way.reduceRight<{ screen: string; params: Params }>(
    (inner, screen) => ({ screen, params: inner, pop: true }),
    target,
  );
  return CommonActions.navigate(request.screen, request.params, { pop: true });
}
