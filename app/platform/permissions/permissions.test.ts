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
