/*
 * Checks when a credential is renewed, with `fetch` replaced by answers written here and a new
 * sign-in at the start of each test.
 */
import { expect, test, vi } from 'vitest';

import { identity } from '.';

const user = { uid: '5', email: null, phone_number: null, display_name: null, providers: [] };
const session = (id_token: string, expires_in: number) =>
  Response.json({ id_token, refresh_token: '', provider_id: 'google.com', expires_in, user });

test('a credential that has ended is renewed once for all requests that wait for it, and again after a lost answer', async () => {
  // It lasts zero seconds, so the very next request has to renew it.
  const fetch = vi.fn().mockResolvedValueOnce(session('first', 0));
  vi.stubGlobal('fetch', fetch);
  await identity.signInWithCredential({ providerId: 'google.com', idToken: '{}' });
  // The answer breaks off within its JSON, which has to count as a lost line and not block the
  // next attempt.
  fetch.mockImplementationOnce(async () => new Response('{"id_tok'));
  await expect(identity.getIdToken()).rejects.toMatchObject({ code: 'auth/network-request-failed' });
  fetch.mockImplementation(async () => session('second', 3600));
  const tokens = await Promise.all(Array.from({ length: 8 }, () => identity.getIdToken()));
  expect(new Set(tokens)).toEqual(new Set(['second']));
  // The sign-in, the lost renewal, and one renewal shared by eight requests.
  expect(fetch).toHaveBeenCalledTimes(3);
});

test('a credential ends in time though the device’s clock was set back', async () => {
  vi.useFakeTimers({ toFake: ['Date', 'performance'] });
  const fetch = vi.fn().mockResolvedValueOnce(session('first', 3600));
  vi.stubGlobal('fetch', fetch);
  await identity.signInWithCredential({ providerId: 'google.com', idToken: '{}' });
  // By the wall clock the credential would now seem to have three hours left, yet one hour later
  // it must be renewed.
  vi.setSystemTime(Date.now() - 7_200_000);
  expect(await identity.getIdToken()).toBe('first');
  vi.advanceTimersByTime(3_600_000);
  fetch.mockResolvedValueOnce(session('second', 3600));
  expect(await identity.getIdToken()).toBe('second');
  vi.useRealTimers();
});
