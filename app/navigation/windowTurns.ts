import type { NavigationState } from '@react-navigation/native';
import { Platform } from 'react-native';

import { now } from '../foundation/clock';
import type { RouteName } from '../state/navigationActions';

/** An iPhone has a window for each card, for each of these, and for all pages over them. */
const WINDOWS: string[] = ['planMoreMenu', 'planStoryViewer'] satisfies RouteName[];
const LEAVES_MS = 500;

let cardsOpen = 0;
let cardLeftMs = 0;

/** Is told how many cards are open whenever a screen has come or gone. */
export function followCards(count: number) {
  if (count < cardsOpen) cardLeftMs = now();
  cardsOpen = count;
}

/**
 * How long a screen waits for its turn. While one window leaves, another one would neither appear nor leave, nor would
 * any after it.
 */
export function msUntilTurn(name: string, { routes }: NavigationState, closesCard: boolean): number {
  const isWindow = [name, ...(routes[0].state?.routes ?? []).map(route => route.name)].some(open =>
    WINDOWS.includes(open),
  );
  if (Platform.OS !== 'ios' || !isWindow) return 0;
  return closesCard ? LEAVES_MS : Math.max(0, cardLeftMs + LEAVES_MS - now());
}
