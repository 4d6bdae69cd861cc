import { Platform } from 'react-native';

interface Actions {
  enter: () => void;
  delete?: () => void;
  /** A right click, or the key for it. */
  menu?: () => void;
  isMenuOpen?: boolean;
}

/** Gestures are for fingers; in a browser these keys do the same. */
export function tapKeys({ enter, menu, isMenuOpen, delete: remove }: Actions): object | undefined {
  if (Platform.OS !== 'web') return undefined;
  const keys: Record<string, (() => void) | undefined> = { Enter: enter, Delete: remove };
  return {
    tabIndex: 0,
    onKeyDown(event: KeyboardEvent) {
      const act = event.target === event.currentTarget ? keys[event.key] : undefined;
      if (!act) return;
      event.preventDefault();
      act();
    },
    ...(menu && {
      'aria-haspopup': 'menu',
      onContextMenu(event: MouseEvent) {
        event.preventDefault();
        menu();
      },
      // The finger that opened the menu would click on what now lies below it.
      onTouchEnd(event: TouchEvent) {
        if (isMenuOpen) event.preventDefault();
      },
    }),
  };
}
