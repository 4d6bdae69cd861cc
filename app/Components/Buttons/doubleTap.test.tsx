// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';

import { NavBackButton } from '../frame/Navbar';
import { useComesAndGoes, useTapGuard } from './doubleTap';
import { PressableButton } from './PressableButton';

vi.mock('react-redux', () => ({ useDispatch: () => () => {} }));

const onPress = vi.fn<(page: number) => void>();

/** Each press takes the page away; what lies below looks the same. */
function Page({ number, close }: { number: number; close: () => void }) {
  useComesAndGoes();
  const press = () => {
    onPress(number);
    close();
  };
  return (
    <>
      <NavBackButton onPress={press} />
      <PressableButton onPress={press}>
        <Text>Close</Text>
      </PressableButton>
      <PressableButton onPress={() => onPress(number)}>
        <Text>Like</Text>
      </PressableButton>
    </>
  );
}

function App() {
  const [number, setNumber] = useState(3);
  return (
    <View {...useTapGuard()}>
      <Page key={number} number={number} close={() => setNumber(number - 1)} />
    </View>
  );
}

let timeStamp = 0;

function tap(name: string, afterMs: number, clientX = 352) {
  timeStamp += afterMs;
  const button = screen.getByRole('button', { name });
  const down = new MouseEvent('pointerdown', { bubbles: true, clientX, clientY: 292 });
  fireEvent(button, Object.defineProperty(down, 'timeStamp', { value: timeStamp }));
  fireEvent.click(button, { detail: 1 });
}

beforeEach(() => {
  onPress.mockClear();
  render(<App />);
});

test.each<[string, () => void, number[]]>([
  ['which a third tap may follow', () => [1000, 150, 150].forEach(ms => tap('Close', ms)), [3]],
  ['but a later tap does', () => [1000, 500].forEach(ms => tap('Close', ms)), [3, 2]],
  [
    'but a tap beside it does',
    () => [1000, 100].forEach((ms, index) => tap('Close', ms, 352 - 30 * index)),
    [3, 2],
  ],
])('a double tap on what closes a page presses nothing below, %s', (_, doTap, pressed) => {
  doTap();
  expect(onPress.mock.calls.flat()).toEqual(pressed);
});

test('a double tap on what uncovers a text field brings up no keyboard', () => {
  const isFocusing = () => fireEvent.mouseDown(screen.getByRole('button', { name: 'Like' }), { detail: 1 });
  tap('Close', 1000);
  tap('Close', 150);
  expect(isFocusing()).toBe(false);
  tap('Like', 500);
  expect(isFocusing()).toBe(true);
});

test('quick taps count where nothing changes, and on “Back”', () => {
  [1000, 100, 100].forEach(ms => tap('Like', ms));
  [1000, 100, 100].forEach(ms => tap('Back', ms));
  expect(onPress.mock.calls.flat()).toEqual([3, 3, 3, 3, 2, 1]);
});

test('keys press what has just opened', () => {
  tap('Close', 1000);
  fireEvent.click(screen.getByRole('button', { name: 'Close' }), { detail: 0 });
  expect(onPress.mock.calls.flat()).toEqual([3, 2]);
});
