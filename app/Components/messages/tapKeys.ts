import { Platform, type ViewProps } from 'react-native';

interface Actions {
  enter: () => void;
  delete?: () => void;
  /** A right click, or the key for it. */
  menu?: () => void;
  isMenuOpen?: boolean;
}

/** What phones' screen readers offer for what is otherwise held or tapped twice. */
function offers(acts: Record<string, (() => void) | undefined>): ViewProps {
  const names = Object.keys(acts).filter(name => acts[name]);
  return {
    accessible: true,
    accessibilityActions: names.map(name => ({ name, label: name })),
    onAccessibilityAction: ({ nativeEvent }) => acts[nativeEvent.actionName]?.(),
  };
}

/** Gestures are for fingers; in a browser these keys do the same. */
export function tapKeys({ enter, menu, isMenuOpen, delete: remove }: Actions): object | undefined {
  if (Platform.OS !== 'web') return offers({ Menu: menu, Remove: remove });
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
