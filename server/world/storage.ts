import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join, resolve } from 'node:path';

import { DAY_MS } from '../../app/foundation/timing';
import { World } from './world';

// Worlds outlive a restart, so that the people in them stay signed in and find what they wrote.

const FOLDER = resolve('server/data/worlds');
const TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

const fileOf = (name: string) => join(FOLDER, `${name || 'default'}.json`);
// Longer names than file systems take belong to worlds that are not kept.
const isFileName = (name: string) => /^[\w.-]{0,100}$/.test(name) && !name.includes('..');

export function saveWorld(name: string, world: World) {
  if (!isFileName(name)) return;
  mkdirSync(FOLDER, { recursive: true });
  const file = fileOf(name);
  writeFileSync(`${file}.new`, JSON.stringify({ savedMs: Date.now(), world }));
  renameSync(`${file}.new`, file);
}

/** A world from an earlier day moves to today: tonight's party is still tonight. */
export function loadWorld(name: string): World | undefined {
  const file = fileOf(name);
  if (!isFileName(name) || !existsSync(file)) return undefined;
  const text = readFileSync(file, 'utf8');
  const { savedMs } = JSON.parse(text) as { savedMs: number };
  const lateMs = Math.floor((Date.now() - savedMs) / DAY_MS) * DAY_MS;
  const toToday = (field: string, value: unknown) =>
    lateMs > 0 && field !== 'birthday' && typeof value === 'string' && TIME.test(value)
      ? new Date(Date.parse(value) + lateMs).toISOString()
      : value;
  return World.fromJSON(JSON.parse(text, toToday).world);
}

/** Worlds that tests have left behind. */
export function dropOldWorlds() {
  if (!existsSync(FOLDER)) return;
  for (const name of readdirSync(FOLDER)) {
    const file = join(FOLDER, name);
    if (name !== 'default.json' && Date.now() - statSync(file).mtimeMs > DAY_MS) rmSync(file);
  }
}
