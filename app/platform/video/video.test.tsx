// @vitest-environment jsdom
import { fireEvent, render } from '@testing-library/react';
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

test('a video plays in its place, shows itself whenever it began to load, and offers to play where it may not', () => {
  vi.useFakeTimers();
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue(undefined);
  vi.spyOn(HTMLMediaElement.prototype, 'readyState', 'get').mockReturnValue(4);
  const [onReady, onStop] = [vi.fn(), vi.fn()];
  const { container } = render(<Video uri="https://files.test/a.mp4" onReady={onReady} onStop={onStop} />);
  const [video] = container.getElementsByTagName('video');
  expect(video.hasAttribute('playsinline')).toBe(true);
  for (const event of ['canplay', 'waiting', 'canplay']) fireEvent(video, new Event(event));
  expect(onReady).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1000);
  expect(onStop).toHaveBeenCalledTimes(1);
});
