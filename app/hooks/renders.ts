/* eslint-disable react/refs -- remembering what an earlier render saw is what these are for */
import {
  NavigationContext,
  NavigationRouteContext,
  useIsFocused,
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import {
  useCallback,
  useContext,
  useEffect,
  useRef,
  useState,
  useSyncExternalStore,
  type DependencyList,
  type RefObject,
} from 'react';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';

import { onOutdated } from '../api/line';
import { useEffectEvent } from './useEffectEvent';

/** The value of the previous render; null in the first one. */
export function usePrevious<T>(value: T): T | null {
  const previous = useRef<T | null>(null);
  useEffect(() => {
    previous.current = value;
  });
  return previous.current;
}

/** @public */
export function useIsFirstRender(): boolean {
  const isFirst = useRef(true);
  useEffect(() => {
    isFirst.current = false;
  }, []);
  return isFirst.current;
}

export function useIsComponentMounted(): RefObject<boolean> {
  const isMounted = useRef(true);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}

/**
 * State whose setter does nothing once the component is gone.
 * @public
 */
export function useStateSafe<T>(initial: T | (() => T)): [T, (value: T) => void] {
  const [state, setState] = useState(initial);
  const isMounted = useIsComponentMounted();
  const setSafely = useCallback(
    (value: T) => {
      if (isMounted.current) setState(() => value);
    },
    [isMounted],
  );
  return [state, setSafely];
}

/** An effect that sleeps through the mount. What it returns is no clean-up. */
export function useUpdateEffect(effect: () => unknown, dependencies: DependencyList) {
  const isMount = useRef(true);
  useEffect(() => {
    if (isMount.current) isMount.current = false;
    else effect();
    // eslint-disable-next-line react/exhaustive-deps -- the caller names them
  }, dependencies);
}

/**
 * State that starts over whenever its initial value changes.
 * @public
 */
export function useInitialValueTrackingState<T>(initial: T) {
  const [state, setState] = useState(initial);
  useUpdateEffect(() => setState(initial), [initial]);
  return [state, setState] as const;
}

/** @public */
export const useAnimVal = (initial: number): SharedValue<number> => useSharedValue(initial);

/** Keeps the last value that was seen on screen while the screen is hidden. */
export function useValThatOnlyChangesWhenFocused<T>(value: T): T {
  const isFocused = useIsFocused();
  const seen = useRef(value);
  useEffect(() => {
    if (isFocused) seen.current = value;
  });
  return isFocused ? value : seen.current;
}

/** The enclosing screen's route; nothing outside of a navigator. */
export const useRouteOptional = () =>
  useContext(NavigationRouteContext) as RouteProp<ParamListBase> | undefined;
export const useNavigationOptional = () =>
  useContext(NavigationContext) as NavigationProp<ParamListBase> | undefined;

/** Tells whether the user went back from the screen around. A link to elsewhere also takes it away, and so does Android. */
export function useHasGoneBack(): () => boolean {
  const navigation = useNavigationOptional();
  const hasGoneBack = useRef(!navigation);
  useEffect(
    () =>
      navigation?.addListener('beforeRemove', ({ data: { action } }) => {
        // A link uncovers what it leads to, and names no screen that asked for it.
        const isUncovering = !!action.target && !action.source;
        hasGoneBack.current = action.type === 'GO_BACK' || (action.type === 'POP' && !isUncovering);
      }),
    [navigation],
  );
  return useCallback(() => hasGoneBack.current, []);
}

/** Whether the screen around is the one that is looked at. What stands outside of all screens always is. */
export function useIsInSight(): boolean {
  const navigation = useNavigationOptional();
  const subscribe = useCallback(
    (onChange: () => void) => {
      const endings = (['focus', 'blur'] as const).map(event => navigation?.addListener(event, onChange));
      return () => endings.forEach(end => end?.());
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? true);
}

/** Calls back when the user, or a lost line, returns to the screen around, and when something on it turns out to be gone. */
export function useOnReturn(callback: () => void) {
  const isInSight = useIsInSight();
  useUpdateEffect(() => {
    if (isInSight) callback();
  }, [isInSight]);
  const look = useEffectEvent(() => {
    if (isInSight) callback();
  });
  useEffect(() => onOutdated(look), []);
}
