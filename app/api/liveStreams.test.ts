/*
 * Runs findStream on the kinds of data a room can hold, with fetch replaced by a queue of prepared
 * answers. A text in the queue is served as a playlist and an object as JSON, in the order in
 * which the code asks.
 */
import { expect, test, vi } from 'vitest';

import type { LivestreamData } from '../state/records';
import { findStream } from './liveStreams';

/**
 * One name serves as group and as label, and the address stands right below its stream line, where
 * the reader of playlists expects it.
 */
const variant = (name: string) =>
  `#EXT-X-MEDIA:TYPE=VIDEO,GROUP-ID="${name}",NAME="${name}"
#EXT-X-STREAM-INF:BANDWIDTH=1,RESOLUTION=1280x720,VIDEO="${name}"
https://files.test/${name}.m3u8
`;
const token = { data: { streamPlaybackAccessToken: { value: 'token', signature: 'signature' } } };
const film = {
  streamingData: { hlsManifestUrl: 'https://files.test/film.m3u8' },
  videoDetails: { thumbnail: { thumbnails: [{ url: 'small.jpg' }, { url: 'large.jpg' }] } },
};

// The columns are a title, the room's data, the answers in order of asking, and the stream
// expected.
test.each<[string, LivestreamData, (object | string)[], object | undefined]>([
  [
    'a video',
    { youtube_video_id: 'film' },
    [film],
    { url: 'https://files.test/film.m3u8', thumbnail: 'large.jpg' },
  ],
  [
    'a channel, in the quality that suits a room',
    { twitch_channel: 'garden' },
    [token, `#EXTM3U\n${variant('1080p60')}${variant('720p30')}`],
    { url: 'https://files.test/720p30.m3u8' },
  ],
  [
    'a channel in its own quality alone',
    { twitch_channel: 'garden' },
    [token, `#EXTM3U\n${variant('480p30')}`],
    { url: 'https://files.test/480p30.m3u8' },
  ],
  ['a channel that is offline', { twitch_channel: 'garden' }, [token, '#EXTM3U'], undefined],
  ['a channel that nobody has', { twitch_channel: 'garden' }, [{ data: {} }], undefined],
  ['a file', { livestream_url: 'https://files.test/a.m3u8' }, [], { url: 'https://files.test/a.m3u8' }],
])('a room plays %s', async (_, data, answers, stream) => {
  const left = [...answers];
  vi.stubGlobal('fetch', async () => {
    const answer = left.shift();
    return typeof answer === 'string' ? new Response(answer) : Response.json(answer);
  });
  expect(await findStream(data)).toEqual(stream);
  // An answer left over would mean that a request was never made.
  expect(left).toEqual([]);
});
