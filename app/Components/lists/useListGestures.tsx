import { useEffect } from 'react';
import { withTiming } from 'react-native-reanimated';

import { debounce } from '../../foundation/timing';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { ListGestures } from './listContract';

/** The list follows only a part of the way, which feels like a spring. */
const GIVE = 0.45;
const MOST = 1.6;
/** Safari before 26.2 doesn't tell when a list has come to rest: by then it has not moved for a while. */
const REST_MS = 250;

type Place = Pick<Touch, 'clientX' | 'clientY'>;

/** Browsers have no pull to refresh inside of a page, so the list is moved by hand. */
export function useListGestures({ list, drag, pullLength, isEnabled, onRelease, onRest }: ListGestures) {
  const release = useEffectEvent(onRelease);
  const rest = useEffectEvent(onRest);
  const isReady = useEffectEvent(() => isEnabled);

  useEffect(() => {
    const node = list.current?.getScrollableNode() as HTMLElement | undefined;
    if (!node) return undefined;
    node.style.overscrollBehaviorY = 'contain';
    let start: Place | null = null;

    const begin = (place: Place) => {
      start = isReady() && node.scrollTop <= 0 ? place : null;
    };
    const move = (event: Event, { clientX, clientY }: Place) => {
      if (!start) return;
      const distance = clientY - start.clientY;
      // A swipe that drifts downwards is for a row inside of the list, or for the tabs.
      if (!drag.get() && Math.abs(clientX - start.clientX) > distance) return;
      if (distance <= 0 || node.scrollTop > 0) {
        drag.set(0);
        return;
      }
      if (event.cancelable) event.preventDefault();
      // What was pressed there is let go, as when the browser itself scrolls.
      if (!drag.get()) node.dispatchEvent(new Event('scroll'));
      drag.set(Math.min(distance * GIVE, pullLength * MOST));
    };
    const end = () => {
      if (!start) return;
      start = null;
      if (drag.get() >= pullLength) release();
      drag.set(withTiming(0));
    };

    let numFingers = 0;
    const settle = debounce(() => numFingers || rest(), REST_MS);
    const control = new AbortController();
    const { signal } = control;
    const touch = ({ type, touches }: TouchEvent) => {
      if (type === 'touchstart') begin(touches[0]);
      else end();
      // What a finger holds stays where it is.
      numFingers = touches.length;
      settle();
    };
    for (const name of ['touchstart', 'touchend', 'touchcancel'] as const)
      node.addEventListener(name, touch, { signal, passive: true });
    node.addEventListener('touchmove', event => move(event, event.touches[0]), { signal, passive: false });
    node.addEventListener('scroll', settle, { signal, passive: true });
    // A picture under the mouse would be dragged away in the list's place.
    node.addEventListener('dragstart', event => event.preventDefault(), { signal });
    node.addEventListener('mousedown', event => begin(event), { signal });
    window.addEventListener('mousemove', event => event.buttons & 1 && move(event, event), {
      signal,
    });
    window.addEventListener('mouseup', end, { signal });
    return () => control.abort();
  }, [drag, list, pullLength]);

  return {};
}
