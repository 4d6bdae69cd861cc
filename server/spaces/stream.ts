import type { FastifyInstance } from 'fastify';
import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';

import { originOf } from '../http/api';

// A concert that never ends: three short pieces of a film, again and again, which all viewers see at the same moment.

const PIECES = 3;
const PIECE_SECONDS = 4;
const WINDOW = 12;
const TICKS = 90_000;
const PACKET = 188;

const startMs = Date.now();
const playedPieces = () => WINDOW + Math.floor((Date.now() - startMs) / 1000 / PIECE_SECONDS);

/** A time is spread over five bytes, with a mark after each of its three parts. */
function shiftTime(film: Buffer, at: number, ticks: number) {
  const [a, b, c, d, e] = film.subarray(at, at + 5);
  const time = ((a >> 1) & 7) * 2 ** 30 + (b << 22) + ((c >> 1) << 15) + (d << 7) + (e >> 1) + ticks;
  const part = (size: number, above: number) => Math.floor(time / 2 ** above) % 2 ** size;
  film.set(
    [
      (a & 0xf0) | (part(3, 30) << 1) | 1,
      part(8, 22),
      (part(7, 15) << 1) | 1,
      part(8, 7),
      (part(7, 0) << 1) | 1,
    ],
    at,
  );
}

/** The same piece at a later time: players lose their way when a film's clock goes back. */
function playLater(film: Buffer, ticks: number): Buffer {
  for (let packet = 0; packet < film.length; packet += PACKET) {
    const hasExtras = film[packet + 3] & 0x20;
    const extras = hasExtras ? 1 + film[packet + 4] : 0;
    if (extras > 1 && film[packet + 5] & 0x10) {
      const clock = film.readUInt32BE(packet + 6) + ticks / 2;
      film.writeUInt32BE(clock % 2 ** 32, packet + 6);
    }
    const begin = packet + 4 + extras;
    const isBeginning = film[packet + 1] & 0x40 && film.readUIntBE(begin, 3) === 1;
    if (!isBeginning) continue;
    const times = film[begin + 7] >> 6;
    if (times & 2) shiftTime(film, begin + 9, ticks);
    if (times === 3) shiftTime(film, begin + 14, ticks);
  }
  return film;
}

function playlist(): string {
  const last = playedPieces();
  const pieces = Array.from({ length: WINDOW }, (_, index) => last - WINDOW + index);
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:3',
    `#EXT-X-TARGETDURATION:${PIECE_SECONDS}`,
    `#EXT-X-MEDIA-SEQUENCE:${pieces[0]}`,
    ...pieces.flatMap(piece => [`#EXTINF:${PIECE_SECONDS}.0,`, `${piece}.ts`]),
    '',
  ].join('\n');
}

const STREAM = '/media/stream/live.m3u8';
const PLAYLIST = 'application/vnd.apple.mpegurl';

/** The concert itself, and the twins of the sites where rooms look for their streams: all of them show it. */
export async function liveStreams(app: FastifyInstance) {
  app.get(STREAM, (_, reply) => reply.type(PLAYLIST).header('cache-control', 'no-cache').send(playlist()));
  app.get<{ Params: { piece: string } }>('/media/stream/:piece.ts', async ({ params }, reply) => {
    const piece = Number(params.piece) || 0;
    const film = await readFile(resolve('server/seeds/media', `stream-${piece % PIECES}.m2ts`));
    const rounds = Math.floor(piece / PIECES);
    return reply.type('video/mp2t').send(playLater(film, rounds * PIECES * PIECE_SECONDS * TICKS));
  });

  app.post('/youtubei/v1/player', async request => ({
    streamingData: { hlsManifestUrl: originOf(request) + STREAM },
    videoDetails: { thumbnail: { thumbnails: [{ url: `${originOf(request)}/media/places-02.jpg` }] } },
  }));
  app.post('/gql', async () => ({
    data: { streamPlaybackAccessToken: { value: 'anybody', signature: 'none' } },
  }));
  app.get('/api/channel/hls/:channel', (request, reply) =>
    reply
      .type(PLAYLIST)
      .send(
        `#EXTM3U\n#EXT-X-MEDIA:TYPE=VIDEO,GROUP-ID="270p30",NAME="270p"\n#EXT-X-STREAM-INF:BANDWIDTH=150000,RESOLUTION=480x270,VIDEO="270p30"\n${originOf(request)}${STREAM}\n`,
      ),
  );
}
