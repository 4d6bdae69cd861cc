/*
 * Stands in for a navigation object, so that components which ask for focus can be drawn without a
 * navigator. The page starts focused, and turn covers or uncovers it.
 */
import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { act } from '@testing-library/react';
import type { ReactNode } from 'react';

/** A page to draw things on, which another one can cover. */
export function createPage() {
  const listeners = new Set<() => void>();
  const page = {
    isFocused: () => true,
    // The event's name is ignored: listeners for focus and for blur are called at each turn.
    addListener(_: string, listener: () => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  return {
    Page: ({ children }: { children: ReactNode }) => (
      <NavigationContext value={page as unknown as NavigationProp<ParamListBase>}>
        {children}
      </NavigationContext>
    ),
    turn: (isFocused: boolean) =>
      act(() => {
        // Changed before the listeners run, since they may ask for it.
        page.isFocused = () => isFocused;
        for (const listener of listeners) listener();
      }),
  };
}
