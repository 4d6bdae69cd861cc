import type { TapGesture } from 'react-native-gesture-handler';

/** A list that glides scrolls in every frame. */
const STILL_MS = 80;

let scrolledAt = -Infinity;
globalThis.addEventListener?.('scroll', () => (scrolledAt = performance.now()), {
  capture: true,
  passive: true,
});

/** In browsers a touch that stops a list would count as a tap on what lies there. */
export const notWhileGliding = (tap: TapGesture) =>
  tap.onTouchesDown((_, manager) => {
    if (performance.now() - scrolledAt < STILL_MS) manager.fail();
  });
