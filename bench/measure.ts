export interface Timing {
  medianMs: number;
  slowMs: number;
}

interface Options<T> {
  runs?: number;
  /** Makes what the next run works on; takes no part in its time. */
  prepare?: () => T;
}

export function measure<T = undefined>(run: (input: T) => unknown, options: Options<T> = {}): Timing {
  const { runs = 200, prepare } = options;
  const time = () => {
    const input = prepare?.() as T;
    const startMs = performance.now();
    run(input);
    return performance.now() - startMs;
  };
  for (let warmUp = 0; warmUp < runs / 4; warmUp++) time();
  const times = Array.from({ length: runs }, time).toSorted((a, b) => a - b);
  return { medianMs: times[Math.floor(runs / 2)], slowMs: times[Math.floor(runs * 0.95)] };
}

/** Prints a timing; one that misses its limit fails the benchmark. */
export function report(name: string, { medianMs, slowMs }: Timing, limitMs?: number) {
  const limit = limitMs === undefined ? '' : `, limit ${limitMs} ms`;
  console.log(`${name}: ${medianMs.toFixed(2)} ms (19 of 20 under ${slowMs.toFixed(2)} ms${limit})`);
  if (limitMs !== undefined && medianMs > limitMs) process.exitCode = 1;
}
