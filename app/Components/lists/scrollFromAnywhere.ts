import { Platform } from 'react-native';

import { dialogs } from '../../foundation/alert';
import { overlays } from '../../state/sequels';

/** While a wheel turns, it stays with what it began to move. */
const STOPS_AFTER_MS = 200;
const KEYS = ['PageDown', 'PageUp', 'ArrowDown', 'ArrowUp', 'Home', 'End', ' '];
const HAS_KEYS = 'input, textarea, select, [role=radio], [role=slider]';

const scrolls = (part: EventTarget): part is HTMLElement =>
  part instanceof HTMLElement &&
  part.scrollHeight > part.clientHeight &&
  /auto|scroll/.test(getComputedStyle(part).overflowY);

/** A wheel may go on turning while a card opens over what it moves. */
function isOnTop(part: HTMLElement): boolean {
  const card = document.querySelector('[aria-modal=true]:not([inert] *)');
  return !card || card.contains(part);
}

/** What the browser itself can't find: the mouse or the focus is on a bar above the page's list, or beside its column. */
function findList(event: Event) {
  if (event.defaultPrevented || overlays.open || dialogs.current()) return undefined;
  if (event.composedPath().some(scrolls)) return undefined;
  return document
    .elementsFromPoint(innerWidth / 2, innerHeight / 2)
    .filter(scrolls)
    .find(isOnTop);
}

// In a browser one expects wheel and keys to move the page, whatever on it was pressed last.
if (Platform.OS === 'web') {
  let list: HTMLElement | undefined;
  let turnedAt = -Infinity;
  window.addEventListener(
    'wheel',
    event => {
      if (event.timeStamp - turnedAt > STOPS_AFTER_MS) list = findList(event);
      turnedAt = event.timeStamp;
      if (list && isOnTop(list) && !event.ctrlKey && !event.shiftKey) list.scrollBy(0, event.deltaY);
    },
    { passive: true },
  );
  window.addEventListener('keydown', event => {
    const { key, target } = event;
    if (!KEYS.includes(key) || event.ctrlKey || event.metaKey || event.altKey) return;
    const isOnPart = target instanceof HTMLElement && target !== document.body;
    if (isOnPart && (key === ' ' || target.matches(HAS_KEYS))) return;
    const part = findList(event);
    if (!part) return;
    // The browser scrolls what has the focus.
    part.tabIndex = -1;
    part.focus({ preventScroll: true });
  });
}
