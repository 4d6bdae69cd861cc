export interface Timing {
  medianMs: number;
  slowMs: number;
}

export function measure(run: () => unknown, runs = 200): Timing {
  for (let warmUp = 0; warmUp < runs / 4; warmUp++) run();
  const times = Array.from({ length: runs }, () => {
    const startMs = performance.now();
    run();
    return performance.now() - startMs;
  }).toSorted((a, b) => a - b);
  return { medianMs: times[Math.floor(runs / 2)], slowMs: times[Math.floor(runs * 0.95)] };
}

/** Prints a timing; one that misses its limit fails the benchmark. */
export function report(name: string, { medianMs, slowMs }: Timing, limitMs?: number) {
  const limit = limitMs === undefined ? '' : `, limit ${limitMs} ms`;
  console.log(`${name}: ${medianMs.toFixed(2)} ms (19 of 20 under ${slowMs.toFixed(2)} ms${limit})`);
  if (limitMs !== undefined && medianMs > limitMs) process.exitCode = 1;
}
