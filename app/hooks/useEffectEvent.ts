import { useState } from 'react';

import { useLatest } from './useLatest';

/**
 * A function for effects and listeners that always sees the newest props. React has one of this name, which never
 * gets beyond the first ones in components that are wrapped in `memo` (seen in 19.2.3).
 */
export function useEffectEvent<Args extends unknown[], Result>(handler: (...args: Args) => Result) {
  const latest = useLatest(handler);
  const [event] = useState(
    () =>
      (...args: Args) =>
        latest.current(...args),
  );
  return event;
}
