/** How long things take. */
export const motion = {
  /** A small change in place. */
  quickMs: 150,
  /** What opens or pages. */
  openMs: 250,
  fadeInMs: 300,
} as const;

/** `settle` and `sheet` never overshoot. Without a mass of their own they would be four times as heavy. */
export const springs = {
  settle: { mass: 0.8, damping: 30, stiffness: 260, overshootClamping: true },
  /** Stays close behind a finger. */
  follow: { mass: 1, damping: 50, stiffness: 1300 },
  /** At rest within a tenth of a point: what closes with a sheet can't go before. */
  sheet: { mass: 1, damping: 800, stiffness: 500, overshootClamping: true, energyThreshold: 2e-7 },
} as const;

/** A browser would play a style's animation anew whenever its page was hidden. */
export const fadeInOnce = (ms: number) => (view: unknown) =>
  void (view as HTMLElement | null)?.animate?.({ opacity: [0, 1] }, ms);
