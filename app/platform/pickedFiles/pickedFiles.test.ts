/*
 * Tests the phone's side with a stubbed file system: stored addresses first get today's folder,
 * and then each file is looked for there.
 */
import { expect, test, vi } from 'vitest';

import { pickedFiles } from './index.native';

/**
 * This begins with `/private`, unlike the cache address below. The replacement starts at
 * `/Containers`, so what stands before it is kept.
 */
const folder = (id: string) => `file:///private/var/mobile/Containers/Data/Application/${id}/`;

vi.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///var/mobile/Containers/Data/Application/B2-NEW/Library/Caches/' } },
  File: class {
    exists: boolean;
    constructor(uri: string) {
      this.exists = uri.includes('kept');
    }
  },
}));

test('what was picked before an update of the app is found after it, or known to be gone', () => {
  const stored = JSON.stringify([`${folder('A1-OLD')}tmp/kept.jpg`, `${folder('A0-OLD')}tmp/gone.jpg`]);
  const uris = JSON.parse(pickedFiles.withNewAddresses(stored)) as string[];
  expect(uris).toEqual([`${folder('B2-NEW')}tmp/kept.jpg`, `${folder('B2-NEW')}tmp/gone.jpg`]);
  expect(uris.map(pickedFiles.isLost)).toEqual([false, true]);
});
