import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const MINIMUM_NODE = [20, 19, 4];

/** Ends the command with one clear sentence instead of a stack trace. */
export function stop(sentence: string): never {
  console.error(`\n${sentence}\n`);
  process.exit(1);
}

export function checkNode() {
  const parts = process.versions.node.split('.').map(Number);
  const [difference = 0] = parts.map((part, index) => part - MINIMUM_NODE[index]).filter(Boolean);
  if (difference < 0)
    stop(`Zephora needs Node.js ${MINIMUM_NODE.join('.')} or newer; this is ${process.versions.node}.`);
}

const SETTINGS = ['.env.development', '.env'];

export function loadSettings() {
  for (const file of SETTINGS) if (existsSync(file)) process.loadEnvFile(file);
  if (!process.env.EXPO_PUBLIC_ZEPHORA_API_URL)
    stop(
      'The app server’s address is missing: set EXPO_PUBLIC_ZEPHORA_API_URL in the environment or in .env.development.',
    );
}

function findOnPath(name: string): string | undefined {
  return String(process.env.PATH ?? '')
    .split(delimiter)
    .map(folder => join(folder, name))
    .find(existsSync);
}

const findChromium = (): string | undefined =>
  process.env.CHROMIUM ??
  findOnPath('chromium-headless-shell') ??
  findOnPath('chromium') ??
  findOnPath('chromium-browser') ??
  findOnPath('google-chrome');

/**
 * The browser for the journeys, best the one without windows, which needs far less of the machine. Debian's own is
 * installed when there is none and this user may do so.
 */
export function needChromium(): string {
  const found = findChromium();
  if (found) return found;
  if (process.getuid?.() === 0 && findOnPath('apt-get')) {
    console.log('Installing Chromium for the journeys …');
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    for (const args of [
      ['update', '-qq'],
      ['install', '-y', '-qq', '--no-install-recommends', 'chromium-headless-shell'],
    ])
      spawnSync('apt-get', args, { env, stdio: ['ignore', 'ignore', 'inherit'] });
  }
  return (
    findChromium() ??
    stop('The journeys need Chromium: install it, or name its path in the environment variable CHROMIUM.')
  );
}
