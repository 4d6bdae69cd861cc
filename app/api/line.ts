import { AppState } from 'react-native';

import { ZEPHORA_API_VERSION } from '../foundation/addresses';
import getEnvironment from '../foundation/environment';
import { fetchInTime } from './fetchInTime';

const TRIES_EACH_MS = 5000;
/** By then all that was lost with the line has said so. */
const SETTLES_MS = 1000;

const lookouts = new Set<() => void>();

/** Calls back when what is on screen may be out of date: something on it is gone, or a lost line is back. */
export function onOutdated(callback: () => void) {
  lookouts.add(callback);
  return () => void lookouts.delete(callback);
}

export function tellOutdated() {
  for (const look of lookouts) look();
}

export const urlFromPath = (path: string) =>
  /^https?:/.test(path) ? path : `${getEnvironment.ZEPHORA_API_URL}/api/${ZEPHORA_API_VERSION}${path}`;

let isLost = false;
let next: ReturnType<typeof setTimeout> | undefined;

/** To be called with each answer, good or bad. */
export function noteAnswer() {
  if (!isLost) return;
  isLost = false;
  clearTimeout(next);
  next = setTimeout(tellOutdated, SETTLES_MS);
}

/** To be called when a request got no answer. The user may wait for the line without asking for anything. */
export function noteLost() {
  isLost = true;
  clearTimeout(next);
  next = setTimeout(() => {
    if (AppState.currentState === 'active' && lookouts.size > 0) void tryLine();
    else noteLost();
  }, TRIES_EACH_MS);
}

/** Any answer will do, and a refusal is the shortest. */
export const tryLine = () => fetchInTime(urlFromPath('/app_config')).then(noteAnswer, noteLost);
