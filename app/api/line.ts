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
/** Until the first look for the line. */
let pauseMs = SHORTEST_PAUSE_MS;
let backMs = -Infinity;

/** Any answer will do, and a refusal is the shortest. */
const hasLine = () =>
  fetchInTime(urlFromPath('/app_config')).then(
    () => true,
    () => false,
  );

const longer = (ms: number, factor: number) => Math.min(ms * factor, LONGEST_PAUSE_MS);

function lookForLine(afterMs: number) {
  next = setTimeout(async () => {
    if (AppState.currentState !== 'active') return lookForLine(afterMs);
    // Whoever leaves a long tunnel shouldn't wait as long again.
    if (!(await hasLine())) return lookForLine(longer(afterMs, 1.25));
    next = undefined;
    backMs = now();
    tellOutdated();
  }, afterMs);
}

/** To be called when a request got no answer. The user may wait for the line without asking for anything. */
export function noteLost(askedMs = now()) {
  if (next) return;
  // A request may fail on the best of lines, and would do so again each time that everything is asked for.
  const wasAskedAgain = askedMs >= backMs && askedMs < backMs + SHORTEST_PAUSE_MS;
  pauseMs = wasAskedAgain ? longer(pauseMs, 2) : SHORTEST_PAUSE_MS;
  lookForLine(pauseMs);
}

/** For what may have failed for want of a line, or for another reason. */
export async function checkLine() {
  if (!(await hasLine())) noteLost();
}
