import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { existsSync, mkdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

import { originOf } from './api';
import { UPLOADS_FOLDER } from './media';

const BUILT_APP = resolve('dist');
const SAMPLE_MEDIA = resolve('server/seeds/media');

// Names of built files carry a hash of their content.
const HASHED = /\/_expo\/|\.[0-9a-f]{32}\./;
const FOR_EVER = 'public, max-age=31536000, immutable';

const NOT_BUILT =
  '<!doctype html><meta charset="utf-8"><title>Zephora</title><p>The browser app is not built yet: run "npm run build".</p>';

/** The app's page, with this server's address in it, so that one build serves any address. */
function pageFor(request: FastifyRequest): string {
  const file = join(BUILT_APP, 'index.html');
  if (!existsSync(file)) return NOT_BUILT;
  const origin = originOf(request);
  const settings = {
    ZEPHORA_API_URL: origin,
    ZEPHORA_WEB_URL: origin,
    VX_FACEBOOK_GRAPH_URL: origin,
    VX_FOURSQUARE_URL: origin,
    VX_GOOGLE_SERVICES_URL: origin,
    VX_INSTAGRAM_URL: origin,
    VX_LOG_COLLECTOR_URL: origin,
  };
  const script = `<script>globalThis.zephoraConfig=${JSON.stringify(settings).replaceAll('<', '\\u003c')}</script>`;
  return readFileSync(file, 'utf8').replace('</head>', () => `${script}</head>`);
}

/** Stands in for a picture that is not there: two colours of its own, always the same for one name. */
function colours(name: string): string {
  const hue = [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 7);
  const stops = [hue, hue + 50].map(
    (one, index) => `<stop offset="${index}" stop-color="hsl(${one} 60% 60%)"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"><linearGradient id="g" x2="1" y2="1">${stops.join('')}</linearGradient><path fill="url(#g)" d="M0 0h10v10H0z"/></svg>`;
}

export async function pageRoutes(app: FastifyInstance) {
  const sendPage = (request: FastifyRequest, reply: FastifyReply) =>
    reply.type('text/html; charset=utf-8').header('cache-control', 'no-cache').send(pageFor(request));

  mkdirSync(UPLOADS_FOLDER, { recursive: true });
  await app.register(fastifyStatic, {
    root: SAMPLE_MEDIA,
    prefix: '/media/',
    maxAge: '1h',
  });
  await app.register(fastifyStatic, {
    root: UPLOADS_FOLDER,
    prefix: '/media/uploads/',
    decorateReply: false,
    cacheControl: false,
    setHeaders: reply => void reply.header('cache-control', FOR_EVER),
  });
  if (existsSync(BUILT_APP))
    await app.register(fastifyStatic, {
      root: BUILT_APP,
      decorateReply: false,
      index: false,
      wildcard: false,
      globIgnore: ['index.html'],
      preCompressed: true,
      cacheControl: false,
      setHeaders: (reply, path) =>
        void reply.header('cache-control', HASHED.test(path) ? FOR_EVER : 'no-cache'),
    });
  app.get('/', sendPage);
  app.get('/index.html', sendPage);
  app.setNotFoundHandler((request, reply) => {
    if (request.url.startsWith('/media/')) return reply.type('image/svg+xml').send(colours(request.url));
    // The app finds its own way to any other address.
    if (request.method === 'GET' && request.headers.accept?.includes('text/html'))
      return sendPage(request, reply);
    return reply.status(404).send({ detail: 'There is nothing at this address.', status_code: 404 });
  });
}
