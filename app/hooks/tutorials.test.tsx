// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Dimensions } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import rootReducer, { type RootState } from '../state/rootReducer';
import { overlays } from '../state/sequels';
import type { AnyAction } from '../state/slice';
import { completeTutorial } from '../state/slices/tutorial';
import { useShowTooltip, useTutorial } from './tutorials';

/**
 * `vi.hoisted` lifts this object above the imports together with the `vi.mock` factories, so they
 * can close over it. Changing the flag reaches `navigation.isFocused()` at once, but
 * `useIsFocused` only notices on the next `rerender`.
 */
const screen = vi.hoisted(() => ({ isFocused: true }));
vi.mock('@react-navigation/native', () => ({
  useIsFocused: () => screen.isFocused,
  useNavigation: () => ({ isFocused: () => screen.isFocused }),
}));

type Push = {
  type: 'PUSH_ROUTE';
  route: { routeName: string; params: { title: string; onDismiss: () => void } };
};

let pushes: Push['route'][];
let store: ReturnType<typeof makeStore>;
const makeStore = () =>
  createStore((state: RootState | undefined, action: AnyAction) => {
    // Routes are caught inside the reducer, so whatever the hooks push lands here with its live
    // `onDismiss`, while the real reducer still handles the action.
    if (action.type === 'PUSH_ROUTE') pushes.push((action as unknown as Push).route);
    return rootReducer(state, action);
  });
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  pushes = [];
  store = makeStore();
  screen.isFocused = true;
});
afterEach(() => void vi.useRealTimers());

test('a tutorial shows once per visit until it is dismissed', () => {
  const onDismiss = vi.fn();
  const onNoShow = vi.fn();
  const { rerender } = renderHook(() => useTutorial('HomeFeed', { onDismiss, onNoShow }), { wrapper });
  // The options object is new in this render, but none of the effect's dependencies has changed,
  // so no second push follows.
  rerender();
  expect(pushes).toHaveLength(1);
  expect(pushes[0]).toMatchObject({
    routeName: 'tutorialModal',
    params: { title: 'This is your Home Feed' },
  });

  // The screen loses focus before the dismissal, as it would under a modal. Completing the
  // tutorial runs the effect again, which stops at the focus check, so `onNoShow` stays quiet.
  screen.isFocused = false;
  rerender();
  act(() => pushes[0].params.onDismiss());
  expect(onDismiss).toHaveBeenCalledOnce();
  expect(store.getState().tutorial.HomeFeed).toBe(true);
  expect(onNoShow).not.toHaveBeenCalled();

  screen.isFocused = true;
  rerender();
  // A further render of the same visit leaves the dependencies alone, so `onNoShow` is not called
  // twice.
  rerender();
  expect(onNoShow).toHaveBeenCalledOnce();
  expect(pushes).toHaveLength(1);
});

test('a tutorial waits for the one before it, and for its time on a visible screen', () => {
  const { rerender } = renderHook(() => useTutorial('ExploreFeed', { dependsOn: 'HomeFeed', delay: 1000 }), {
    wrapper,
  });
  // No interval exists while `HomeFeed` is open, so these two seconds don't count towards the
  // delay.
  vi.advanceTimersByTime(2000);
  expect(pushes).toEqual([]);

  act(() => void store.dispatch(completeTutorial({ key: 'HomeFeed' })));
  // Half of the delay passes, then losing focus clears the interval. The return starts a full 1000
  // ms, not the remaining 500.
  vi.advanceTimersByTime(500);
  screen.isFocused = false;
  rerender();
  vi.advanceTimersByTime(2000);
  expect(pushes).toEqual([]);

  screen.isFocused = true;
  rerender();
  vi.advanceTimersByTime(1000);
  expect(pushes).toHaveLength(1);
});

test('a tutorial waits while a menu is open, which it would close', () => {
  renderHook(() => useTutorial('ExploreFeed', { delay: 1000 }), { wrapper });
  // `overlays` is read on each tick, so no render is needed. The ticks at 1000, 2000 and 3000 ms
  // pass without showing, and the one at 4000 shows and clears the interval.
  overlays.open = 1;
  vi.advanceTimersByTime(3000);
  expect(pushes).toEqual([]);
  overlays.open = 0;
  vi.advanceTimersByTime(3000);
  expect(pushes).toHaveLength(1);
});

test('a tooltip is dropped when its screen is gone before the view was measured, or the view is empty or out of sight', async () => {
  const { result } = renderHook(() => useShowTooltip('Hey', 'Say it'), { wrapper });
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 1, fontScale: 1 });
  let answer = () => {};
  let [top, width] = [2, 30];
  const view = {
    // The callback is held back until `answer()` runs, and `top` and `width` are read only then,
    // so the loop below can change them.
    measureInWindow: (callback: (...rect: number[]) => void) => (answer = () => callback(1, top, width, 40)),
  };
  Object.assign(result.current.tooltipSourceRef, { current: view });

  void result.current.showTooltip(() => {});
  // Focus was there when `showTooltip` began and is gone when the measurement arrives, which only
  // the second focus check catches.
  screen.isFocused = false;
  answer();
  await act(async () => {});
  expect(pushes).toEqual([]);

  screen.isFocused = true;
  void result.current.showTooltip(() => {});
  answer();
  await act(async () => {});
  expect(pushes[0]).toMatchObject({
    routeName: 'tooltipModal',
    params: { highlightedCoords: { x: 1, y: 2, width: 30, height: 40 } },
  });

  // The screen is focused here, so only `isInSight` can refuse: the first view has no width, the
  // second ends at -300 + 40 = -260, above the window.
  for ([top, width] of [
    [2, 0],
    [-300, 30],
  ]) {
    void result.current.showTooltip(() => {});
    answer();
    await act(async () => {});
  }
  expect(pushes).toHaveLength(1);
});
