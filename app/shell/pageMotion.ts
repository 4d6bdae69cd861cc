import type { NavigationState, PartialState } from '@react-navigation/native';
import { StyleSheet, type ViewStyle } from 'react-native';

import { motion, wantsLessMotion } from '../foundation/motion';

type State = NavigationState | PartialState<NavigationState>;

/** How many pages lie on one another along the focused chain, and in which tab. */
function whereIs(state: State | undefined): { depth: number; tab: string } {
  if (!state) return { depth: 0, tab: '' };
  const index = state.index ?? state.routes.length - 1;
  const { name, state: inner } = state.routes[index];
  const { depth, tab } = whereIs(inner);
  return state.type === 'tab' ? { depth, tab: name + tab } : { depth: depth + index, tab };
}

let last = { depth: 0, tab: '' };

/**
 * A browser's page appears at once, where phones slide it in. This lets it come a little from the right, or from the
 * left on the way back; another tab is there without a movement.
 */
export function followPages(state: State | undefined) {
  const next = whereIs(state);
  const isSameTab = next.tab.startsWith(last.tab) || last.tab.startsWith(next.tab);
  const isMoving = isSameTab && !wantsLessMotion();
  const steps = isMoving ? next.depth - last.depth : 0;
  last = next;
  const { style } = document.documentElement;
  style.setProperty('--page-from', `${Math.sign(steps) * 32}px`);
  style.setProperty('--page-ms', `${steps ? motion.openMs : 0}ms`);
}

// The animation runs anew whenever the page was hidden.
const styles = StyleSheet.create({
  page: {
    animationKeyframes: [{ from: { transform: 'translateX(var(--page-from))' } }],
    animationDuration: 'var(--page-ms, 0ms)',
    animationTimingFunction: 'ease-out',
  } as ViewStyle,
  card: {
    animationKeyframes: [{ from: { opacity: 0 } }],
    animationDuration: `${motion.quickMs}ms`,
  } as ViewStyle,
});
export const pageMotion: ViewStyle = styles.page;
export const cardMotion: ViewStyle = styles.card;
