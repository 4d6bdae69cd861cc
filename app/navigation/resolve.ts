import {
  CommonActions,
  StackActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';

import { isEqual } from '../state/equality';

type State = NavigationState | PartialState<NavigationState>;
type Route = State['routes'][number];
type Params = object | undefined;

/** Names what a route shows; two requests with the same identity mean the same entry. */
export type IdentityOf = (name: string, params: Params) => string | number | undefined;

const focusedRoute = (state: State): Route => state.routes[state.index ?? state.routes.length - 1];

/** The states from the root down to the innermost focused one. */
export function focusedChain(root: State): State[] {
  const chain = [root];
  for (let next = focusedRoute(root).state; next; next = focusedRoute(next).state) chain.push(next);
  return chain;
}

const declares = (state: State, name: string) => !!(state as NavigationState).routeNames?.includes(name);

function findBelow(state: State, name: string, path: State[] = []): State[] | undefined {
  for (const route of state.routes) {
    if (!route.state) continue;
    if (declares(route.state, name)) return [...path, state, route.state];
    const found = findBelow(route.state, name, [...path, state]);
    if (found) return found;
  }
  return undefined;
}

/** What the stack becomes when a route is asked for: back to its entry, or one entry more. */
function inStack(
  state: NavigationState,
  name: string,
  params: Params,
  identityOf: IdentityOf,
): NavigationAction | null {
  const identity = identityOf(name, params);
  const index =
    identity === undefined
      ? -1
      : state.routes.findLastIndex(
          route => route.name === name && identityOf(name, route.params) === identity,
        );
  if (index >= 0) {
    const routes = state.routes.slice(0, index + 1);
    routes[index] = { ...routes[index], params };
    return { ...CommonActions.reset({ ...state, routes, index }), target: state.key };
  }
  const current = focusedRoute(state);
  // The second tap of a quick double tap asks for what is already there.
  if (current.name === name && isEqual(current.params, params)) return null;
  return { ...StackActions.push(name, params), target: state.key };
}

/**
 * What to dispatch for a request by name. The innermost focused navigator that knows the name takes it, else
 * the nearest enclosing one; a name that is only known further down is opened there, and what lies above goes.
 */
export function resolveRequest(
  root: NavigationState,
  name: string,
  params: Params,
  identityOf: IdentityOf,
): NavigationAction[] {
  const enclosing = focusedChain(root).findLast(state => declares(state, name));
  const path = enclosing ? [enclosing] : findBelow(root, name);
  if (!path) return [];
  const target = path[path.length - 1] as NavigationState;
  const actions: (NavigationAction | null)[] = path.slice(0, -1).map((state, level) => {
    const child = path[level + 1];
    const index = state.routes.findIndex(route => route.state === child);
    const { type, key } = state as NavigationState;
    if (type !== 'stack') return { ...CommonActions.navigate(state.routes[index].name), target: key };
    const above = state.routes.length - 1 - index;
    return above > 0 ? { ...StackActions.pop(above), target: key } : null;
  });
  actions.push(
    target.type === 'stack'
      ? inStack(target, name, params, identityOf)
      : { ...CommonActions.navigate({ name, params, merge: true }), target: target.key },
  );
  return actions.filter(action => action !== null);
}
