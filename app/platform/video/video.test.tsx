// @vitest-environment jsdom
import { fireEvent, render } from '@testing-library/react';
import { AppState, Platform, type AppStateStatus } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';

import { Video } from '.';

/**
 * Hoisted, because `vi.mock` moves above the imports and its factory would otherwise run before
 * this exists.
 */
const hls = vi.hoisted(() => ({ on: vi.fn(), loadSource: vi.fn(), attachMedia: vi.fn(), destroy: vi.fn() }));
vi.mock('hls.js', () => ({
  default: Object.assign(
    vi.fn(function () {
      // A constructor that returns an object makes `new` give that object, so `new Hls()` yields
      // the shared fake. An arrow function could not be called with `new`.
      return hls;
    }),
    { Events: { ERROR: 'hlsError' } },
  ),
}));

// jsdom does not implement playback, so these calls are only recorded; the tests fire the media
// events themselves.
beforeEach(() => {
  for (const name of ['play', 'pause', 'load'] as const)
    vi.spyOn(HTMLMediaElement.prototype, name).mockReturnValue(undefined);
});

test('a video that has gone loads nothing more and tells no time', () => {
  vi.useFakeTimers();
  const { container, unmount } = render(<Video uri="https://files.test/film.mp4" onProgress={() => {}} />);
  const video = container.querySelector('video');
  expect(video?.src).toBe('https://files.test/film.mp4');
  // The cleanup empties the player's source. `video` was kept from before, as the container no
  // longer holds it.
  unmount();
  expect(video?.src).toBe('');
  // Neither the progress interval nor the 500 ms wait for `onStop` may outlive the component.
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

test('a browser that plays no live playlists is fed with their pieces, until the video goes', async () => {
  const canPlay = vi.spyOn(HTMLMediaElement.prototype, 'canPlayType').mockReturnValue('');
  // The query shows that a playlist is recognised by its path's ending even when a token follows.
  const uri = 'https://files.test/stream.m3u8?token=1';
  const onError = vi.fn();
  const { container, unmount } = render(<Video uri={uri} onError={onError} />);
  // hls.js is imported on demand, so it is attached some time after the render.
  await vi.waitFor(() => expect(hls.attachMedia).toHaveBeenCalledWith(container.querySelector('video')));
  expect(hls.loadSource).toHaveBeenCalledWith(uri);
  // The component's own error handler, called here in place of hls.js. Only fatal errors may reach
  // `onError`.
  const tell = hls.on.mock.calls[0][1];
  tell('hlsError', { fatal: false });
  expect(onError).not.toHaveBeenCalled();
  tell('hlsError', { fatal: true });
  expect(onError).toHaveBeenCalledOnce();
  unmount();
  expect(hls.destroy).toHaveBeenCalledOnce();

  // A browser that can play the playlist gets its address directly as the video's source.
  canPlay.mockReturnValue('maybe');
  expect(render(<Video uri={uri} />).container.querySelector('video')?.src).toBe(uri);
});

test('a video plays in its place, shows itself whenever it began to load, and offers to play where it may not', () => {
  vi.useFakeTimers();
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue(undefined);
  vi.spyOn(HTMLMediaElement.prototype, 'readyState', 'get').mockReturnValue(4);
  const [onReady, onStop, onPlayingChange] = [vi.fn(), vi.fn(), vi.fn()];
  const { container } = render(
    <Video
      uri="https://files.test/a.mp4"
      onReady={onReady}
      onStop={onStop}
      onPlayingChange={onPlayingChange}
    />,
  );
  const [video] = container.getElementsByTagName('video');
  expect(video.hasAttribute('playsinline')).toBe(true);
  // The video becomes ready twice, yet `onReady` is told once for each player.
  for (const event of ['canplay', 'waiting', 'canplay']) fireEvent(video, new Event(event));
  expect(onReady).toHaveBeenCalledTimes(1);
  // No `play` event has come, so the player still counts as stopped when the 500 ms are over.
  vi.advanceTimersByTime(1000);
  expect(onStop).toHaveBeenCalledTimes(1);

  // Headphones that are taken off stop it later.
  fireEvent(video, new Event('play'));
  expect(onPlayingChange).toHaveBeenLastCalledWith(true);
  vi.advanceTimersByTime(1000);
  expect(onStop).toHaveBeenCalledTimes(1);
  // A stop that nobody asked for is told only after 500 ms, and only while the app is active.
  fireEvent(video, new Event('pause'));
  vi.advanceTimersByTime(1000);
  expect(onStop).toHaveBeenCalledTimes(2);
});

test.each([
  { what: 'a video rests, also when more of it arrives', isInRoom: false },
  { what: 'the stream of a room plays on', isInRoom: true },
])('behind another page of the browser $what', ({ isInRoom }) => {
  vi.spyOn(HTMLMediaElement.prototype, 'readyState', 'get').mockReturnValue(4);
  const { container } = render(<Video uri="https://files.test/a.mp4" isInRoom={isInRoom} />);
  const [video] = container.getElementsByTagName('video');
  const calls = (['play', 'pause'] as const).map(name => vi.mocked(HTMLMediaElement.prototype[name]));
  const turnPage = (state: DocumentVisibilityState) => {
    // Forgets earlier calls, so that what is checked belongs to this turn of the page alone.
    for (const call of calls) call.mockClear();
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
    fireEvent(document, new Event('visibilitychange'));
  };
  const wereCalled = () => calls.map(call => call.mock.calls.length > 0);
  turnPage('hidden');
  for (const event of ['canplay', 'waiting', 'canplay']) fireEvent(video, new Event(event));
  // The order is play, pause. New data changes the status and runs the play effect again: a
  // covered video is paused once more, while that of a room is played.
  expect(wereCalled()).toEqual([isInRoom, !isInRoom]);
  turnPage('visible');
  // The ordinary video starts again. For the room nothing has changed, so neither method is
  // called.
  expect(wereCalled()).toEqual([!isInRoom, false]);
});

test('a phone goes on with a video when its user is back, but not with one that was paused', () => {
  Platform.OS = 'ios';
  const listeners = new Set<(state: AppStateStatus) => void>();
  // Keeps the listeners within reach and honours `remove`, since the paused video is expected to
  // have taken its own away.
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) } as never;
  });
  const play = vi.mocked(HTMLMediaElement.prototype.play);
  const playsOnReturn = () => {
    play.mockClear();
    // The player never reported that it plays, so a return to the app has to call `play()` again.
    for (const tell of listeners) tell('active');
    return play.mock.calls.length > 0;
  };
  const { rerender } = render(<Video uri="https://files.test/a.mp4" />);
  expect(playsOnReturn()).toBe(true);
  rerender(<Video uri="https://files.test/a.mp4" paused />);
  expect(playsOnReturn()).toBe(false);
});
