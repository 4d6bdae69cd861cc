const systemClock = () => Date.now();

let read = systemClock;

/** The one source of the present time, in milliseconds since the epoch. */
export const now = (): number => read();

export const nowIso = (): string => new Date(now()).toISOString();

/** Tests move time by handing in a clock of their own; without one the real time is back. */
export function setClock(clock: () => number = systemClock) {
  read = clock;
}
