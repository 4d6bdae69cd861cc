/*
 * Copies the browser's `devicemotion` readings into a shared value, which can drive animations
 * without rendering the component again. It is level until the first event, and a missing reading
 * counts as 0.
 */
import { useEffect } from 'react';
import { useSharedValue } from 'react-native-reanimated';

import type { UseTilt } from './types';

// Phones tell their browsers; a computer never sends the event.
export const useTilt: UseTilt = () => {
  const tilt = useSharedValue({ x: 0, y: 0 });
  useEffect(() => {
    const follow = ({ acceleration }: DeviceMotionEvent) =>
      tilt.set({ x: acceleration?.x ?? 0, y: acceleration?.y ?? 0 });
    globalThis.addEventListener?.('devicemotion', follow);
    return () => globalThis.removeEventListener?.('devicemotion', follow);
  }, [tilt]);
  return tilt;
};
