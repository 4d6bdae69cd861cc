// @vitest-environment jsdom
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ContextType } from 'react';
import { Keyboard, Pressable, Text, TextInput, type View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';

import { canPrompt } from '../../state/sequels';
import { Overlay } from './Overlay';
import { PopupMenu } from './PopupMenu';

test('what is touched in an overlay doesn’t press the row that has opened it', () => {
  const onPress = vi.fn<() => void>();
  render(
    <Pressable onPress={onPress}>
      <Overlay>
        <TextInput aria-label="Reason" />
      </Overlay>
    </Pressable>,
  );
  // React hands events up the component tree, not the page's, so this click would reach the outer
  // Pressable if the overlay didn't stop it.
  fireEvent.click(screen.getByLabelText('Reason'));
  expect(onPress).not.toHaveBeenCalled();
});

test('one that was never open has no place in the page', () => {
  const field = <TextInput aria-label="Reason" />;
  const { container, rerender } = render(<Overlay visible={false}>{field}</Overlay>);
  // `container` is the testing library's own element; anything beside it in the body would be left
  // by the closed overlay.
  expect([...document.body.children]).toEqual([container]);
  rerender(<Overlay visible>{field}</Overlay>);
  expect(screen.getByLabelText('Reason')).toBeTruthy();
});

test('the app opens nothing by itself while one is open', () => {
  // `visible` defaults to true, so a bare overlay counts as open.
  const { rerender, unmount } = render(<Overlay />);
  expect(canPrompt()).toBe(false);
  rerender(<Overlay visible={false} />);
  expect(canPrompt()).toBe(true);
  rerender(<Overlay />);
  // It goes while still open: its share of the count must be given back, or prompts would stay
  // blocked.
  unmount();
  expect(canPrompt()).toBe(true);
});

test('one closes when something leads to another page than it was opened from, or waits there', () => {
  let isFocused = true;
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => isFocused,
    addListener(_: string, listener: () => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const onClose = vi.fn<() => void>();
  render(
    <NavigationContext value={navigation as unknown as ContextType<typeof NavigationContext>}>
      <Overlay onRequestClose={onClose}>
        <Text>Mic and camera</Text>
      </Overlay>
    </NavigationContext>,
  );
  expect(onClose).not.toHaveBeenCalled();
  const turn = () => {
    isFocused = !isFocused;
    act(() => listeners.forEach(listener => listener()));
  };
  turn();
  // The mock doesn't change `visible`, so the overlay hides only because its page is out of sight,
  // and comes back with the next turn.
  expect(onClose).toHaveBeenCalledOnce();
  expect(screen.queryByText('Mic and camera')).toBeNull();
  turn();
  expect(screen.getByText('Mic and camera')).toBeTruthy();
});

test('a menu looks where it belongs once the keyboard is gone, with which a message sinks, or the phone turns', async () => {
  vi.useFakeTimers();
  vi.spyOn(Keyboard, 'isVisible').mockReturnValue(true);
  const dismiss = vi.spyOn(Keyboard, 'dismiss');
  // Answers at once with x 8, y 300, width 100 and height 40, since jsdom lays nothing out.
  const measureInWindow = vi.fn((tell: (...rect: number[]) => void) => tell(8, 300, 100, 40));
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <PopupMenu visible anchor={{ current: { measureInWindow } as unknown as View }} onDismiss={() => {}}>
        <Text>Copy Text</Text>
      </PopupMenu>
    </SafeAreaInsetsContext>,
  );
  expect(dismiss).toHaveBeenCalledOnce();
  // Measured now, the anchor could still be where the keyboard had lifted it.
  expect(measureInWindow).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('Copy Text')).toBeTruthy();
  // Forgets the first measurement, so the count below is that of the resize alone.
  measureInWindow.mockClear();
  await act(async () => window.dispatchEvent(new Event('resize')));
  expect(measureInWindow).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
