import { Platform } from 'react-native';

const DRAG_PX = 8;
const STILL_MS = 50;

const isWeb = Platform.OS === 'web';
const pointer = { movedAt: 0 };

/** A browser's gesture ends with the speed of its last movement, however long the finger has rested since. */
export function speedAtEnd(velocity: number) {
  'worklet';
  return isWeb && performance.now() - pointer.movedAt > STILL_MS ? 0 : velocity;
}

// Dragging something with a mouse must not press the row on which the drag began. Whoever takes drags imports this.
if (isWeb) {
  window.addEventListener('pointermove', () => (pointer.movedAt = performance.now()), true);
  let start = { x: 0, y: 0 };
  window.addEventListener('pointerdown', ({ clientX: x, clientY: y }) => (start = { x, y }), true);
  // A browser would rather carry the picture itself away.
  window.addEventListener('dragstart', event => event.preventDefault());
  window.addEventListener(
    'click',
    event => {
      const isPointer = event.detail > 0;
      if (!isPointer || Math.hypot(event.clientX - start.x, event.clientY - start.y) <= DRAG_PX) return;
      event.stopPropagation();
      event.preventDefault();
    },
    true,
  );
}
