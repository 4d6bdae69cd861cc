import { useEffect, useRef, type ReactNode } from 'react';
import { Platform, StyleSheet, type View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { clamp, useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';

import type { Point } from '../../foundation/geometry';
import { springTo } from '../../foundation/motion';

const SPRING_BACK = { mass: 1, damping: 10, stiffness: 60, overshootClamping: true };
const WHEEL_ZOOM = 0.002;
const TRACKPAD_ZOOM = 0.01;
const MOST_BY_WHEEL = 8;

interface Props {
  /** How many times as large the content is. */
  zoom: SharedValue<number>;
  /** Where in the window this view begins. */
  origin: Point;
  children: ReactNode;
}

/**
 * Two fingers enlarge the content for as long as they stay down. A mouse does it with its wheel, and looks around by
 * being moved.
 */
export function Zoomable({ zoom, origin, children }: Props) {
  const view = useRef<View>(null);
  const anchorX = useSharedValue(0);
  const anchorY = useSharedValue(0);
  const panX = useSharedValue(0);
  const panY = useSharedValue(0);

  // Browsers tell where in the window the fingers are, phones where in the view.
  const { x: left, y: top } = Platform.OS === 'web' ? origin : { x: 0, y: 0 };
  const pinch = Gesture.Pinch()
    .onStart(({ focalX, focalY }) => {
      anchorX.set(focalX - left);
      anchorY.set(focalY - top);
    })
    .onUpdate(({ scale, focalX, focalY, numberOfPointers }) => {
      // Fingers leave one after the other. Phones then take the last one for the middle, and the photo would leap to it.
      if (numberOfPointers === 1) return;
      zoom.set(scale);
      panX.set(focalX - left - anchorX.get());
      panY.set(focalY - top - anchorY.get());
    })
    .onEnd(() => {
      zoom.set(springTo(1, SPRING_BACK));
      panX.set(springTo(0, SPRING_BACK));
      panY.set(springTo(0, SPRING_BACK));
    });

  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const node = view.current as unknown as HTMLElement;
    const lookAt = ({ clientX, clientY }: MouseEvent) => {
      const { x, y } = node.getBoundingClientRect();
      anchorX.set(clientX - x);
      anchorY.set(clientY - y);
    };
    const onWheel = (event: WheelEvent) => {
      event.preventDefault();
      lookAt(event);
      const speed = event.ctrlKey ? TRACKPAD_ZOOM : WHEEL_ZOOM;
      zoom.set(clamp(zoom.get() * Math.exp(-event.deltaY * speed), 1, MOST_BY_WHEEL));
    };
    const onPointerMove = (event: PointerEvent) => {
      if (event.pointerType !== 'mouse' || zoom.get() === 1) return;
      lookAt(event);
      // Who drags an enlarged photo wants to see more of it. Others close, or turn to the next one.
      event.stopPropagation();
    };
    node.addEventListener('wheel', onWheel, { passive: false });
    node.addEventListener('pointermove', onPointerMove, true);
    return () => {
      node.removeEventListener('wheel', onWheel);
      node.removeEventListener('pointermove', onPointerMove, true);
    };
  }, [anchorX, anchorY, zoom]);

  const zoomStyle = useAnimatedStyle(() => ({
    transform: [
      { translateX: panX.get() + anchorX.get() },
      { translateY: panY.get() + anchorY.get() },
      { scale: zoom.get() },
      { translateX: -anchorX.get() },
      { translateY: -anchorY.get() },
    ],
  }));
  return (
    <GestureDetector gesture={pinch}>
      <Animated.View ref={view} style={StyleSheet.absoluteFill}>
        <Animated.View style={[styles.content, zoomStyle]}>{children}</Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ content: { ...StyleSheet.absoluteFill, transformOrigin: 'top left' } });
