import { AppState, Platform } from 'react-native';

import { now } from './clock';

/** A silent push message starts an iPhone's app without its user, who has been away for as long as anybody knows. */
export const isWithoutUser = () => Platform.OS === 'ios' && AppState.currentState === 'background';

/** A device that was just taken up is still looking for its line. */
const LINE_WAKES_MS = 10_000;

let backMs = -LINE_WAKES_MS;
AppState.addEventListener('change', state => {
  if (state === 'active') backMs = now();
});

export const isJustBack = () => now() - backMs < LINE_WAKES_MS;
