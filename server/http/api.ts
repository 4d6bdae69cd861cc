/*
 * Turns a table of endpoints into Fastify routes that all take the same path. readCall finds out
 * who asks and gathers the input, answer runs the handler and adds the counters asked for, and the
 * result is written as JSON with media and link addresses fitted to the caller. A refusal thrown
 * along the way skips the rest and reaches the error handler, which gives every failure the same
 * shape.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { gzipSync } from 'node:zlib';

import { rememberForm } from '../control/log';
import { deviceOf, personOf } from '../identity/tokens';
import { show } from '../show/show';
import { World } from '../world/world';
import { worldOf } from '../world/worlds';
import { counters } from './counters';
import type { Call, Endpoint } from './endpoint';
import { Input } from './input';
import { keepFile } from './media';
import { onlyOnce } from './onlyOnce';
import { Refusal, refuse } from './refusal';

const SIGN_IN_AGAIN = 'Please sign in again.';

export const originOf = (request: FastifyRequest) => `${request.protocol}://${request.host}`;

async function readForm(request: FastifyRequest): Promise<Record<string, unknown>> {
  const fields: Record<string, unknown> = {};
  try {
    // The stream of a file must be used up before the next part can come, so keepFile is awaited
    // inside the loop. Of fields with the same name the last one wins.
    for await (const part of request.parts())
      fields[part.fieldname] = part.type === 'file' ? await keepFile(part.file) : part.value;
  } catch (error) {
    // Files that are too large and disks that are full have codes; a form that breaks off has none.
    if (error instanceof Refusal || (error instanceof Error && 'code' in error)) throw error;
    refuse(400, 'This form ends too early.');
  }
  rememberForm(request, fields);
  return fields;
}

async function readCall(request: FastifyRequest, { open }: Endpoint): Promise<Call> {
  const world = worldOf(request);
  const params = request.params as Record<string, string>;
  const credential = request.headers.authentication as string | undefined;
  const me = personOf(world, credential);
  // This stands before readForm, so that a closed endpoint keeps no files for somebody who is not
  // signed in.
  if (!me && !open) refuse(403, SIGN_IN_AGAIN);
  if (params.me !== undefined && params.me !== String(me))
    refuse(403, 'Only the person themselves can do this.');
  const fields = request.isMultipart() ? await readForm(request) : request.body;
  return {
    world,
    me: me ?? 0,
    device: deviceOf(world, credential),
    shown: new Map(),
    origin: originOf(request),
    path: request.url,
    key: request.headers['idempotency-key'] as string | undefined,
    query: Input.from(request.query),
    body: Input.from(fields),
    word: name => params[name],
    id: name => {
      // '12' gives 12, while 'abc' and '1.5' give a 404 rather than a 400, since the id is part of
      // the address.
      const pk = Number(params[name]);
      return Number.isInteger(pk) ? pk : refuse(404, 'There is nothing at this address.');
    },
  };
}

function answer(call: Call, { run, counters: changed = [] }: Endpoint): unknown {
  // The handler's result is not awaited, here or later, so `run` has to return its value directly
  // and not a promise.
  const value = call.world.attempt(() => onlyOnce(call, () => run(call)));
  const body = World.isRecord(value) ? show(call, value) : value;
  const asked = [...changed, ...(call.query.text('__peep_meta')?.split(',').filter(Boolean) ?? [])];
  if (asked.length === 0 || typeof body !== 'object') return body ?? {};
  // The counters are worked out after the handler, so they include what it changed. Unknown names
  // are left out without an error, and hasOwn keeps a name such as `toString` from reaching an
  // inherited function.
  const meta = asked.flatMap(name => (Object.hasOwn(counters, name) ? [[name, counters[name](call)]] : []));
  return { ...body, __peep_meta: Object.fromEntries(meta) };
}

/**
 * Matches just the server part of a link: the lookahead leaves `/links/` in place, and the port is
 * captured for the comparison in withAddresses.
 */
const LINK_SERVER = /http:\/\/[^/\s]+(:\d+)(?=\/links\/)/g;

/**
 * The server's address depends on how it was called: what is 127.0.0.1 to a laptop would lead a phone to itself. Pictures
 * are kept without it, and links in people's texts get the reader's.
 */
export const withAddresses = (origin: string) => (field: string, value: unknown) => {
  // JSON.stringify calls this for every value at every depth, with the key as `field`. The quote
  // and the bracket in the searches below mark where an address begins inside JSON text and
  // Markdown.
  if (typeof value !== 'string') return value;
  if (field === 'instagram_data') return value.replaceAll('"/media/', `"${origin}/media/`);
  if (field.endsWith('_markdown')) return value.replaceAll('(/media/', `(${origin}/media/`);
  if (field.endsWith('_url') && value.startsWith('/media/')) return origin + value;
  // A link with port 3000 gets the reader's origin if that ends in :3000 too; one with port 4000
  // belongs to another server and stays.
  return value.replace(LINK_SERVER, (address, port: string) => (origin.endsWith(port) ? origin : address));
};

export function apiRoutes(endpoints: readonly Endpoint[]) {
  return async (api: FastifyInstance) => {
    api.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
      const isOurs = error instanceof Refusal;
      // Fastify's own errors, such as a body that is too large, bring a `statusCode`; whatever has
      // none counts as 500. From 500 up the real message goes to the log, and the caller sees it
      // only if it is a refusal.
      const status_code = isOurs ? error.status : (error.statusCode ?? 500);
      if (status_code >= 500) request.log.error(error);
      const detail = isOurs || status_code < 500 ? error.message : 'Something went wrong on the server.';
      return reply.status(status_code).send({ detail, status_code });
    });
    api.setNotFoundHandler((_, reply) =>
      reply.status(404).send({ detail: 'There is nothing at this address.', status_code: 404 }),
    );
    // Nested records repeat themselves: on a slow line the app would look far slower than with a server that packs them.
    api.addHook<string>('onSend', async (request, reply, body) => {
      // This hook also runs for error replies, so those are packed too.
      if (!request.headers['accept-encoding']?.includes('gzip')) return body;
      reply.header('content-encoding', 'gzip');
      return gzipSync(body);
    });
    for (const endpoint of endpoints)
      api.route({
        method: endpoint.method,
        url: endpoint.path,
        handler: async (request, reply) => {
          const call = await readCall(request, endpoint);
          // Nothing is awaited from here on, so no other request can come between what a handler
          // reads and what it writes.
          const body = answer(call, endpoint);
          // The app may send again what got no answer.
          if (call.key) reply.header('idempotency-key', call.key);
          reply
            .headers({ 'cache-control': 'no-store', date: new Date(call.world.now()).toUTCString() })
            .type('application/json; charset=utf-8');
          // Written out here and not left to Fastify, because the replacer has to see each field;
          // a string passed to send is not serialized again.
          return reply.send(JSON.stringify(body, withAddresses(call.origin)));
        },
      });
  };
}
