/*
 * Checks the file name under which downloadImage saves an address and the words it returns after a
 * failure, with the library, fetch and console replaced.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { media } from '../platform/media';
import { downloadImage } from './downloads';

const saveToLibrary = vi.spyOn(media, 'saveToLibrary');

// The reset drops the calls and rejections of the test before.
beforeEach(() => {
  for (const level of ['info', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  saveToLibrary.mockReset().mockResolvedValue();
});

// The first three names come from the address, without query or hash; "17" has no ending, so the
// content type decides.
test.each([
  ['https://a.example/party.JPG', '', 'party.jpg'],
  ['https://a.example/party.jpeg?v=1#top', '', 'party.jpg'],
  ['https://a.example/clip.mp4', '', 'clip.mp4'],
  ['https://a.example/photos/17', 'image/png; charset=binary', 'zephora.png'],
])('%s of the type “%s” is saved as %s', async (url, type, name) => {
  vi.stubGlobal('fetch', async () => new Response(null, { headers: { 'Content-Type': type } }));
  expect(await downloadImage(url)).toEqual({ success: true, message: 'Successfully downloaded' });
  expect(saveToLibrary).toHaveBeenCalledWith(url, name);
});

test('a failure says what was wrong', async () => {
  saveToLibrary.mockRejectedValue(new Error('The device is full'));
  expect(await downloadImage('https://a.example/party.png')).toEqual({
    success: false,
    message: 'Error downloading: The device is full',
  });
  // fetch reports a lost connection as a TypeError, whose own text ownWords replaces.
  saveToLibrary.mockRejectedValue(new TypeError('Failed to fetch'));
  expect((await downloadImage('https://a.example/party.png')).message).toContain('Are you online?');
  vi.stubGlobal('fetch', async () => new Response('', { headers: { 'Content-Type': 'text/html' } }));
  expect(await downloadImage('https://a.example/page')).toMatchObject({
    success: false,
    message: expect.stringContaining('text/html'),
  });
});
