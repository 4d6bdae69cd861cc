// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { Image } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { useShowPhotoViewer } from './useShowPhotoViewer';

vi.mock('./measure', () => ({ measureInWindow: async () => ({ x: 0, y: 0, width: 90, height: 60 }) }));

test('a double tap opens a photo once, also when its size is learned between the two', async () => {
  vi.useFakeTimers();
  // The size is told 300 ms after it is asked for, which is longer than the 250 ms that the hook
  // waits.
  vi.spyOn(Image, 'getSize').mockImplementation((_, tell) => void setTimeout(() => tell?.(900, 600), 300));
  const opened = vi.fn();
  const store = createStore((_: object = {}, action) => {
    if (action.type === 'PUSH_ROUTE') opened();
    return {};
  });
  const { result } = renderHook(() => useShowPhotoViewer({ imageUrl: 'https://photos.test/1.jpg' }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const tap = () => result.current.showPhotoViewer();
  tap();
  await vi.advanceTimersByTimeAsync(150);
  // At 150 ms the first opening is still pending, so this tap joins it and pushes nothing. A
  // second later the pending promise has been cleared, which is why the third tap counts again.
  tap();
  await vi.advanceTimersByTimeAsync(1000);
  expect(opened).toHaveBeenCalledTimes(1);
  tap();
  await vi.advanceTimersByTimeAsync(1000);
  expect(opened).toHaveBeenCalledTimes(2);
});
