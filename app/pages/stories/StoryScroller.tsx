import { useEffect, useMemo, useRef, useState, type ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet } from 'react-native';
import { Gesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';

import { useComponentHeight } from '../../hooks/layout';

/** Safari can't leave one direction of a scroller to the app. */
const knowsPanDown = Platform.OS !== 'web' || CSS.supports('touch-action', 'pan-down');

/** At its top, Safari would go on scrolling with a finger that pulls the story down. */
function usePullInSafari() {
  const scroller = useRef<ScrollView>(null);
  useEffect(() => {
    if (knowsPanDown) return undefined;
    const node = scroller.current?.getScrollableNode() as HTMLElement;
    let startY = 0;
    let isPull: boolean | undefined;
    const begin = ({ touches }: TouchEvent) => {
      startY = touches[0].clientY;
      isPull = undefined;
    };
    const move = (event: TouchEvent) => {
      isPull ??= node.scrollTop <= 0 && event.touches[0].clientY > startY;
      if (isPull && event.cancelable) event.preventDefault();
    };
    node.addEventListener('touchstart', begin, { passive: true });
    node.addEventListener('touchmove', move, { passive: false });
    return () => {
      node.removeEventListener('touchstart', begin);
      node.removeEventListener('touchmove', move);
    };
  }, []);
  return scroller;
}

/** What is longer than the screen scrolls. At its top, a finger that moves down pulls the story. */
export function StoryScroller({ pull, children }: { pull: PanGesture; children: ReactNode }) {
  const [room, onRoom] = useComponentHeight(0);
  const [length, setLength] = useState(0);
  const [isAtTop, setIsAtTop] = useState(true);
  const ref = usePullInSafari();
  const scrolling = useMemo(() => {
    // A finger that strays goes on scrolling.
    const gesture = Gesture.Native().shouldCancelWhenOutside(false).disallowInterruption(true);
    return isAtTop ? gesture.requireExternalGestureToFail(pull) : gesture;
  }, [isAtTop, pull]);
  const scroller = (
    <ScrollView
      ref={ref}
      showsVerticalScrollIndicator={false}
      onLayout={onRoom}
      onContentSizeChange={(_, height) => setLength(height)}
      onScroll={({ nativeEvent }) => setIsAtTop(nativeEvent.contentOffset.y <= 0)}
      scrollEventThrottle={16}
      // It would keep a finger that pulls the story down.
      scrollEnabled={length > room}
      style={[styles.scroller, isAtTop && styles.atTop]}
    >
      {children}
    </ScrollView>
  );
  // In browsers the style says it.
  return Platform.OS === 'web' ? scroller : <GestureDetector gesture={scrolling}>{scroller}</GestureDetector>;
}

const styles = StyleSheet.create({
  scroller: { flex: 1, marginHorizontal: -12, touchAction: 'pan-y' } as object,
  atTop: { touchAction: knowsPanDown ? 'pan-down' : 'pan-y' } as object,
});
