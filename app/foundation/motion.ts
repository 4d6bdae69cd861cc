/** How long things take. */
export const motion = {
  /** A small change in place. */
  quickMs: 150,
  /** What opens or pages. */
  openMs: 250,
  fadeInMs: 300,
} as const;

/** `settle` and `sheet` never overshoot. */
export const springs = {
  settle: { damping: 30, stiffness: 260 },
  /** Stays close behind a finger. */
  follow: { damping: 50, stiffness: 1300 },
  sheet: { damping: 800, stiffness: 500 },
} as const;
