/*
 * Tests the browser's permissions with a stubbed `navigator` whose query answers prompt
 * throughout, which by itself counts as denied. The tests show what makes it granted all the same:
 * a missing device, a device in use, or a position that was given before.
 */
import { expect, test, vi } from 'vitest';

import { permissions } from '.';

test('a computer without a camera needs no permission for one', async () => {
  vi.stubGlobal('navigator', {
    mediaDevices: { enumerateDevices: async () => [{ kind: 'audioinput' }] },
    permissions: { query: async () => ({ state: 'prompt' }) },
  });
  expect(await permissions.check(['camera', 'microphone'])).toEqual({
    camera: 'granted',
    microphone: 'denied',
  });
});

test('a camera that another app uses was allowed all the same', async () => {
  const failWith = (name: string) =>
    vi.stubGlobal('navigator', {
      mediaDevices: {
        enumerateDevices: async () => [{ kind: 'videoinput' }],
        getUserMedia: () => Promise.reject(new DOMException('No camera', name)),
      },
      permissions: { query: async () => ({ state: 'prompt' }) },
    });
  failWith('NotReadableError');
  expect(await permissions.request(['camera'])).toEqual({ camera: 'granted' });
  // The grant before wasn't remembered, so the camera is asked for again. This error isn't among
  // those of a taken device, and the status comes from another check.
  failWith('NotAllowedError');
  expect(await permissions.request(['camera'])).toEqual({ camera: 'denied' });
});

test('what Safari has allowed stays allowed, though it says that nobody was asked', async () => {
  vi.stubGlobal('navigator', {
    geolocation: { getCurrentPosition: (done: () => void) => done() },
    permissions: { query: async () => ({ state: 'prompt' }) },
  });
  expect(await permissions.check(['location'])).toEqual({ location: 'denied' });
  // The query still says prompt after the position was given, so the module remembers the grant
  // itself.
  await permissions.request(['location']);
  expect(await permissions.check(['location'])).toEqual({ location: 'granted' });
});
