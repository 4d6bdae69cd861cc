import {
  GESTURE_SOURCE,
  SCROLLABLE_STATUS,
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

type OnScroll = NonNullable<ReturnType<ScrollEventsHandlersHookType>['handleOnScroll']>;

/** A finger that has let go still moves the list for a moment. */
const GLIDES_MS = 1000;

/**
 * In a sheet that isn't at its full height a finger moves the sheet, and the package holds what would scroll. It would
 * also throw to its top what moves without a finger: a list that stays in place while rows come above.
 */
const useSheetScrolling: ScrollEventsHandlersHookType = (scroller, offset) => {
  const { animatedScrollableState, animatedScrollableStatus } = useBottomSheetInternal();
  const usual = useScrollEventsHandlersDefault(scroller, offset);
  const { handleOnScroll, handleOnBeginDrag, handleOnEndDrag, handleOnMomentumEnd } = usual;
  const heldUntil = useSharedValue(0);
  const onScroll = useCallback<OnScroll>(
    (event, context) => {
      'worklet';
      const isLocked = animatedScrollableStatus.get() === SCROLLABLE_STATUS.LOCKED;
      if (!isLocked || Date.now() < heldUntil.get()) return handleOnScroll?.(event, context);
      const contentOffsetY = event.contentOffset.y;
      offset.set(contentOffsetY);
      return animatedScrollableState.set(state => ({ ...state, contentOffsetY }));
    },
    [animatedScrollableState, animatedScrollableStatus, handleOnScroll, heldUntil, offset],
  );
  const onBeginDrag = useCallback<OnScroll>(
    (event, context) => {
      'worklet';
      heldUntil.set(Infinity);
      handleOnBeginDrag?.(event, context);
    },
    [handleOnBeginDrag, heldUntil],
  );
  const onEndDrag = useCallback<OnScroll>(
    (event, context) => {
      'worklet';
      heldUntil.set(Date.now() + GLIDES_MS);
      handleOnEndDrag?.(event, context);
    },
    [handleOnEndDrag, heldUntil],
  );
  const onMomentumEnd = useCallback<OnScroll>(
    (event, context) => {
      'worklet';
      // What is held has not moved, and the package would believe it to be at its top.
      if (animatedScrollableStatus.get() !== SCROLLABLE_STATUS.LOCKED) handleOnMomentumEnd?.(event, context);
    },
    [animatedScrollableStatus, handleOnMomentumEnd],
  );
  // iPhones tell of the end of a scrolling also when a page leaves the screen.
  return useIsInSight()
    ? {
        handleOnScroll: onScroll,
        handleOnBeginDrag: onBeginDrag,
        handleOnEndDrag: onEndDrag,
        handleOnMomentumEnd: onMomentumEnd,
      }
    : {};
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
