/** What a figure may be at most, or has to be at least. */
export type Goal = { most: number } | { least: number };

export interface Benchmark {
  name: string;
  /** The figures by their names, units included. */
  goals: Record<string, Goal>;
  /** One run; of several the medians count. */
  run: () => Record<string, number> | Promise<Record<string, number>>;
}

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** How long something quick takes, in milliseconds; what prepares it takes no part. */
export function time<T = undefined>(work: (input: T) => unknown, prepare?: () => T): number {
  const once = () => {
    const input = prepare?.() as T;
    const startMs = performance.now();
    work(input);
    return performance.now() - startMs;
  };
  for (let warmUp = 0; warmUp < 50; warmUp++) once();
  return median(Array.from({ length: 200 }, once));
}
