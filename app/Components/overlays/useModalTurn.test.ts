// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, test, vi } from 'vitest';

test('on an iPhone a menu leaves before the card that it opened out of', async () => {
  // Has to precede the import, because the module picks its iPhone or plain variant once, while it
  // loads.
  Platform.OS = 'ios';
  const { modalsAtRest, useModalTurn } = await import('./useModalTurn');
  const open = async () => {
    const modal = renderHook(isWanted => useModalTurn(isWanted), { initialProps: true });
    await act(async () => {});
    // Reports the opening as finished. Otherwise the next modal would wait for the time limit of
    // one second.
    act(() => modal.result.current.onShow?.({} as never));
    return modal;
  };
  const card = await open();
  const menu = await open();
  const areVisible = () => [card, menu].map(({ result }) => result.current.visible);
  expect(areVisible()).toEqual([true, true]);

  // Both are unwanted in the same moment, so the order of leaving comes from the hook, not from
  // the order of these calls.
  await act(async () => [card, menu].forEach(({ rerender }) => rerender(false)));
  expect(areVisible()).toEqual([true, false]);
  act(() => menu.result.current.onDismiss?.());
  expect(areVisible()).toEqual([false, false]);

  // What was chosen in the card may open a window of the system.
  const openWindow = vi.fn();
  void modalsAtRest().then(openWindow);
  // Longer than the 50 ms between two looks of `modalsAtRest`, yet shorter than the 1000 ms after
  // which a move counts as ended.
  await new Promise(resolve => void setTimeout(resolve, 200));
  expect(openWindow).not.toHaveBeenCalled();
  act(() => card.result.current.onDismiss?.());
  await vi.waitFor(() => expect(openWindow).toHaveBeenCalled());
});
