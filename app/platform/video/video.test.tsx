// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { Video } from '.';

test('a video that has gone loads nothing more and tells no time', () => {
  vi.useFakeTimers();
  for (const name of ['play', 'pause', 'load'] as const)
    vi.spyOn(HTMLMediaElement.prototype, name).mockReturnValue(undefined);
  const { container, unmount } = render(<Video uri="https://files.test/stream.m3u8" onProgress={() => {}} />);
  const video = container.querySelector('video');
  expect(video?.src).toBe('https://files.test/stream.m3u8');
  unmount();
  expect(video?.src).toBe('');
  expect(vi.getTimerCount()).toBe(0);
});
