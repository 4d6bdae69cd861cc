import { StackActions } from '@react-navigation/native';

import { useNavigationOptional, useRouteOptional } from './renders';

/**
 * Takes the asking screen out of its stack, wherever it lies by then. Tells whether the user was still looking at it,
 * so that a slow answer leads nobody away from something else.
 */
export function useCloseScreen(): () => boolean {
  const navigation = useNavigationOptional();
  const route = useRouteOptional();
  return () => {
    if (!navigation || !route) return false;
    const isInSight = navigation.isFocused();
    navigation.dispatch({ ...StackActions.pop(), source: route.key, target: navigation.getState()?.key });
    return isInSight;
  };
}
