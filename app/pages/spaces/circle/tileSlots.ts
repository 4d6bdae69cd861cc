/**
 * Where each picture stands. Nobody's picture moves when others come or go: a place that is left stays empty until the
 * next newcomer takes it.
 */
export function arrangeTiles(slots: readonly (string | null)[], trackSids: readonly string[]) {
  const next = slots.map(sid => (sid !== null && trackSids.includes(sid) ? sid : null));
  for (const sid of trackSids) {
    if (next.includes(sid)) continue;
    const free = next.indexOf(null);
    next[free < 0 ? next.length : free] = sid;
  }
  while (next.at(-1) === null) next.pop();
  return next;
}
