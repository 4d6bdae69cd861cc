// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { Platform } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';

import { useListGestures } from './useListGestures.native';

// On iOS the hook never renders this control, so an empty module is enough.
vi.mock('./VXRefreshControl', () => ({}));

// Platform is one shared object: what a test sets on it would stay for the next.
afterEach(() => void (Platform.OS = 'web'));

test('an iPhone refreshes a list that was pulled far enough, however late the app hears of it', () => {
  Platform.OS = 'ios';
  const onRelease = vi.fn();
  // It has sprung back by now.
  const scrollAnim = { get: () => -40 };
  const { result } = renderHook(() =>
    useListGestures({ scrollAnim, pullLength: 90, isEnabled: true, onRelease, onRest: vi.fn() } as never),
  );
  // A list pulled beyond its top has a negative offset. The velocity isn't 0, so a short pull
  // doesn't start the rest timer either.
  const letGoAt = (y: number) =>
    result.current.onScrollEndDrag({
      nativeEvent: { contentOffset: { x: 0, y }, velocity: { x: 0, y: 1 } },
    } as never);
  // 80 is less than the pull length of 90, and 95 below is more.
  letGoAt(-80);
  expect(onRelease).not.toHaveBeenCalled();
  letGoAt(-95);
  expect(onRelease).toHaveBeenCalledOnce();
});
