import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, constants, gzipSync } from 'node:zlib';

import { loadSettings, stop } from './checkMachine';
import { quickenStart } from './quickStart';

const STAMP = 'dist/.built-from';
const SOURCES = [
  'app',
  'assets',
  'public',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  '.env',
];

function* filesBelow(path: string): Generator<string> {
  if (!existsSync(path)) return;
  if (statSync(path).isFile()) return yield path;
  for (const name of readdirSync(path).toSorted()) yield* filesBelow(join(path, name));
}

function fingerprint(): string {
  const hash = createHash('sha256');
  for (const source of SOURCES)
    for (const file of filesBelow(source))
      if (!/\.test\.tsx?$/.test(file)) hash.update(file).update(readFileSync(file));
  return hash.digest('hex');
}

const kilobytes = (bytes: number) => `${Math.round(bytes / 1024)} KB`;

/** The server sends the small form of each file that has one. */
function compress() {
  for (const file of filesBelow('dist')) {
    if (!/\.(js|css|html|json|svg|ttf)$/.test(file)) continue;
    const content = readFileSync(file);
    const quality = { params: { [constants.BROTLI_PARAM_QUALITY]: content.length > 2_000_000 ? 9 : 11 } };
    writeFileSync(`${file}.br`, brotliCompressSync(content, quality));
  }
}

function printSizes() {
  const page = readFileSync('dist/index.html', 'utf8');
  const first = [...page.matchAll(/(?:src|href)="(\/_expo\/[^"]+\.js)"/g)].map(([, path]) =>
    join('dist', path),
  );
  const gzipped = first.reduce((sum, file) => sum + gzipSync(readFileSync(file)).length, 0);
  const all = readdirSync('dist/_expo/static/js/web').filter(name => name.endsWith('.js'));
  console.log(
    `First load: ${kilobytes(gzipped)} gzipped in ${first.length} file(s); ${all.length - first.length} more load when opened.`,
  );
}

/** Builds the browser app into dist/, unless what is there came from the same sources. */
export function buildWeb() {
  loadSettings();
  const current = fingerprint();
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === current) return;
  console.log('Building the browser app …');
  const build = spawnSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', 'dist'], {
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' },
    stdio: ['ignore', 'pipe', 'pipe'],
    encoding: 'utf8',
  });
  if (build.status !== 0)
    stop(`The browser app could not be built:\n${build.stdout.slice(-4000)}\n${build.stderr.slice(-6000)}`);
  quickenStart('dist');
  compress();
  printSizes();
  writeFileSync(STAMP, current);
}

if (process.argv[1]?.endsWith('buildWeb.ts')) buildWeb();
