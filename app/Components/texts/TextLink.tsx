import { useRef } from 'react';
import { Platform, Text, type GestureResponderEvent, type TextProps } from 'react-native';

const LONG_PRESS_MS = 500;

interface KeyPress {
  key: string;
  currentTarget: { click(): void };
  stopPropagation(): void;
}

interface MousePress extends Pick<KeyPress, 'currentTarget'> {
  button: number;
  preventDefault(): void;
}
const WHEEL = 1;

/** A browser's text has neither keys nor long presses of its own. */
function useBrowserPress({ onPress, onLongPress }: Pick<TextProps, 'onPress' | 'onLongPress'>) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const wasLong = useRef(false);
  const begin = () => {
    wasLong.current = false;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      wasLong.current = true;
      onLongPress?.({} as GestureResponderEvent);
    }, LONG_PRESS_MS);
  };
  const end = () => clearTimeout(timer.current);
  return {
    tabIndex: 0,
    onPress: (event: GestureResponderEvent) => {
      if (!wasLong.current) onPress?.(event);
      wasLong.current = false;
    },
    onKeyDown: (event: KeyPress) => {
      if (event.key !== 'Enter') return;
      // The card around it would take the key for its own.
      event.stopPropagation();
      event.currentTarget.click();
    },
    onAuxClick: ({ button, currentTarget }: MousePress) => {
      if (button === WHEEL) currentTarget.click();
    },
    onMouseDown: (event: MousePress) => {
      // Windows would begin to scroll the page.
      if (event.button === WHEEL) event.preventDefault();
      else if (onLongPress) begin();
    },
    ...(onLongPress && {
      onMouseUp: end,
      onMouseLeave: end,
      onTouchStart: begin,
      onTouchEnd: end,
      onTouchMove: end,
    }),
  };
}

/** A stretch of text that can be pressed. */
export function TextLink(props: TextProps) {
  const browserPress = useBrowserPress(props);
  return <Text role="link" {...props} {...(Platform.OS === 'web' && browserPress)} />;
}
