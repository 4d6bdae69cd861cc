import { Platform } from 'react-native';

import { dialogs } from '../../foundation/alert';
import { overlays } from '../../state/sequels';

/** While a wheel turns, it stays with what it began to move. */
const STOPS_AFTER_MS = 200;

const scrolls = (part: EventTarget) =>
  part instanceof HTMLElement &&
  part.scrollHeight > part.clientHeight &&
  /auto|scroll/.test(getComputedStyle(part).overflowY);

/** What the browser itself can't find: the mouse is on a bar above the page's list, or beside its column. */
function findList(event: WheelEvent) {
  if (event.defaultPrevented || overlays.open || dialogs.current()) return undefined;
  if (event.composedPath().some(scrolls)) return undefined;
  return document.elementsFromPoint(innerWidth / 2, innerHeight / 2).find(scrolls);
}

// In a browser one expects the wheel to move the page, wherever on it the mouse is.
if (Platform.OS === 'web') {
  let list: Element | undefined;
  let turnedAt = -Infinity;
  document.addEventListener(
    'wheel',
    event => {
      if (event.timeStamp - turnedAt > STOPS_AFTER_MS) list = findList(event);
      turnedAt = event.timeStamp;
      if (!event.ctrlKey && !event.shiftKey) list?.scrollBy(0, event.deltaY);
    },
    { passive: true },
  );
}
