import { useContext, useMemo, type ReactElement } from 'react';
import { Platform } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { PageSwipeContext } from '../frame/Pager';

/** For what scrolls sideways on a page: a finger there moves it, and doesn't turn the page. */
export function useRowScrolling(canScroll = true) {
  const pageSwipe = useContext(PageSwipeContext);
  return useMemo(() => {
    const gesture = Gesture.Native();
    return pageSwipe && canScroll ? gesture.blocksExternalGesture(pageSwipe) : gesture;
  }, [canScroll, pageSwipe]);
}

const OnPhones = ({ canScroll, children }: { canScroll?: boolean; children: ReactElement }) => (
  <GestureDetector gesture={useRowScrolling(canScroll)}>{children}</GestureDetector>
);

/** Lies around a row that scrolls sideways. In browsers such a row goes before the page by itself. */
export const GoesFirst: typeof OnPhones = Platform.OS === 'web' ? ({ children }) => children : OnPhones;
