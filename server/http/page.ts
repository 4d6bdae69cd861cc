import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyReply } from 'fastify';
import { existsSync, mkdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

import { UPLOADS_FOLDER } from './media';

const BUILT_APP = resolve('dist');
const SAMPLE_MEDIA = resolve('server/seeds/media');

// Names of built files carry a hash of their content.
const HASHED = /\/dist\/assets\//;
const FOR_EVER = 'public, max-age=31536000, immutable';

const NOT_BUILT =
  '<!doctype html><meta charset="utf-8"><title>Zephora</title><p>The browser app is not built yet: run "npm run build".</p>';

const OWN_SERVICES = [
  'ZEPHORA_API_URL',
  'ZEPHORA_WEB_URL',
  'VX_FACEBOOK_GRAPH_URL',
  'VX_FOURSQUARE_URL',
  'VX_GOOGLE_SERVICES_URL',
  'VX_INSTAGRAM_URL',
  'VX_LOG_COLLECTOR_URL',
  'VX_TWITCH_PLAYLIST_URL',
  'VX_TWITCH_URL',
  'VX_YOUTUBE_URL',
];

/** The app's page asks the server that it came from, so that one build serves any address. */
export const withOwnServices = (page: string) =>
  page.replace(
    '<head>',
    `<head><script>globalThis.zephoraConfig=Object.fromEntries(${JSON.stringify(OWN_SERVICES)}.map(name=>[name,location.origin]))</script>`,
  );

/** Stands in for a picture that is not there: two colours of its own, always the same for one name. */
function colours(name: string): string {
  const hue = [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 7);
  const stops = [hue, hue + 50].map(
    (one, index) => `<stop offset="${index}" stop-color="hsl(${one} 60% 60%)"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"><linearGradient id="g" x2="1" y2="1">${stops.join('')}</linearGradient><path fill="url(#g)" d="M0 0h10v10H0z"/></svg>`;
}

/** Pictures and videos, sample ones and uploaded ones. */
export async function mediaRoutes(app: FastifyInstance) {
  mkdirSync(UPLOADS_FOLDER, { recursive: true });
  await app.register(fastifyStatic, { root: SAMPLE_MEDIA, maxAge: '1h' });
  await app.register(fastifyStatic, {
    root: UPLOADS_FOLDER,
    prefix: '/uploads/',
    decorateReply: false,
    cacheControl: false,
    setHeaders: reply => void reply.header('cache-control', FOR_EVER),
  });
  app.setNotFoundHandler((request, reply) => reply.type('image/svg+xml').send(colours(request.url)));
}

export async function builtApp(app: FastifyInstance) {
  const sendPage = (reply: FastifyReply) => {
    const file = join(BUILT_APP, 'index.html');
    const page = existsSync(file) ? withOwnServices(readFileSync(file, 'utf8')) : NOT_BUILT;
    return reply.type('text/html; charset=utf-8').header('cache-control', 'no-cache').send(page);
  };

  await app.register(fastifyStatic, {
    root: BUILT_APP,
    // It may not be built yet.
    suppressWarning: true,
    decorateReply: false,
    index: false,
    preCompressed: true,
    cacheControl: false,
    setHeaders: (reply, path) =>
      void reply.header('cache-control', HASHED.test(path) ? FOR_EVER : 'no-cache'),
  });
  app.get('/', (_, reply) => sendPage(reply));
  app.get('/index.html', (_, reply) => sendPage(reply));
  app.setNotFoundHandler((request, reply) => {
    // The app finds its own way to any other address.
    if (request.method === 'GET' && request.headers.accept?.includes('text/html')) return sendPage(reply);
    return reply.status(404).send({ detail: 'There is nothing at this address.', status_code: 404 });
  });
}
