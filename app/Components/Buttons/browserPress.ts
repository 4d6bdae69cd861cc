import { Platform, type PressableProps } from 'react-native';

interface KeyPress {
  key: string;
  target: unknown;
  currentTarget: HTMLElement;
  preventDefault(): void;
}

type Press = Pick<PressableProps, 'role' | 'onPress' | 'onLongPress'>;

const STEPS: Partial<Record<string, number>> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 };

/** The arrow keys go round in a group of choices, and choose. */
function chooseNeighbour(choice: HTMLElement, step: number) {
  const group = choice.closest('[role=radiogroup]');
  const choices = [...(group?.querySelectorAll<HTMLElement>('[role=radio]') ?? [])];
  const next = choices[(choices.indexOf(choice) + step + choices.length) % choices.length];
  next?.focus();
  next?.click();
}

/** After that a finger rests, rather than scrolls. */
export const RESTS_MS = 100;

/**
 * What a pressable needs in a browser: it answers a touch at once or when it was told to, the space bar presses every
 * kind of control, and one without an effect is no stop for the tab key.
 */
export function browserPress({ role, onPress, onLongPress }: Press, delayMs = 0): object | undefined {
  if (Platform.OS !== 'web') return undefined;
  if (!onPress && !onLongPress) return { tabIndex: -1 };
  const isButton = role === undefined || role === 'button';
  return {
    delayPressIn: delayMs,
    // A tap may be shorter, and is answered nonetheless.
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
