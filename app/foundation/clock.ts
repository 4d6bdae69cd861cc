const systemClock = () => Date.now();

let read = systemClock;

/** The one source of the present time, in milliseconds since the epoch. */
export const now = (): number => read();

export const nowIso = (): string => new Date(now()).toISOString();

/** Answers are dated to the second, and take a moment to arrive. */
const NEGLIGIBLE_MS = 60_000;
let deviceErrorMs = 0;

/** Finds out from the date of an answer whether the device's clock is wrong. */
export function compareClocks(serverDate: string | null, askedMs: number) {
  const serverMs = Date.parse(serverDate ?? '');
  const isRight = serverMs > askedMs - NEGLIGIBLE_MS && serverMs < now() + NEGLIGIBLE_MS;
  if (serverMs) deviceErrorMs = isRight ? 0 : now() - serverMs;
}

/** The time by which the server opens and closes things, on a device with a wrong clock too. */
export const serverNow = () => now() - deviceErrorMs;

/** Tests move time by handing in a clock of their own; without one the real time is back. */
export function setClock(clock: () => number = systemClock) {
  read = clock;
}
