import type { NavigationState, PartialState } from '@react-navigation/native';
import { StyleSheet, type ViewStyle } from 'react-native';

import { motion, wantsLessMotion } from '../foundation/motion';

type State = NavigationState | PartialState<NavigationState>;

const focusedIn = ({ index, routes }: State) => index ?? routes.length - 1;

/**
 * Where the front page has come from: 1 when it was laid upon others, -1 when it came out from under them, 0 when
 * another tab or page is there in place of the last. Nothing while the page stays.
 */
function directionOf(last: State | undefined, next: State | undefined): number | undefined {
  if (!last || !next) return undefined;
  const [from, to] = [focusedIn(last), focusedIn(next)];
  if (from !== to) return next.type === 'tab' ? 0 : Math.sign(to - from);
  const [before, now] = [last.routes[from], next.routes[to]];
  return before.key === now.key ? directionOf(before.state, now.state) : 0;
}

let last: State | undefined;

/**
 * A browser's page appears at once, where phones slide it in. This lets it come a little from the right, or from the
 * left on the way back; another tab is there without a movement.
 */
export function followPages(state: State | undefined) {
  const direction = directionOf(last, state);
  last = state;
  if (direction === undefined) return;
  const { style } = document.documentElement;
  style.setProperty('--page-from', `${direction * 32}px`);
  style.setProperty('--page-ms', `${direction && !wantsLessMotion() ? motion.openMs : 0}ms`);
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
