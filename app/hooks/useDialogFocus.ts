import { useEffect, useState, type RefObject } from 'react';
import { Platform, type View } from 'react-native';

import { dialogs } from '../foundation/alert';
import { useEffectEvent } from './useEffectEvent';

const FOCUSABLE = 'a[href], button:not(:disabled), input, textarea, select, [tabindex="0"]';

/** The views whose dialogs are open; the last one has the keyboard. */
const open: RefObject<View | null>[] = [];

/**
 * Keeps a browser's keyboard inside of what lies over the screen: the tab key goes round in it, Escape leaves it,
 * and the focus returns to where it was before.
 */
export function useDialogFocus(view: RefObject<View | null>, onEscape: () => void) {
  const leave = useEffectEvent(onEscape);
  // Read before a field of the dialog takes the focus. Fingers leave no place to return to.
  const [focusedBefore] = useState(() =>
    Platform.OS === 'web' ? document.querySelector<HTMLElement>(':focus-visible') : null,
  );

  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const elementOf = () => view.current as unknown as HTMLElement | null;
    open.push(view);
    if (!elementOf()?.contains(document.activeElement)) elementOf()?.focus({ preventScroll: true });

    const onKeyDown = (event: KeyboardEvent) => {
      // An alert lies above all of them and has its own keys, as has a page that was opened from one.
      if (open.at(-1) !== view || dialogs.current() || elementOf()?.closest('[inert]')) return;
      if (event.key === 'Escape') {
        event.preventDefault();
        leave();
      }
      if (event.key !== 'Tab') return;
      const stops = [...(elementOf()?.querySelectorAll<HTMLElement>(FOCUSABLE) ?? [])].filter(
        stop => stop.tabIndex >= 0 && !stop.closest('[inert]'),
      );
      const isInside = elementOf()?.contains(document.activeElement);
      const edge = event.shiftKey ? stops[0] : stops.at(-1);
      if (isInside && document.activeElement !== edge && document.activeElement !== elementOf()) return;
      event.preventDefault();
      (event.shiftKey ? stops.at(-1) : stops[0])?.focus();
    };
    // A text field keeps its keys to itself, so they are read on their way down.
    document.addEventListener('keydown', onKeyDown, true);
    return () => {
      document.removeEventListener('keydown', onKeyDown, true);
      open.splice(open.indexOf(view), 1);
      // The screen below takes no focus before it is the upper one again.
      setTimeout(() => {
        if (document.activeElement === document.body) focusedBefore?.focus({ preventScroll: true });
      });
    };
  }, [focusedBefore, view]);
}
