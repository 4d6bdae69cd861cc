/*
 * Runs the unit tests and, when no arguments narrow the run, builds the web app and runs the
 * Playwright journeys too. Both leave JSON reports in a fresh temporary folder, whose counts make
 * up the closing line.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { buildWeb } from './buildWeb';
import { checkNode } from './checkMachine';

checkNode();

function run(command: string, args: string[], env: Record<string, string> = {}) {
  const { status } = spawnSync('npx', [command, ...args], {
    stdio: 'inherit',
    env: { ...process.env, ...env },
  });
  // A run ended by a signal has status null and exits with 1, so the closing line is reached
  // without failures.
  if (status !== 0) process.exit(status ?? 1);
}

const reports = mkdtempSync(join(tmpdir(), 'zephora-tests-'));
const readReport = (name: string) => JSON.parse(readFileSync(join(reports, name), 'utf8'));

const only = process.argv.slice(2);
run('vitest', [
  'run',
  '--reporter=default',
  '--reporter=json',
  `--outputFile.json=${join(reports, 'units.json')}`,
  ...only,
]);
let passed: number = readReport('units.json').numPassedTests;
if (only.length === 0) {
  buildWeb();
  run('playwright', ['test'], { PLAYWRIGHT_JSON_OUTPUT_NAME: join(reports, 'journeys.json') });
  const { expected, flaky } = readReport('journeys.json').stats;
  // Flaky journeys passed on a retry.
  passed += expected + flaky;
}
console.log(`\n${passed} passed, 0 failed`);
