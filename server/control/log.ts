import type { FastifyInstance, FastifyRequest } from 'fastify';

import { maskUrl, withoutCredentials } from '../../app/foundation/redact';
import type { World } from '../world/world';
import { worldOf } from '../world/worlds';

export interface LoggedRequest {
  method: string;
  path: string;
  status: number;
  ms: number;
  /** Without credentials; files as the server has filed them. */
  body: unknown;
}

const KEPT = 1000;
const logs = new WeakMap<World, LoggedRequest[]>();
const forms = new WeakMap<FastifyRequest, unknown>();

/** The fields of a form, which the request itself does not keep. */
export const rememberForm = (request: FastifyRequest, fields: unknown) => forms.set(request, fields);

export function logOf(world: World): LoggedRequest[] {
  const log = logs.get(world) ?? [];
  logs.set(world, log);
  return log;
}

/** Keeps what the app asked for, oldest first, so that tests can look it up. */
export function keepLog(app: FastifyInstance) {
  app.addHook('onResponse', async (request, reply) => {
    if (request.url.startsWith('/control') || request.method === 'OPTIONS') return;
    const log = logOf(worldOf(request));
    log.push({
      method: request.method,
      path: maskUrl(request.url),
      status: reply.statusCode,
      ms: Math.round(reply.elapsedTime),
      body: withoutCredentials(forms.get(request) ?? request.body ?? null),
    });
    if (log.length > KEPT) log.shift();
  });
}
