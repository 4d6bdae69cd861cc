import { useInsertionEffect, useRef } from 'react';

/** What a component was given last, for what runs later: after an answer, in a timer, in a callback that never changes. */
export function useLatest<T>(value: T) {
  const latest = useRef(value);
  useInsertionEffect(() => {
    latest.current = value;
  });
  return latest;
}
