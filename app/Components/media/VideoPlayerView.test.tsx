// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { VideoProps } from '../../platform/video';
import { VideoPlayerView } from './VideoPlayerView';

/**
 * Hoisted along with the mocks, so that their factories may read it. The hook is asked anew at
 * each render, so a changed flag counts from the next rerender on.
 */
const screen = vi.hoisted(() => ({ isFocused: true }));
vi.mock('@react-navigation/native', () => ({ useIsFocused: () => screen.isFocused }));
vi.mock('../../platform/video', () => ({
  Video: ({ paused }: VideoProps) => <video data-testid={paused ? 'resting' : 'playing'} />,
}));

test('a video rests behind a page that one opens over it, and goes on afterwards', () => {
  // The new style object in each call gets past memo; with equal props the rerender would be
  // skipped and the flag never read.
  const player = () => <VideoPlayerView uri="https://files.test/a.mp4" style={{}} />;
  const { rerender, getByTestId } = render(player());
  const film = getByTestId('playing');
  screen.isFocused = false;
  rerender(player());
  // toBe compares the DOM node itself, so a player that was removed and made anew would fail here.
  expect(getByTestId('resting')).toBe(film);
  screen.isFocused = true;
  rerender(player());
  expect(getByTestId('playing')).toBe(film);
});
