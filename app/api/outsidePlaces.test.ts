/*
 * Checks where the searches for places and streams are sent and how they end when a service is
 * slow, silent or unwilling. fetch is replaced in each test, so the addresses can be read from its
 * calls and the answers chosen. Tests that involve waiting run on fake timers.
 */
import { expect, test, vi } from 'vitest';

import { config } from '../platform/config';
import { findStream } from './liveStreams';
import { getFoursquarePlaces, searchPlaces } from './outsidePlaces';

test.each([
  ['places nearby', () => getFoursquarePlaces({ lat: 52.52, lng: 13.405 })],
  ['a search for places', () => searchPlaces({ text: 'Soup', nearby: false })],
  ['a video site', () => findStream({ youtube_video_id: 'live' })],
  ['a channel', () => findStream({ twitch_channel: 'zephora' })],
  ['a channel in another spelling', () => findStream({ twitchChannel: 'zephora' } as object)],
])('an app that was only told its own server finds the others: %s', async (_, find) => {
  // This answer suits the place searches; for a channel it lacks the token, which findStream turns
  // into undefined. The address asked for is all that counts here.
  const ask = vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ results: [] }));
  await find();
  expect(String(ask.mock.lastCall?.[0])).toMatch(/^https:/);
});

// A latitude 0.0005 degrees away is some 56 m off, within the 0.1 km used when no distance is set.
// One 0.01 degrees away is about 1.1 km off.
test.each([
  ['at it', '52.52,13.405', 52.5205, 'query=food%20trucks'],
  ['far from it', '52.52,13.405', 52.53, ''],
  ['without one', '', 52.52, ''],
])('certain places are asked for near a certain point: %s', async (_, point, lat, query) => {
  // The settings are changed in place and read anew at each search, so a case has to set both
  // values itself.
  Object.assign(config, { VX_SPECIAL_SEARCH_POINT: point, VX_SPECIAL_SEARCH_TEXT: 'food trucks' });
  const ask = vi.spyOn(globalThis, 'fetch').mockResolvedValue(Response.json({ results: [] }));
  await getFoursquarePlaces({ lat, lng: 13.405 });
  expect(/query=[^&]*/.exec(String(ask.mock.lastCall?.[0]))?.[0] ?? '').toBe(query);
});

test('a search whose line died without a word ends, so that it can be tried again', async () => {
  vi.useFakeTimers();
  // Settles through the abort signal alone, as a request on a dead line would.
  vi.spyOn(globalThis, 'fetch').mockImplementation(
    (_, { signal } = {}) =>
      new Promise((__, reject) => signal?.addEventListener('abort', () => reject(signal.reason as Error))),
  );
  // The expectation is attached before time moves on, so that the rejection finds a handler when
  // it comes.
  const search = expect(searchPlaces({ text: 'Soup', nearby: false })).rejects.toThrow('did not answer');
  await vi.advanceTimersByTimeAsync(60_000);
  await search;
  vi.useRealTimers();
});

test('the next page of places comes once the service knows it, and a refusal is no empty page', async () => {
  vi.useFakeTimers();
  // The first two go to the page with the token, which is asked for again after 1 s. The third
  // goes to the text search, which isn't repeated.
  const answers = [
    { status: 'INVALID_REQUEST', results: [] },
    { status: 'OK', results: [{ name: 'Soup for All' }] },
    { status: 'OVER_QUERY_LIMIT', results: [] },
  ];
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json(answers.shift()));
  const page = searchPlaces({ pageToken: 'second' });
  await vi.advanceTimersByTimeAsync(2000);
  expect((await page).results).toHaveLength(1);
  await expect(searchPlaces({ text: 'Soup', nearby: false })).rejects.toThrow('did not answer');
  vi.useRealTimers();
});
