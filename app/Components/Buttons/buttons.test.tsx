// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useState, type ReactNode } from 'react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';

import { setClock } from '../../foundation/clock';
import { MenuCell } from '../overlays/MenuCell';
import { IconButtonBadged } from './IconButtonBadged';
import { OkoIconButton } from './OkoIconButton';
import { OkoRadioControl } from './OkoRadioControl';
import { OkoSegmentedControl } from './OkoSegmentedControl';
import { OkoTextButton } from './OkoTextButton';
import { PressableButton } from './PressableButton';
import { PressableOpacity } from './PressableOpacity';
import { SwitchThemed } from './SwitchThemed';
import { VXChip } from './VXChip';

const press = (element: HTMLElement) => {
  fireEvent.mouseDown(element, { button: 0, buttons: 1 });
  return element;
};

test('a pressed button is veiled at once, within its own corners', () => {
  const style = { borderTopLeftRadius: 16, borderTopRightRadius: 16 };
  render(
    <PressableButton role="button" onPress={() => {}} style={style}>
      <Text>Card</Text>
    </PressableButton>,
  );
  const veil = press(screen.getByRole('button')).lastElementChild as HTMLElement;
  expect(getComputedStyle(veil).position).toBe('absolute');
  expect(getComputedStyle(veil).borderTopLeftRadius).toBe('16px');
  expect(getComputedStyle(veil).borderBottomLeftRadius).toBe('0px');
});

test('a row stays as it is when a scroll may begin there, and lights up under a finger that rests', async () => {
  render(
    <PressableButton role="article" onPress={() => {}}>
      <Text>Row</Text>
    </PressableButton>,
  );
  const row = press(screen.getByRole('article'));
  expect(row.childElementCount).toBe(1);
  await waitFor(() => expect(row.childElementCount).toBe(2));
});

test('what does nothing shows no veil and is no stop for the tab key', () => {
  const { container } = render(
    <PressableButton>
      <Text>Card</Text>
    </PressableButton>,
  );
  const card = container.firstElementChild as HTMLElement;
  expect(press(card).childElementCount).toBe(1);
  expect(card.tabIndex).toBe(-1);
});

test.each<[string, object, string]>([
  ['enabled', {}, '1'],
  ['disabled', { disabled: true }, '1'],
  ['disabled with an opacity of its own', { disabled: true, disabledOpacity: 0.5 }, '0.5'],
])('PressableOpacity %s', (_, props, opacity) => {
  render(<PressableOpacity aria-label="Chip" onPress={() => {}} {...props} />);
  expect(getComputedStyle(screen.getByLabelText('Chip')).opacity).toBe(opacity);
});

test('a text button takes presses while it loads, but not while it is disabled', () => {
  const onPress = vi.fn();
  const { rerender } = render(<OkoTextButton text="Join" loading onPress={onPress} />);
  fireEvent.click(screen.getByRole('button'));
  rerender(
    <OkoTextButton text="Join" enabled={false} style={{ backgroundColor: 'red' }} onPress={onPress} />,
  );
  fireEvent.click(screen.getByRole('button'));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(getComputedStyle(screen.getByRole('button')).backgroundColor).not.toBe('red');
});

test('icon buttons: size, dimming and badge', () => {
  const { rerender } = render(<OkoIconButton icon="close" label="Close" size={16} disabled />);
  const { width, borderTopLeftRadius, opacity } = getComputedStyle(screen.getByLabelText('Close'));
  expect([width, borderTopLeftRadius, opacity]).toEqual(['24px', '12px', '0.32']);
  rerender(<IconButtonBadged icon="bell" label="News" badgeCount={0} />);
  expect(screen.queryByText('0')).toBeNull();
  rerender(<IconButtonBadged icon="bell" label="News" badgeCount={3} />);
  expect(screen.getByText('3')).toBeDefined();
});

test('choices tell what was chosen, by mouse and by space bar', () => {
  const onSegment = vi.fn();
  const onChip = vi.fn();
  const filterConf = [
    { key: 'f', title: 'Women' },
    { key: 'm', title: 'Men' },
  ];
  render(
    <>
      <OkoSegmentedControl
        values={['New', 'Old']}
        selectedIndex={0}
        onChange={({ nativeEvent }) => onSegment(nativeEvent.selectedSegmentIndex)}
      />
      <OkoRadioControl filterConf={filterConf} selectedKey="f" onChange={onChip} />
    </>,
  );
  fireEvent.keyDown(screen.getByRole('tab', { name: 'Old' }), { key: ' ' });
  expect(onSegment.mock.calls).toEqual([[1]]);
  // The chosen chip reports too, so that a screen can let a second press clear it.
  fireEvent.click(screen.getByRole('radio', { name: 'Women' }));
  expect(onChip.mock.calls).toEqual([['f']]);
});

test('who changes quickly between two choices takes the first one back', () => {
  const onPress = vi.fn<(name: string) => void>();
  render(
    ['Noor', 'Vera'].map(name => (
      <VXChip key={name} onPress={() => onPress(name)}>
        {name}
      </VXChip>
    )),
  );
  const names = ['Noor', 'Vera', 'Noor'];
  names.forEach(name => fireEvent.click(screen.getByRole('checkbox', { name })));
  expect(onPress.mock.calls.flat()).toEqual(names);
});

test.each<['switch' | 'checkbox' | 'button', (isOn: boolean, turn: (isOn: boolean) => void) => ReactNode]>([
  ['switch', (isOn, turn) => <SwitchThemed value={isOn} onValueChange={turn} />],
  ['checkbox', (isOn, turn) => <VXChip selected={isOn} onPress={() => turn(!isOn)} />],
  ['button', (isOn, turn) => <MenuCell title="Notifications" onPress={() => turn(!isOn)} />],
])('a double tap on a %s turns it once', (role, draw) => {
  let timeMs = 1000;
  setClock(() => timeMs);
  const onTurn = vi.fn<(isOn: boolean) => void>();
  const App = () => {
    const [isOn, setIsOn] = useState(false);
    onTurn.mockImplementation(setIsOn);
    return draw(isOn, onTurn);
  };
  render(<App />);
  for (const pauseMs of [0, 150, 1000]) {
    timeMs += pauseMs;
    fireEvent.click(screen.getByRole(role));
  }
  setClock();
  expect(onTurn.mock.calls.flat()).toEqual([true, false]);
});
