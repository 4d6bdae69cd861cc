import { Easing, type EasingFunction } from 'react-native-reanimated';

import { anyOf } from '../../foundation/chance';
import getEnvironment from '../../foundation/environment';

// How the logo's pieces fly in while a list is pulled. Every pull draws new ways for them.

export const PIECE_SIZE = 44;

const CURVES: Record<string, EasingFunction> = {
  cubic: Easing.cubic,
  circ: Easing.circle,
  expo: Easing.exp,
  quad: Easing.quad,
  quart: Easing.poly(4),
  quint: Easing.poly(5),
  sine: Easing.sin,
  back: Easing.back(1.7),
};

const waysOf = (suffix: string, curve: EasingFunction): [string, EasingFunction][] => [
  [`ease-in${suffix}`, Easing.in(curve)],
  [`ease-out${suffix}`, Easing.out(curve)],
  [`ease-in-out${suffix}`, Easing.inOut(curve)],
];

export const easings = new Map<string, EasingFunction>([
  ['linear', Easing.linear],
  ['ease', Easing.ease],
  ...waysOf('', Easing.ease),
  ...Object.entries(CURVES).flatMap(([name, curve]) => waysOf(`-${name}`, curve)),
]);

const DIRECTIONS = ['normal', 'reverse', 'alternate', 'alternate-reverse'] as const;
const EXTRA_ANIMATIONS = getEnvironment.justSpaces ? (['rotate'] as const) : [];

export interface Flight {
  /** The parts of the pull at which the piece starts to move and at which it arrives. */
  startVal: number;
  endVal: number;
  startDeg: number;
  startX: number;
  startY: number;
  /** What it does besides while the list refreshes. */
  animatableConfig: {
    animation?: 'rotate';
    direction: (typeof DIRECTIONS)[number];
    easing: string;
  };
}

export function genParamList(pullLength: number, isLast: boolean, width: number): Flight {
  const startVal = isLast ? 0 : 0.2 * Math.random();
  const outside = (width + PIECE_SIZE) / 2 + width * Math.random();
  return {
    startVal,
    endVal: isLast ? 1 : startVal + (1 - startVal) * Math.random(),
    startDeg: Math.floor(300 * Math.random()),
    startX: Math.random() < 0.5 ? outside : -outside,
    startY: isLast ? PIECE_SIZE - pullLength : -2 * pullLength * Math.random(),
    animatableConfig: {
      animation: Math.random() < 0.5 ? anyOf(EXTRA_ANIMATIONS) : undefined,
      direction: anyOf(DIRECTIONS),
      easing: anyOf([...easings.keys()]),
    },
  };
}

/** How much of its way a piece has made: 0 before it starts, 1 once it is home. */
export function wayMade(progress: number, { startVal, endVal }: Flight): number {
  'worklet';
  if (progress >= endVal) return 1;
  return progress <= startVal ? 0 : (progress - startVal) / (endVal - startVal);
}
