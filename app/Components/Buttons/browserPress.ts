import { Platform, type PressableProps } from 'react-native';

interface KeyPress {
  key: string;
  target: unknown;
  currentTarget: HTMLElement;
  preventDefault(): void;
}

type Press = Pick<PressableProps, 'role' | 'hitSlop' | 'onPress' | 'onLongPress'>;

const STEPS: Partial<Record<string, number>> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 };

/** The arrow keys go round in a group of choices, and choose. */
function chooseNeighbour(choice: HTMLElement, step: number) {
  const group = choice.closest('[role=radiogroup]');
  const choices = [...(group?.querySelectorAll<HTMLElement>('[role=radio]') ?? [])];
  const next = choices[(choices.indexOf(choice) + step + choices.length) % choices.length];
  next?.focus();
  next?.click();
}

/** After that a finger presses, rather than scrolls. */
const RESTS_MS = 100;

/**
 * What a pressable needs in a browser: a small control answers a touch at once, a row or a card only when no scroll
 * begins there; the space bar presses every kind of control, and one without an effect is no stop for the tab key.
 */
export function browserPress({ role, hitSlop, onPress, onLongPress }: Press): object | undefined {
  if (Platform.OS !== 'web') return undefined;
  if (!onPress && !onLongPress) return { tabIndex: -1 };
  const isButton = role === undefined || role === 'button';
  const isSmall = !!hitSlop || (!!role && role !== 'article');
  const delayMs = isSmall ? 0 : RESTS_MS;
  return {
    delayPressIn: delayMs,
    // A tap may be shorter, and lights it up nonetheless.
    delayPressOut: delayMs,
    onKeyDown: isButton
      ? undefined
      : (event: KeyPress) => {
          if (event.target !== event.currentTarget) return;
          const step = role === 'radio' ? STEPS[event.key] : undefined;
          if (!step && event.key !== ' ') return;
          event.preventDefault();
          if (step) chooseNeighbour(event.currentTarget, step);
          else event.currentTarget.click();
        },
  };
}
