import type { FastifyInstance } from 'fastify';
import { setTimeout as sleep } from 'node:timers/promises';

import type { World } from '../world/world';
import { worldOf } from '../world/worlds';

export interface Fault {
  /** A piece of the addresses that it is for. */
  path: string;
  method?: string;
  delayMs: number;
  status?: number;
  detail?: string;
  /** "text" answers with something that is no JSON, "dropped" cuts the connection. */
  broken?: 'text' | 'dropped';
  /** How many requests it still hits. */
  times: number;
}

const faults = new WeakMap<World, Fault[]>();

export const setFaults = (world: World, list: Fault[]) => void faults.set(world, list);
export const faultsOf = (world: World): Fault[] => faults.get(world) ?? [];

/** Lets requests suffer as tests have asked for. */
export function sufferFaults(app: FastifyInstance) {
  app.addHook('onRequest', async (request, reply) => {
    if (request.url.startsWith('/control')) return;
    const fault = faultsOf(worldOf(request)).find(
      ({ path, method, times }) =>
        times > 0 && request.url.includes(path) && (method ?? request.method) === request.method,
    );
    if (!fault) return;
    fault.times -= 1;
    await sleep(fault.delayMs);
    if (fault.broken === 'dropped') {
      reply.hijack();
      request.raw.destroy();
    } else if (fault.broken) await reply.type('text/html').send('<p>This is no answer.</p>');
    else if (fault.status)
      await reply
        .status(fault.status)
        .send({ detail: fault.detail ?? 'A test asked for this.', status_code: fault.status });
  });
}
