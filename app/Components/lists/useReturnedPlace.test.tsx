// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { Platform } from 'react-native';
import { makeMutable } from 'react-native-reanimated';
import { expect, test, vi } from 'vitest';

import { createPage } from '../../../test/page';
import { useReturnedPlace } from './useReturnedPlace';

test('on Android a list catches up with what has moved above its rows while another page lay over it', () => {
  Platform.OS = 'android';
  vi.useFakeTimers();
  const { Page, turn } = createPage();
  // Running the timers takes the hook past CATCHES_UP_MS, after which it looks at the place a
  // second time.
  const comeBack = () => {
    turn(true);
    vi.runAllTimers();
  };
  const scrollTo = vi.fn();
  const state = { scroll: 600 };
  const list = { current: { getState: () => state, getNativeScrollRef: () => ({ scrollTo }) } };
  const shown = makeMutable(600);
  renderHook(() => useReturnedPlace(list as never, shown), {
    wrapper: Page,
  });
  // The list's state and the shown place are both 600, so no timer is even set.
  turn(false);
  comeBack();
  expect(scrollTo).not.toHaveBeenCalled();

  turn(false);
  // The chat that one has answered stands above the others now.
  state.scroll = 676;
  // 676 is more than 1 away from the shown 600, and still is when the timer ends.
  comeBack();
  expect(scrollTo.mock.lastCall).toEqual([{ y: 676, animated: false }]);

  scrollTo.mockClear();
  turn(false);
  state.scroll = 752;
  // Not comeBack, because the shown place has to change between the return, which sets the timer,
  // and the timer's end, which then finds 752 in both.
  turn(true);
  // As Android does behind another tab.
  shown.set(752);
  vi.runAllTimers();
  expect(scrollTo).not.toHaveBeenCalled();
});
