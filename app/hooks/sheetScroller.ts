import {
  GESTURE_SOURCE,
  useBottomSheetInternal,
  useGestureEventsHandlersDefault,
  useScrollEventsHandlersDefault,
  type GestureEventsHandlersHookType,
  type ScrollEventsHandlersHookType,
} from '@gorhom/bottom-sheet';
import { useCallback, useEffect, type EffectCallback } from 'react';
import { useSharedValue } from 'react-native-reanimated';

import { useIsInSight } from './renders';

/**
 * A finger that pulls a sheet is held back by as much as what is in it has been scrolled, which the sheet's package
 * forgets neither on the next page nor when the scroller is gone.
 */
function useSheetFocus(register: EffectCallback) {
  const scrolled = useBottomSheetInternal(true)?.animatedScrollableState;
  const isInSight = useIsInSight();
  useEffect(() => {
    if (!isInSight) return undefined;
    const end = register();
    return () => {
      end?.();
      scrolled?.set(state => ({ ...state, contentOffsetY: 0 }));
    };
  }, [isInSight, register, scrolled]);
}

/**
 * iPhones tell of the end of a scrolling also when a page leaves the screen. The package would answer by scrolling it to
 * its top, as it does with all that scrolls in a sheet that isn't at its full height.
 */
const useSheetScrolling: ScrollEventsHandlersHookType = (...scroller) => {
  const handlers = useScrollEventsHandlersDefault(...scroller);
  return useIsInSight() ? handlers : {};
};

/** What all that scrolls in a sheet takes besides its own properties. */
export const sheetScroller = { focusHook: useSheetFocus, scrollEventsHandlersHook: useSheetScrolling };

type OnFinger = ReturnType<GestureEventsHandlersHookType>['handleOnEnd'];

/**
 * The `gestureEventsHandlersHook` of a sheet that rests at several heights. What is in it scrolls only at the full one,
 * yet its package lets a sheet that a finger pulls down from below that spring up by as much as has been scrolled.
 */
export const useSheetPulling: GestureEventsHandlersHookType = () => {
  const { animatedPosition, animatedDetentsState } = useBottomSheetInternal();
  const { handleOnStart, handleOnEnd, ...handlers } = useGestureEventsHandlersDefault();
  const start = useSharedValue(0);
  const onStart = useCallback<OnFinger>(
    (source, finger) => {
      'worklet';
      start.set(animatedPosition.get());
      handleOnStart(source, finger);
    },
    [animatedPosition, handleOnStart, start],
  );
  const onEnd = useCallback<OnFinger>(
    (source, finger) => {
      'worklet';
      const position = animatedPosition.get();
      if (source === GESTURE_SOURCE.CONTENT && position !== animatedDetentsState.get().highestDetentPosition)
        handleOnEnd(GESTURE_SOURCE.HANDLE, { ...finger, translationY: position - start.get() });
      else handleOnEnd(source, finger);
    },
    [animatedDetentsState, animatedPosition, handleOnEnd, start],
  );
  return { ...handlers, handleOnStart: onStart, handleOnEnd: onEnd };
};
