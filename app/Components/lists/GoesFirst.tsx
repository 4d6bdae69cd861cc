import { useContext, useMemo, type ReactElement } from 'react';
import { Platform } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { PageSwipeContext } from '../frame/Pager';

/** For what scrolls sideways on a page: a finger there moves it, and doesn't turn the page. */
export function useRowScrolling() {
  const pageSwipe = useContext(PageSwipeContext);
  return useMemo(() => {
    const gesture = Gesture.Native();
    return pageSwipe ? gesture.blocksExternalGesture(pageSwipe) : gesture;
  }, [pageSwipe]);
}

const OnPhones = ({ children }: { children: ReactElement }) => (
  <GestureDetector gesture={useRowScrolling()}>{children}</GestureDetector>
);

/** Lies around a row that scrolls sideways. In browsers such a row goes before the page by itself. */
export const GoesFirst: typeof OnPhones = Platform.OS === 'web' ? ({ children }) => children : OnPhones;
