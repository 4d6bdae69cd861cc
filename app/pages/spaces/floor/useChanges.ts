import { useState } from 'react';

/** How often a value has changed since it was first seen; what an animation needs to begin anew. */
export function useChanges(value: unknown): number {
  const [seen, setSeen] = useState({ value, count: 0 });
  if (Object.is(value, seen.value)) return seen.count;
  const next = { value, count: seen.count + 1 };
  setSeen(next);
  return next.count;
}
