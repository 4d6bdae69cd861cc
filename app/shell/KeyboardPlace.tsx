import { useIsFocused, useNavigation } from '@react-navigation/native';
import { Fragment, useEffect, useLayoutEffect, useRef, type FocusEvent, type ReactNode } from 'react';
import { Platform } from 'react-native';

import { speak } from '../platform/speech';

/** Dialogs and fields take the focus, and are read by that. */
const FOCUSED_MS = 100;

/** Its title, or else what it searches for. */
function findFirstWords(screen: HTMLElement) {
  const nodes = document.createTreeWalker(screen, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT);
  while (nodes.nextNode()) {
    const { currentNode: node } = nodes;
    const words = node instanceof Element ? node.getAttribute('placeholder') : node.textContent;
    if (words?.trim() && !node.parentElement?.closest('[aria-hidden=true], [inert]'))
      return node.parentElement?.closest('[role=heading]')?.textContent ?? words;
  }
  return undefined;
}

/** Tells a screen reader what has opened; in a browser it would go on as if nothing had happened. */
function sayOnceDrawn(screen: HTMLElement) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const say = () => {
    const words = findFirstWords(screen);
    if (!words) return;
    observer.disconnect();
    timer = setTimeout(() => {
      if (!screen.contains(document.activeElement)) speak(words);
    }, FOCUSED_MS);
  };
  const observer = new MutationObserver(say);
  observer.observe(screen, { childList: true, subtree: true });
  say();
  return () => {
    observer.disconnect();
    clearTimeout(timer);
  };
}

function PlaceInBrowser({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused();
  const navigation = useNavigation();
  const screen = useRef<HTMLDivElement>(null);
  const last = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    if (screen.current) screen.current.inert = !isFocused;
    if (isFocused && document.activeElement === document.body) last.current?.focus({ preventScroll: true });
  }, [isFocused]);
  useEffect(() => {
    const { type, index } = navigation.getState() ?? {};
    // Tabs are read when they are pressed.
    const hasOpened = type === 'stack' && !!index && navigation.isFocused();
    return hasOpened && screen.current ? sayOnceDrawn(screen.current) : undefined;
  }, [navigation]);

  const remember = ({ target }: FocusEvent<HTMLElement>) => {
    // Fingers leave no place to return to, and a text field would bring up their keyboard.
    const isPlace = target.matches(':focus-visible') && !target.matches('input, textarea');
    last.current = isPlace ? target : null;
  };
  return (
    <div ref={screen} onFocus={remember} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}

/**
 * Around each screen: the tab key passes by those that lie under another one, and whoever comes back to a screen goes
 * on where they left it.
 */
export const KeyboardPlace = Platform.OS === 'web' ? PlaceInBrowser : Fragment;
