interface ThrottleOptions {
  /** The first call of a burst goes through at once. */
  leading?: boolean;
  /** The last call of a burst goes through when the wait is over. */
  trailing?: boolean;
}

/** Lets at most one call through in `waitMs`. */
export function throttle<A extends unknown[]>(
  fn: (...args: A) => void,
  waitMs: number,
  { leading = true, trailing = false }: ThrottleOptions = {},
) {
  let waiting: A | null = null;
  let isClosed = false;

  const pass = (args: A) => {
    close();
    fn(...args);
  };
  const close = () => {
    isClosed = true;
    setTimeout(() => {
      isClosed = false;
      const last = waiting;
      waiting = null;
      if (last) pass(last);
    }, waitMs);
  };

  return (...args: A) => {
    if (!isClosed && leading) return pass(args);
    if (!isClosed) close();
    if (trailing) waiting = args;
  };
}

/** Calls once nothing has been asked for during `waitMs`, but at most `maxWaitMs` after a burst began. */
export function debounce<A extends unknown[]>(
  fn: (...args: A) => void,
  waitMs: number,
  maxWaitMs = Infinity,
) {
  let quiet: ReturnType<typeof setTimeout> | undefined;
  let limit: ReturnType<typeof setTimeout> | undefined;

  const cancel = () => {
    clearTimeout(quiet);
    clearTimeout(limit);
    quiet = limit = undefined;
  };
  const debounced = (...args: A) => {
    latest = args;
    clearTimeout(quiet);
    quiet = setTimeout(call, waitMs);
    if (maxWaitMs < Infinity) limit ??= setTimeout(call, maxWaitMs);
  };
  let latest: A;
  const call = () => {
    cancel();
    fn(...latest);
  };

  /** What still waits is called now. */
  const flush = () => {
    if (quiet !== undefined) call();
  };

  return Object.assign(debounced, { cancel, flush });
}

export const MINUTE_MS = 60_000;
export const ONE_HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * ONE_HOUR_MS;
export const sleep = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms));
