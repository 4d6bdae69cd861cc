/*
 * Exports the app's JavaScript for Android and iOS into `BUNDLES`, where `bundleFor` looks up each
 * system's file for the phone journeys.
 */
import { test as setup } from '@playwright/test';
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

import { loadSettings } from '../../scripts/checkMachine';
import { BUNDLES } from './phone';

const run = promisify(execFile);
const BUNDLING_MS = 600_000;

setup('the app for both systems', async () => {
  setup.setTimeout(BUNDLING_MS);
  loadSettings();
  const systems = ['--platform', 'android', '--platform', 'ios'];
  // The phones run the bundle as source in Node's engine, which can't read Hermes bytecode.
  const readable = ['--no-minify', '--no-bytecode'];
  // Journeys in browsers run at the same time.
  const quietly = ['--max-workers', '2'];
  await run('npx', ['expo', 'export', ...systems, ...readable, ...quietly, '--output-dir', BUNDLES], {
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', WORKLETS: 'in-thread' },
  });
});
