/*
 * Checks what the app sends to the photo services and makes of their answers. A fake server stands
 * in for the network, and doubles for the opening of pages and the identity token, so a test can
 * see whether a page was opened and with which address. Console output is gathered in one shared
 * array, emptied before each test, which lets tests search it for credentials and for error
 * reports.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { getFacebookAlbums, getFbAlbum } from './facebookAlbums';
import { openInstagramConnect } from './instagram';

/**
 * vi.mock is lifted above the imports, so the doubles its factories use must be hoisted too, or
 * they would not exist yet.
 */
const { openOutside, getIdToken } = vi.hoisted(() => ({
  openOutside: vi.fn<(url: string) => Promise<boolean>>(async () => true),
  getIdToken: vi.fn(async (): Promise<string | null> => 'id-token'),
}));
vi.mock('../foundation/outsideLinks', () => ({ openOutside }));
vi.mock('../platform/identity', () => ({ identity: { getIdToken } }));

const ME = { vxPk: 5, fbToken: null };
const GRAPH = 'GET https://graph.facebook.com/v8.0';
const lines: string[] = [];

beforeEach(() => {
  vi.clearAllMocks();
  lines.length = 0;
  for (const level of ['debug', 'info', 'log', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation((...parts) => void lines.push(parts.join(' ')));
});

test('the photo service gets a value that stands for the user, and no credential', async () => {
  fakeServer().answerWith({ state: 'one-time' });
  await openInstagramConnect(ME, () => true);
  const { searchParams } = new URL(openOutside.mock.calls[0][0]);
  // Compared as an ordered list, so an extra parameter, such as one with a credential, fails the
  // test.
  expect([...searchParams.keys()]).toEqual(['client_id', 'redirect_uri', 'response_type', 'scope', 'state']);
  expect(searchParams.get('state')).toBe('one-time');
  expect(searchParams.get('redirect_uri')).toBe('http://zephora.test/api/v4_7/peeps/instagram_auth');
  expect(lines.join('\n')).not.toMatch(/one-time|id-token/);
});

test('the page of the photo service opens for nobody who has gone on', async () => {
  fakeServer().answerWith({ state: 'one-time' });
  await openInstagramConnect(ME, () => false);
  expect(openOutside).not.toHaveBeenCalled();
});

test('nobody signed in: no page opens', async () => {
  getIdToken.mockResolvedValueOnce(null);
  const { calls } = fakeServer();
  await openInstagramConnect(ME, () => true);
  // The missing token stops the work before the server is asked.
  expect(calls).toEqual([]);
  expect(openOutside).not.toHaveBeenCalled();
});

test('albums and their photos', async () => {
  const server = fakeServer();
  const cover_photo = { images: [{ source: 'large.jpg' }, { source: 'small.jpg' }] };
  const albums = [
    { id: '1', name: 'Summer', count: 250, cover_photo },
    { id: '2', name: 'Bare', count: 1 },
  ];
  server.answerWith({ albums: { data: albums } });
  // The first image becomes the cover, here large.jpg. toEqual passes over undefined keys, so the
  // album without a cover may carry coverPhotoUrl as undefined.
  expect(await getFacebookAlbums('secret')).toEqual([
    { id: '1', name: 'Summer', count: 250, coverPhotoUrl: 'large.jpg' },
    { id: '2', name: 'Bare', count: 1 },
  ]);
  server.answerWith({ data: [{ id: '7', picture: 't.jpg', source: 's.jpg', width: 4, height: 3 }] });
  expect(await getFbAlbum('secret', '1')).toEqual([
    { id: '7', thumbUrl: 't.jpg', sourceUrl: 's.jpg', width: 4, height: 3 },
  ]);
  expect(server.calls.map(({ line }) => line)).toEqual([
    `${GRAPH}/me?fields=albums.limit(100){id,name,count,cover_photo{images}}&access_token=secret`,
    `${GRAPH}/1/photos?limit=200&fields=picture,source,width,height&access_token=secret`,
  ]);
  expect(lines.join('\n')).not.toContain('secret');
});

test.each([
  ['an expired token', () => fakeServer().answerWith({ error: {} }, 400)],
  ['an answer without albums', () => fakeServer().answerWith({})],
  ['no network', () => fakeServer().failWith(new Error('offline'))],
])('%s gives an empty list', async (_, prepare) => {
  // Called here and not in the table, because the table is built before beforeEach runs.
  prepare();
  expect(await getFacebookAlbums('secret')).toEqual([]);
  expect(lines.some(line => line.includes('ERROR'))).toBe(true);
});
