import type { TapGesture } from 'react-native-gesture-handler';

/** A list that glides scrolls in every frame. One that jumps somewhere does so once, and stops no finger. */
const STILL_MS = 80;

let scrolledAt = -Infinity;
let glidedAt = -Infinity;
globalThis.addEventListener?.(
  'scroll',
  () => {
    const now = performance.now();
    if (now - scrolledAt < STILL_MS) glidedAt = now;
    scrolledAt = now;
  },
  { capture: true, passive: true },
);

/** In browsers a touch that stops a list would count as a tap on what lies there. */
export const notWhileGliding = (tap: TapGesture) =>
  tap.onTouchesDown((_, manager) => {
    if (performance.now() - glidedAt < STILL_MS) manager.fail();
  });
