/*
 * Builds the browser app only when something that goes into it has changed. A hash over the
 * sources and the public settings is compared with the stamp left by the last build. If they
 * differ, Vite builds, the results are compressed and the size of the first load is checked. The
 * stamp is written last, so a build that stops on the way is not taken for a finished one.
 */
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, constants, gzipSync } from 'node:zlib';

import { loadSettings, stop } from './checkMachine';

const STAMP = 'dist/.built-from';
const MOST_FIRST_BYTES = 400 * 1024;
const SOURCES = [
  'app',
  'assets',
  'public',
  'index.ts',
  'index.html',
  'scripts/vite',
  'vite.config.mts',
  'package-lock.json',
];

/**
 * Sorted names give the same order on every machine, which the fingerprint depends on. A path that
 * doesn't exist yields nothing.
 */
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
  // These settings count as sources, so a new value alone leads to a new build. Sorting makes
  // their order in the environment irrelevant.
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  hash.update(JSON.stringify(settings.toSorted()));
  return hash.digest('hex');
}

const kilobytes = (bytes: number) => `${Math.round(bytes / 1024)} KB`;

/** The server sends the small form of each file that has one. */
function compress() {
  for (const file of filesBelow('dist')) {
    // The `.br` files written here don't match, so a second run doesn't compress them again.
    if (!/\.(js|css|html|json|svg|ttf)$/.test(file)) continue;
    const content = readFileSync(file);
    // Above two million bytes the quality drops from 11 to 9, as the highest level is very slow on
    // large files.
    const quality = { params: { [constants.BROTLI_PARAM_QUALITY]: content.length > 2_000_000 ? 9 : 11 } };
    writeFileSync(`${file}.br`, brotliCompressSync(content, quality));
  }
}

/** Prints what a browser loads before the app shows anything. */
function checkFirstLoad() {
  const page = readFileSync('dist/index.html', 'utf8');
  // The `Set` counts a script once even if the page both preloads and runs it.
  const first = new Set([...page.matchAll(/(?:src|href)="\/(assets\/[^"]+\.js)"/g)].map(([, path]) => path));
  const gzipped = [...first].reduce(
    (sum, path) => sum + gzipSync(readFileSync(join('dist', path))).length,
    0,
  );
  const all = readdirSync('dist/assets').filter(name => name.endsWith('.js'));
  console.log(
    `First load: ${kilobytes(gzipped)} gzipped in ${first.size} files; ${all.length - first.size} more load when opened.`,
  );
  if (gzipped > MOST_FIRST_BYTES)
    stop(
      `The first load must stay under ${kilobytes(MOST_FIRST_BYTES)}: something that all screens import brings in something large.`,
    );
}

/** Builds the browser app into dist/, unless what is there came from the same sources. */
export function buildWeb() {
  // Must come before the fingerprint, which reads the settings from the environment.
  loadSettings();
  const current = fingerprint();
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === current) return;
  console.log('Building the browser app …');
  const { status, stdout, stderr } = spawnSync('npx', ['vite', 'build', '--logLevel', 'error'], {
    encoding: 'utf8',
  });
  if (status !== 0)
    stop(`The browser app could not be built:\n${stdout.slice(-4000)}\n${stderr.slice(-6000)}`);
  compress();
  checkFirstLoad();
  writeFileSync(STAMP, current);
}

if (process.argv[1]?.endsWith('buildWeb.ts')) buildWeb();
