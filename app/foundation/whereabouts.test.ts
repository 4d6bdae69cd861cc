/*
 * Checks that a position request which is never answered ends in undefined instead of hanging.
 */
import { expect, test, vi } from 'vitest';

import { location } from '../platform/location';
import { getCurrentLocation } from './whereabouts';

vi.mock('../platform/location', () => ({ location: { getPosition: vi.fn() } }));

test('a device that keeps silent has no position', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.useFakeTimers();
  // This promise never settles, so the default timeout of 3000 ms must win the race.
  vi.mocked(location.getPosition).mockReturnValueOnce(new Promise(() => {}));
  const position = getCurrentLocation();
  await vi.advanceTimersByTimeAsync(3000);
  expect(await position).toBeUndefined();
  vi.useRealTimers();
});
