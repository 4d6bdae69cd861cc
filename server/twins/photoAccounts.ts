/*
 * Plays two outside photo services against the world of the request. For the first, openPhotoLink
 * stores a random state, the consent page sends it back with the name the visitor typed, and the
 * return route trades it for the person and writes that name and sample photos to their record.
 * For the second, the /v8.0 routes check an access token and build their answers from one fixed
 * table of albums, whose ids from /v8.0/me are what the photos route looks up.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { randomUUID } from 'node:crypto';

import type { Pk } from '../../app/state/records';
import { originOf } from '../http/api';
import { accountOf } from '../identity/tokens';
import { picture, recentPhotos, type Subject } from '../seeds/pictures';
import type { World } from '../world/world';
import { worldOf } from '../world/worlds';

// Twins of the two services from which people bring photos, and the way back from the first one.

/** Of a sample picture, in pixels. */
const SIDE = 800;

/** Begins a visit to the photo service; gives the value that proves whose visit it was. */
export const openPhotoLink = (world: World, peep: Pk) =>
  world.insert('photoLinks', { state: randomUUID(), peep }).state;

/**
 * Works once per state: find sees active links only, so after the update the same state gives
 * undefined. A missing or empty state is not looked up at all.
 */
function closePhotoLink(world: World, state: string | undefined): Pk | undefined {
  const link = state ? world.find('photoLinks', { state }) : undefined;
  if (link) world.update('photoLinks', link.pk, { active: false });
  return link?.peep;
}

const escapeHtml = (text: string) => text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);

/**
 * Both forms carry the state as a hidden field, because submitting a GET form replaces any query
 * in its action. Allow adds a code, while Cancel adds only an error, which the return route
 * recognises by the missing code. The doubled backslash leaves \w in the page; a single one would
 * be lost in the template literal.
 */
const consentPage = (
  returnTo: string,
  state: string,
) => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>Photo service</title>
<style>body{font:17px/1.5 system-ui,sans-serif;max-width:22em;margin:4em auto;padding:0 1.5em;color:#1f2430}
input,button{font:inherit;box-sizing:border-box;width:100%;padding:.6em;margin:.4em 0;border-radius:.5em;border:1px solid #ccd2dc}
button{background:#1f2430;color:#fff}button.plain{background:none;color:inherit}</style>
<h1>Let Zephora see your photos?</h1>
<form action="${escapeHtml(returnTo)}"><input type="hidden" name="state" value="${escapeHtml(state)}">
<label>Your name here<input name="code" value="my.photos" required pattern="[\\w.]+"></label><button>Allow</button></form>
<form action="${escapeHtml(returnTo)}"><input type="hidden" name="state" value="${escapeHtml(state)}">
<button class="plain" name="error" value="access_denied">Cancel</button></form></html>`;

/**
 * The count is both what /v8.0/me reports and how many photos the album route makes, so the two
 * agree.
 */
const albums: { id: string; name: string; subject: Subject; count: number; hasCover: boolean }[] = [
  { id: 'summer', name: 'Summer', subject: 'festivals', count: 9, hasCover: true },
  { id: 'friends', name: 'Friends', subject: 'people', count: 12, hasCover: true },
  { id: 'uploads', name: 'Mobile uploads', subject: 'posts', count: 3, hasCover: false },
];

interface Visit {
  Querystring: Record<string, string | undefined>;
}
interface AlbumVisit extends Visit {
  Params: { album: string };
}

export async function photoAccounts(app: FastifyInstance) {
  app.get<Visit>('/oauth/authorize', (request, reply) => {
    const returnTo = `${originOf(request)}/api/v4_7/peeps/instagram_auth`;
    return reply.type('text/html; charset=utf-8').send(consentPage(returnTo, request.query.state ?? ''));
  });

  app.get<Visit>('/api/v4_7/peeps/instagram_auth', (request, reply) => {
    const world = worldOf(request);
    const { code, state } = request.query;
    // The link is used up before the code is checked, so a cancelled visit needs a new state to
    // try again.
    const peep = closePhotoLink(world, state);
    const origin = originOf(request);
    if (!peep || !code) return reply.redirect(`${origin}/instagram_auth/failure`);
    world.update('peeps', peep, { instagram_username: code, instagram_data: recentPhotos(peep) });
    // The pattern on the page binds only the browser's form, so the name is encoded for whatever
    // it holds.
    return reply.redirect(`${origin}/instagram_auth/success?instagram_username=${encodeURIComponent(code)}`);
  });

  const isKnown = (request: FastifyRequest<Visit>) =>
    !!accountOf(worldOf(request), 'SOCIAL', request.query.access_token);
  const refusal = { error: { message: 'The access token is not valid.', code: 190 } };

  app.get<Visit>('/v8.0/me', (request, reply) => {
    if (!isKnown(request)) return reply.status(400).send(refusal);
    // Spreading false adds nothing, so an album without a cover has no cover_photo field. Picture
    // 1 is also the first that the album's own route lists.
    const data = albums.map(({ id, name, subject, count, hasCover }) => ({
      id,
      name,
      count,
      ...(hasCover && { cover_photo: { images: [{ source: originOf(request) + picture(subject, 1) }] } }),
    }));
    return reply.send({ albums: { data } });
  });
  app.get<AlbumVisit>('/v8.0/:album/photos', (request, reply) => {
    const album = albums.find(({ id }) => id === request.params.album);
    if (!album || !isKnown(request)) return reply.status(400).send(refusal);
    // Ids count from 0 and pictures from 1: "uploads" gives uploads-0 to uploads-2 with pictures 1
    // to 3.
    const data = Array.from({ length: album.count }, (_, index) => {
      const address = originOf(request) + picture(album.subject, index + 1);
      return { id: `${album.id}-${index}`, picture: address, source: address, width: SIDE, height: SIDE };
    });
    return reply.send({ data });
  });
}
