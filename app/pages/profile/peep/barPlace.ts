/** Where the tab bar stands on the first tab: on the header's lower edge, until that meets the bar above. */
export function ridingTop(scrolled: number, headerHeight: number, navbarHeight: number): number {
  'worklet';
  return Math.max(navbarHeight, headerHeight - scrolled);
}

/** The other tabs have no header. On its way to them the bar slides up under the bar above. */
export function barTop(riding: number, navbarHeight: number, position: number): number {
  'worklet';
  return riding + Math.min(1, Math.max(0, position)) * (navbarHeight - riding);
}

const POP_PART = 0.1;

/** How far the bar stands out between the first and the second tab, from 0 to 1. */
export function popOf(position: number): number {
  'worklet';
  return Math.max(0, Math.min(1, position / POP_PART, (1 - position) / POP_PART));
}
