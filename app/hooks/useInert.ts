import { useEffect, useRef } from 'react';
import { Platform, type View, type ViewProps } from 'react-native';

/**
 * For a view that stays in place while it can't be seen: keyboards, screen readers and fingers pass it by. Spread the
 * result over it.
 */
export function useInert(isInert: boolean) {
  const ref = useRef<View>(null);
  useEffect(() => {
    if (Platform.OS === 'web' && ref.current) Object.assign(ref.current, { inert: isInert });
  }, [isInert]);
  return {
    ref,
    'aria-hidden': isInert,
    importantForAccessibility: isInert ? 'no-hide-descendants' : 'auto',
  } satisfies ViewProps & { ref: unknown };
}
