import { useIsFocused } from '@react-navigation/native';
import { Fragment, useLayoutEffect, useRef, type FocusEvent, type ReactNode } from 'react';
import { Platform } from 'react-native';

function PlaceInBrowser({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused();
  const screen = useRef<HTMLDivElement>(null);
  const last = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    if (screen.current) screen.current.inert = !isFocused;
    if (isFocused && document.activeElement === document.body) last.current?.focus({ preventScroll: true });
  }, [isFocused]);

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
