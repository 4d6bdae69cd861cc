import { css, type CSSAnimationKeyframes } from 'react-native-reanimated';

import { moving } from '../../../foundation/motion';
import { useIsInSight } from '../../../hooks/renders';

const STEPS = 36;
const STIFFNESS = 230;

/** A push at something that hangs on a spring: it swings back to its full size. */
interface Push {
  /** Inwards when below 0. */
  velocity: number;
  /** How soon it comes to rest. */
  damping: number;
  durationMs: number;
}

function keyframesOf({ velocity, damping, durationMs }: Push): CSSAnimationKeyframes {
  const decay = damping / 2;
  const speed = Math.sqrt(STIFFNESS - decay ** 2);
  const scaleAt = (share: number) => {
    const seconds = (share * durationMs) / 1000;
    return 1 + (velocity / speed) * Math.exp(-decay * seconds) * Math.sin(speed * seconds);
  };
  const steps = Array.from({ length: STEPS }, (_, step) => step / STEPS);
  return Object.fromEntries([
    ...steps.map(share => [`${share * 100}%`, { transform: [{ scale: scaleAt(share) }] }]),
    ['100%', { transform: [{ scale: 1 }] }],
  ]);
}

/**
 * The animation of the n-th push. It needs no script while it runs. An animation begins again only under another
 * name, so the pushes take two in turn.
 */
export function swing(push: Push) {
  const names = [css.keyframes(keyframesOf(push)), css.keyframes(keyframesOf(push))];
  return (count: number) => moving({ animationName: names[count % 2], animationDuration: push.durationMs });
}

/** What moves without an end stands still while one listens to the room from another page. */
export const usePlayState = () => ({ animationPlayState: useIsInSight() ? 'running' : 'paused' }) as const;

/** A short stretch of something that has just appeared. */
export const rubberBand = moving({
  animationName: css.keyframes({
    from: { transform: [{ scaleX: 1 }, { scaleY: 1 }] },
    '30%': { transform: [{ scaleX: 1.25 }, { scaleY: 0.75 }] },
    '40%': { transform: [{ scaleX: 0.75 }, { scaleY: 1.25 }] },
    '50%': { transform: [{ scaleX: 1.15 }, { scaleY: 0.85 }] },
    '65%': { transform: [{ scaleX: 0.95 }, { scaleY: 1.05 }] },
    '75%': { transform: [{ scaleX: 1.05 }, { scaleY: 0.95 }] },
    to: { transform: [{ scaleX: 1 }, { scaleY: 1 }] },
  }),
  animationDuration: 700,
} as const);
