import { useMemo, useState, type ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet } from 'react-native';
import { Gesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';

import { useComponentHeight } from '../../hooks/layout';

/** What is longer than the screen scrolls. At its top, a finger that moves down pulls the story. */
export function StoryScroller({ pull, children }: { pull: PanGesture; children: ReactNode }) {
  const [room, onRoom] = useComponentHeight(0);
  const [length, setLength] = useState(0);
  const [isAtTop, setIsAtTop] = useState(true);
  const scrolling = useMemo(() => {
    // A finger that strays goes on scrolling.
    const gesture = Gesture.Native().shouldCancelWhenOutside(false).disallowInterruption(true);
    return isAtTop ? gesture.requireExternalGestureToFail(pull) : gesture;
  }, [isAtTop, pull]);
  const scroller = (
    <ScrollView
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
  // Safari doesn't know it and scrolls.
  atTop: { touchAction: 'pan-down' } as object,
});
