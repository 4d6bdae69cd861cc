/*
 * Checks that the environment module refuses to load without an API address and reads its flavour
 * from one setting.
 */
import { afterEach, expect, test, vi } from 'vitest';

import type { Config } from '../platform/config';

/**
 * The settings are read while the module is evaluated, so the cache is emptied and the mock
 * registered before the import.
 */
async function load(config: Config) {
  vi.resetModules();
  vi.doMock('../platform/config', () => ({ config }));
  return (await import('./environment')).default;
}

afterEach(() => void vi.doUnmock('../platform/config'));

test.each([{}, { ZEPHORA_API_URL: '' }])('a build with the settings %j does not start', async config => {
  await expect(load(config)).rejects.toThrow('No ZEPHORA_API_URL specified in config');
});

test('one setting makes the spaces-only flavour', async () => {
  const settings = { ZEPHORA_API_URL: 'http://zephora.test' };
  expect((await load(settings)).justSpaces).toBe(false);
  expect((await load({ ...settings, VX_IS_SPACES: '1' })).justSpaces).toBe(true);
});
