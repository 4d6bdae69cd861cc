import { StackActions, useNavigation, useRoute } from '@react-navigation/native';

/**
 * Takes the asking screen out of its stack, wherever it lies by then. Tells whether the user was still looking at it,
 * so that a slow answer leads nobody away from something else.
 */
export function useCloseScreen(): () => boolean {
  const navigation = useNavigation();
  const { key } = useRoute();
  return () => {
    const isInSight = navigation.isFocused();
    navigation.dispatch({ ...StackActions.pop(), source: key, target: navigation.getState()?.key });
    return isInSight;
  };
}
