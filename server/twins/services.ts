/*
 * Serves an address book, short links and a log that answers without storing anything. Posting to
 * /links files the parameters under a random code in the request's world; opening the returned
 * address looks the code up in the opener's world, so both must share one. A browser is then
 * redirected, and other clients get the parameters as JSON.
 */
import type { FastifyInstance } from 'fastify';
import { randomBytes } from 'node:crypto';

import { originOf } from '../http/api';
import { Input } from '../http/input';
import { addressBookEntry, everybody, strangersInPhones } from '../seeds/sowPeople';
import { worldOf } from '../world/worlds';

const CONTACTS_FROM_TOWN = 14;

/**
 * Built once at load and shared by all worlds: pks 2, 6, 10 and so on, up to the limit, then the
 * strangers.
 */
const addressBook = [
  ...everybody
    .filter(pk => pk % 4 === 2)
    .slice(0, CONTACTS_FROM_TOWN)
    .map(addressBookEntry),
  ...strangersInPhones,
];

interface LinkRoute {
  Params: { code: string };
}

/** Twins of the smaller services that a browser has no part of: short links, an address book, a log. */
export async function smallServices(app: FastifyInstance) {
  app.get('/device/contacts', async () => addressBook);

  app.post('/links', async request => {
    const body = Input.from(request.body);
    // Five bytes become seven characters that need no escaping in a path.
    const code = randomBytes(5).toString('base64url');
    worldOf(request).insert('shortLinks', {
      code,
      params: (body.raw('params') ?? {}) as Record<string, string>,
      title: body.text('title'),
      description: body.text('description'),
      image_url: body.text('imageUrl')?.replace(`${originOf(request)}/media/`, '/media/'),
    });
    return { url: `${originOf(request)}/links/${code}` };
  });
  app.get<LinkRoute>('/links/:code', (request, reply) => {
    const link = worldOf(request).find('shortLinks', { code: request.params.code });
    if (!link) return reply.status(404).send({ detail: 'This link leads nowhere.' });
    // Somebody who opens the link in a browser goes straight to the app's page.
    if (request.headers.accept?.includes('text/html'))
      return reply.redirect(`${originOf(request)}/${link.params.$deeplink_path ?? ''}`);
    return reply.send({ params: link.params });
  });

  app.post('/bulk/*', async () => ({ response: 'ok' }));
}
