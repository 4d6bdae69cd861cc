import {
  css,
  ReduceMotion,
  useReducedMotion as wantedLessAtStart,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

/** How long things take. */
export const motion = {
  /** A small change in place. */
  quickMs: 150,
  /** What opens or pages. */
  openMs: 250,
  fadeInMs: 300,
} as const;

interface Spring {
  /** The library's own is 4, with which most springs wobble on for seconds. */
  mass: number;
  damping: number;
  stiffness: number;
  velocity?: number;
  overshootClamping?: boolean;
  energyThreshold?: number;
}

/** `gentle`, `settle` and `sheet` never overshoot. */
export const springs = {
  /** What the library takes when it is told nothing. */
  gentle: { mass: 4, damping: 120, stiffness: 900 },
  settle: { mass: 0.8, damping: 30, stiffness: 260, overshootClamping: true },
  /** Stays close behind a finger. */
  follow: { mass: 1, damping: 50, stiffness: 1300 },
  /** At rest within a tenth of a point: what closes with a sheet can't go before. */
  sheet: { mass: 1, damping: 800, stiffness: 500, overshootClamping: true, energyThreshold: 2e-7 },
} as const;

/** The way to a value by a spring; a gentle one unless told otherwise. */
export const springTo: (value: number, spring?: Spring) => number = withSpring;

/**
 * A step of a sequence that shows something for a while. Where the system asks for less motion the way there takes no
 * time, but its wait stays: the library would leave out all steps but the last.
 */
export const stepAfter = (
  waitMs: number,
  value: number,
  durationMs: number = motion.fadeInMs,
  onEnd?: (isFinished?: boolean) => void,
) =>
  withDelay(
    waitMs,
    withTiming(value, { duration: durationMs, reduceMotion: ReduceMotion.System }, onEnd),
    ReduceMotion.Never,
  );

/** What a style moves; nothing where the system asks for less motion. */
export const moving = <Style extends object>(style: Style) => (wantedLessAtStart() ? undefined : style);

/** Comes out of a point, and is too large for a moment. */
export const popping = (ms: number) =>
  moving({
    animationName: css.keyframes({
      from: { transform: [{ scale: 0 }] },
      '60%': { transform: [{ scale: 1.15 }] },
      to: { transform: [{ scale: 1 }] },
    }),
    animationDuration: ms,
  });

/** All styles of a browser follow that wish, see `index.html`; what code moves there asks. */
export const wantsLessMotion = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** Moves a browser's element once; a style's animation would play anew whenever its page was hidden. */
export function animateOnce(
  view: unknown,
  frames: PropertyIndexedKeyframes,
  timing: number | KeyframeAnimationOptions,
) {
  const element = view as Partial<HTMLElement> | null;
  return element?.animate && !wantsLessMotion() ? element.animate(frames, timing) : undefined;
}

export const fadeInOnce = (ms: number) => (view: unknown) => void animateOnce(view, { opacity: [0, 1] }, ms);
