import { Platform } from 'react-native';

const DRAG_PX = 8;
const RESTS_AFTER_MS = 40;

function isRow(part: EventTarget): part is Element {
  if (!(part instanceof HTMLDivElement) || part.scrollWidth <= part.clientWidth) return false;
  const { overflowX, overflowY } = getComputedStyle(part);
  return overflowX === 'auto' && overflowY === 'hidden';
}

// Dragging something with a mouse must not press the row on which the drag began. Whoever takes drags imports this.
if (Platform.OS === 'web') {
  let start = { x: 0, y: 0 };
  const isDrag = ({ clientX, clientY }: MouseEvent) =>
    Math.hypot(clientX - start.x, clientY - start.y) > DRAG_PX;
  // A row that goes on beyond the edge follows the mouse as it does a finger.
  let row: { part: Element; from: number } | undefined;
  window.addEventListener(
    'pointerdown',
    event => {
      start = { x: event.clientX, y: event.clientY };
      const part = event.pointerType === 'mouse' && event.composedPath().find(isRow);
      row = part ? { part, from: part.scrollLeft } : undefined;
    },
    true,
  );
  // A browser is silent while a finger rests, so a swipe that had come to rest would end as fast as it once was.
  let movedAt = 0;
  let wasDragged = false;
  window.addEventListener(
    'pointermove',
    event => {
      movedAt = event.timeStamp;
      if (!row || !(event.buttons & 1) || !isDrag(event)) return;
      row.part.scrollLeft = row.from + start.x - event.clientX;
      // The pages around it would turn.
      event.stopPropagation();
    },
    true,
  );
  window.addEventListener(
    'pointerup',
    event => {
      wasDragged = isDrag(event);
      if (wasDragged && !row && event.timeStamp - movedAt > RESTS_AFTER_MS)
        event.target?.dispatchEvent(new PointerEvent('pointermove', event));
    },
    true,
  );
  // A browser would rather carry the picture itself away.
  window.addEventListener('dragstart', event => event.preventDefault());
  // Firefox would open a photo that is dropped on the page in the place of the app.
  window.addEventListener('dragover', event => {
    if (!event.dataTransfer?.types.includes('Files')) return;
    event.preventDefault();
    event.dataTransfer.dropEffect = 'none';
  });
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
