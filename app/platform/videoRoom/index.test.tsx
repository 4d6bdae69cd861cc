// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { LocalPicture } from '.';
import { Source } from './mesh';

test('the screen stays awake in a circle, also after a look at another page, and no longer', async () => {
  const release = vi.fn();
  const request = vi.fn(async () => ({ release }));
  vi.stubGlobal('navigator', Object.assign(navigator, { wakeLock: { request } }));
  const { unmount } = render(<LocalPicture />);
  expect(request).toHaveBeenCalledTimes(1);
  // Browsers release a wake lock when the page is hidden, so it has to be requested anew.
  document.dispatchEvent(new Event('visibilitychange'));
  expect(request).toHaveBeenCalledTimes(2);
  expect(release).not.toHaveBeenCalled();
  unmount();
  // The lock comes from a promise, so its release may follow the unmount a little later.
  await vi.waitFor(() => expect(release).toHaveBeenCalledOnce());
});

test('whoever turns the microphone on where the page may have none learns that it failed', async () => {
  const fail = vi.fn();
  // jsdom has no `mediaDevices`. The next test adds them to the same `navigator`, so this one has
  // to run first.
  await new Source('audio', () => {}, fail).turn(true);
  expect(fail).toHaveBeenCalledOnce();
});

test('whose headphones leave with their microphone is heard through the next one', async () => {
  const tracks = [1, 2].map(() => ({ stop: vi.fn(), onended: () => {} }));
  // The current call is already counted, so the first gets `tracks[0]` and the second `tracks[1]`.
  const getUserMedia = vi.fn(async () => ({ getTracks: () => [tracks[getUserMedia.mock.calls.length - 1]] }));
  vi.stubGlobal('navigator', Object.assign(navigator, { mediaDevices: { getUserMedia } }));
  const heard = vi.fn();
  await new Source('audio', heard, vi.fn()).turn(true);
  tracks[0].onended();
  // The ended track is withdrawn with null before its successor is handed over.
  await vi.waitFor(() => expect(heard.mock.calls).toEqual([[tracks[0]], [null], [tracks[1]]]));
});
