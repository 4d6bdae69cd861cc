import type { FastifyRequest } from 'fastify';

import { makeWorld } from '../seeds';
import type { World } from './world';

export const WORLD_COOKIE = 'world';
const MOST_WORLDS = 200;

const worlds = new Map<string, World>();

export function readCookie(request: FastifyRequest, name: string): string | undefined {
  for (const pair of request.headers.cookie?.split(';') ?? []) {
    const [key, value] = pair.trim().split('=');
    if (key === name) return decodeURIComponent(value ?? '');
  }
  return undefined;
}

/**
 * The world of a request. A browser context gets one of its own by a cookie such as "world=sample.42":
 * the name of a seed, a dot and any name. Everybody else shares the default world.
 */
export function worldOf(request: FastifyRequest): World {
  const name = readCookie(request, WORLD_COOKIE) ?? '';
  let world = worlds.get(name);
  if (!world) {
    world = makeWorld(name.split('.')[0]);
    const [oldest] = [...worlds.keys()].filter(Boolean);
    if (worlds.size >= MOST_WORLDS && oldest) worlds.delete(oldest);
    worlds.set(name, world);
  }
  return world;
}
