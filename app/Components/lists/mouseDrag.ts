import { Platform } from 'react-native';

const DRAG_PX = 8;
const RESTS_AFTER_MS = 40;

// Dragging something with a mouse must not press the row on which the drag began. Whoever takes drags imports this.
if (Platform.OS === 'web') {
  let start = { x: 0, y: 0 };
  const isDrag = ({ clientX, clientY }: MouseEvent) =>
    Math.hypot(clientX - start.x, clientY - start.y) > DRAG_PX;
  window.addEventListener('pointerdown', ({ clientX: x, clientY: y }) => (start = { x, y }), true);
  // A browser is silent while a finger rests, so a swipe that had come to rest would end as fast as it once was.
  let movedAt = 0;
  let wasDragged = false;
  window.addEventListener('pointermove', ({ timeStamp }) => (movedAt = timeStamp), true);
  window.addEventListener(
    'pointerup',
    event => {
      wasDragged = isDrag(event);
      if (wasDragged && event.timeStamp - movedAt > RESTS_AFTER_MS)
        event.target?.dispatchEvent(new PointerEvent('pointermove', event));
    },
    true,
  );
  // A browser would rather carry the picture itself away.
  window.addEventListener('dragstart', event => event.preventDefault());
  window.addEventListener(
    'click',
    event => {
      const isPointer = event.detail > 0;
      // A finger that just misses a small button presses it nonetheless, and the browser's click lies there.
      if (!isPointer || !wasDragged || !isDrag(event)) return;
      event.stopPropagation();
      event.preventDefault();
    },
    true,
  );
}
