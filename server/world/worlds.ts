import type { FastifyRequest } from 'fastify';

import { makeWorld } from '../seeds';
import { dropOldWorlds, loadWorld, saveWorld } from './storage';
import type { World } from './world';

const WORLD_COOKIE = 'world';
const DEFAULT = '';
const MOST_WORLDS = 200;
/** Writing takes 15 ms, and happens only after changes. */
const SAVE_EVERY_MS = 250;

const worlds = new Map<string, World>();
let isKept = false;

export function readCookie(request: FastifyRequest, name: string): string | undefined {
  for (const pair of request.headers.cookie?.split(';') ?? []) {
    const [key, value] = pair.trim().split('=');
    if (key !== name) continue;
    try {
      return decodeURIComponent(value ?? '');
    } catch {
      return undefined;
    }
  }
  return undefined;
}

/**
 * The world of a request. A browser context gets one of its own by a cookie such as "world=sample.42":
 * the name of a seed, a dot and any name. Everybody else shares the default world.
 */
export function worldOf(request: FastifyRequest): World {
  const name = readCookie(request, WORLD_COOKIE) ?? DEFAULT;
  let world = worlds.get(name);
  if (!world) {
    world = (isKept && loadWorld(name)) || makeWorld(name.split('.')[0]);
    const [oldest] = [...worlds.keys()].filter(Boolean);
    if (worlds.size >= MOST_WORLDS && oldest) worlds.delete(oldest);
    worlds.set(name, world);
  }
  return world;
}

/** Keeps the worlds on disk from now on: the default one while it changes, all of them at the end. */
export function keepWorlds() {
  isKept = true;
  dropOldWorlds();
  let savedChanges = 0;
  const saveDefault = () => {
    const world = worlds.get(DEFAULT);
    if (!world || world.changes === savedChanges) return;
    savedChanges = world.changes;
    saveWorld(DEFAULT, world);
  };
  setInterval(saveDefault, SAVE_EVERY_MS).unref();
  const end = () => {
    for (const [name, world] of worlds) if (world.changes > 0) saveWorld(name, world);
    process.exit(0);
  };
  process.once('SIGINT', end);
  process.once('SIGTERM', end);
}
