import { Platform, type PressableProps } from 'react-native';

interface KeyPress {
  key: string;
  target: unknown;
  currentTarget: { click(): void };
  preventDefault(): void;
}

type Press = Pick<PressableProps, 'role' | 'onPress' | 'onLongPress'>;

/**
 * What a pressable needs in a browser: it answers a touch at once, the space bar presses every kind of control,
 * and one without an effect is no stop for the tab key.
 */
export function browserPress({ role, onPress, onLongPress }: Press): object | undefined {
  if (Platform.OS !== 'web') return undefined;
  if (!onPress && !onLongPress) return { tabIndex: -1 };
  const isButton = role === undefined || role === 'button';
  return {
    delayPressIn: 0,
    onKeyDown: isButton
      ? undefined
      : (event: KeyPress) => {
          if (event.key !== ' ' || event.target !== event.currentTarget) return;
          event.preventDefault();
          event.currentTarget.click();
        },
  };
}
