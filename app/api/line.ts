import { AppState } from 'react-native';

import { now } from '../foundation/clock';
import { fetchInTime } from './fetchInTime';
import { urlFromPath } from './urlFromPath';

const SHORTEST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 60_000;

const lookouts = new Set<() => void>();

/** Calls back when what is on screen may be out of date: something on it is gone, or a lost line is back. */
export function onOutdated(callback: () => void) {
  lookouts.add(callback);
  return () => void lookouts.delete(callback);
}

export function tellOutdated() {
  for (const look of lookouts) look();
}

let next: ReturnType<typeof setTimeout> | undefined;
let pauseMs = SHORTEST_PAUSE_MS;
let backMs = -Infinity;

/** Any answer will do, and a refusal is the shortest. */
const hasLine = () =>
  fetchInTime(urlFromPath('/app_config')).then(
    () => true,
    () => false,
  );

const waitLonger = (factor: number) => waitForLine(Math.min(pauseMs * factor, LONGEST_PAUSE_MS));

function waitForLine(forMs: number) {
  pauseMs = forMs;
  next = setTimeout(async () => {
    if (AppState.currentState !== 'active') return waitForLine(pauseMs);
    // Whoever leaves a long tunnel shouldn't wait as long again.
    if (!(await hasLine())) return waitLonger(1.25);
    next = undefined;
    backMs = now();
    tellOutdated();
  }, pauseMs);
}

/** To be called when a request got no answer. The user may wait for the line without asking for anything. */
export function noteLost() {
  if (next) return;
  // A request may fail on the best of lines, and would do so again each time that everything is asked for.
  if (now() - backMs < LONGEST_PAUSE_MS) waitLonger(2);
  else waitForLine(SHORTEST_PAUSE_MS);
}

/** For what may have failed for want of a line, or for another reason. */
export async function checkLine() {
  if (!(await hasLine())) noteLost();
}
